/*
 * Draws the value from _state.currentPosition. Each pass of UpdateItemPosition first moves that
 * position toward the target, then derives arrows, dots and label from it, so they stay in step.
 * Other code sets the target, the position or the drag offset, and the glide follows here. A null
 * item.index makes the next pass ask for the text again.
 */
namespace Zelk.UI;

/// <summary>The label slides out to one side and comes back from the other with the next value.</summary>
public partial class ZuNavigableOptionMultiChoice
{
    private const float Friction = 0.7f;
    private const float Smallest = 0.001f;
    private const float LabelWay = 60f;
    private const float DotsArrowAlpha = 0.25f;

    public void UpdateItemPosition()
    {
        if (!IsActiveAndEnabled) return;
        if (_state.item.sceneObject == null && optionItem.IsAlive()) _state.item.Setup(optionItem);
        MoveTowardTarget();
        var (range, isBar) = (ValueRange, UseBarDisplay);
        var place = _state.currentPosition.index + _state.currentPosition.offset;
        var arrowAlpha = isBar ? 1f : DotsArrowAlpha;
        // range.max is exclusive. With values 0 to 3, place 0 hides the left arrow, and place 2.5
        // shows the right one at half its strength.
        SetAlpha(LeftArrowGraphic, arrowAlpha * (place - range.min).Clamp01());
        SetAlpha(RightArrowGraphic, arrowAlpha * (range.max - 1 - place).Clamp01());
        if (dotGraphic.IsAlive()) (dotGraphic.NumDots, dotGraphic.SelectedDot, dotGraphic.ShowAsBar) = (range.Length, place - range.min, isBar);
        UpdateItem(_state.currentPosition.index, range);
    }

    private void MoveTowardTarget()
    {
        var wanted = new ListDisplayPosition(_state.targetIndex, _dragState.dragVisualOffset);
        var distance = ListDisplayPosition.Delta(wanted, _state.currentPosition);
        // The friction amount is the share of the distance that remains, so one minus it is
        // covered now. Below Smallest the position snaps to the target, which ends the glide.
        var step = distance * (1f - MathUtils.GetChangeAmountFromFriction(Friction, Clock.UnscaledDelta));
        _state.currentPosition = MathF.Abs(distance) > Smallest
            ? (_state.currentPosition with { offset = _state.currentPosition.offset + step }).Sanitized
            : wanted;
    }

    private void UpdateItem(int itemIndex, IntRange range)
    {
        if (!_state.item.sceneObject.IsAlive()) return;
        if (_state.item.index != itemIndex)
        {
            // Must be stored before UpdateText, which reads it to ask for the text.
            _state.item.index = itemIndex;
            UpdateText();
        }
        if (itemIndex < range.min || itemIndex >= range.max) return;
        var away = ListDisplayPosition.Delta(itemIndex, _state.currentPosition);
        // At an offset of 0.25, away is -0.25: alpha is 0.5 and X is -15. Half a value away the
        // label is invisible.
        SetAlpha(_state.item.itemText, (1f - 2f * MathF.Abs(away)).Clamp01());
        if (_state.item.rectTransform is { } rect && rect.AnchoredPosition.X != LabelWay * away)
            rect.AnchoredPosition = rect.AnchoredPosition with { X = LabelWay * away };
    }

    private void UpdateText()
    {
        if (!_state.item.sceneObject.IsAlive() || !_state.item.sceneObject.ActiveInHierarchy) return;
        _state.item.text.SetTranslationKeyOrString(
            _state is { displayTypedValue: true, currentTypedValue: { } typed } ? typed : GetValueText(_state.item.index ?? -1));
    }

    private static void SetAlpha(Graphic? graphic, float alpha)
    {
        if (graphic.IsAlive() && MathF.Abs(graphic.Color.a - alpha) > Smallest) graphic.Color = graphic.Color.WithAlpha(alpha);
    }
}
