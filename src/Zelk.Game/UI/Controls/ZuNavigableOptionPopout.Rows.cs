/*
 * Shows a window of the control's values in a fixed set of reused rows. MakeRows builds the set
 * once; UpdateItems then sizes and places the list, picks the window through FollowChoice, and
 * fills, colours and positions the rows. The order matters: FollowChoice stores _state.firstRow,
 * which the pointer code needs, and PlaceCursor comes last because it relies on that and on the
 * placed list. A row with a null index is put away and is switched on again when it gets a value.
 */
namespace Zelk.UI;

public partial class ZuNavigableOptionPopout
{
    private void MakeRows()
    {
        // Rows that exist are kept. The first text found serves as the pattern and becomes the top
        // row itself.
        if (_visibleOptions.Count > 0 || SceneObject.FindInDescendants<TranslatedText>(inactiveToo: true) is not { } first) return;
        _optionItemsContainer = first.Transform.Parent as RectTransform;
        for (var i = 0; i <= maxVisibleCount; i++)
        {
            var row = new ZuNavigableOptionMultiChoice.OptionItemInstance();
            // Setup comes before Add, as the list stores a copy of the struct.
            row.Setup(i == 0 ? first.SceneObject : SceneObject.Instantiate(first.SceneObject, _optionItemsContainer));
            _visibleOptions.Add(row);
        }
    }

    private void ClearItemCache()
    {
        for (var i = 0; i < _visibleOptions.Count; i++) PutAway(i);
    }

    private void PutAway(int row)
    {
        var option = _visibleOptions[row];
        option.sceneObject.Alive()?.SetActiveIfNeeded(false);
        _visibleOptions[row] = option with { index = null };
    }

    private void UpdateItems()
    {
        if (AssignedTo.Alive() is not { } control || _visibleOptions.Count == 0) return;
        var range = control.ValueRange;
        var (count, height) = (Math.Min(maxVisibleCount, range.Length), OffsetPerItem);
        Place(control, height * count, height);
        var first = FollowChoice(control.TargetIndex - range.min, count, range.Length);
        var current = control.GetCurrentPosition();
        var place = current.index + current.offset - range.min - first;
        // The backing follows the gliding position, while the window follows the target. The clamp
        // keeps it on the rows during a glide, and the inner Max keeps the limits in order when
        // there are no values. Place 2.25 with rows 40 high gives -110.
        SetHeight(selectedItemBacking, -height * (place.Clamp(0f, Math.Max(count - 1, 0)) + 0.5f));
        for (var i = 0; i < count; i++)
        {
            // A reference into the list, so that the new index is kept there. No row may be added
            // or removed while it is in use.
            ref var option = ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_visibleOptions)[i];
            var index = range.min + first + i;
            if (option.index != index)
            {
                option.index = index;
                option.sceneObject.Alive()?.SetActiveIfNeeded(true);
                if (option.itemText != null && control.ItemInstance.itemText is { } label) option.itemText.FontStyle = label.FontStyle;
            }
            // Outside the test of the index, since the text for the same value can change.
            option.text.SetTranslationKeyOrString(control.GetValueText(index));
            // 0 on the shown position, 1 from a full row away, and between them during the glide.
            if (option.colorPalette.IsAlive()) option.colorPalette.ColorIndex = MathF.Abs(place - i).Clamp01();
            SetHeight(option.rectTransform, -height * (i + 0.5f));
        }
        for (var i = Math.Max(count, 0); i < _visibleOptions.Count; i++)
            if (_visibleOptions[i].index != null) PutAway(i);
        PlaceCursor(control, range, height);
    }

    /// <summary>A list that is too long for its rows begins with the choice in the middle, and scrolls no more than it must.</summary>
    /// <returns>The place of the highest row in the list.</returns>
    private int FollowChoice(int chosen, int rows, int length)
    {
        // With 5 rows, 12 values and choice 7, the window begins at 5. Choice 10 then moves it to
        // 6, just far enough to be the last row; going back to 7 leaves it there.
        var first = (_state.firstRow ?? chosen - rows / 2).Clamp(chosen - rows + 1, chosen);
        // The choice itself may lie outside the range, so the window is held within the list
        // afterwards.
        first = Math.Max(Math.Min(first, length - rows), 0);
        _state.firstRow = first;
        moreAbove.Alive()?.SetActiveIfNeeded(first > 0);
        moreBelow.Alive()?.SetActiveIfNeeded(first < length - rows);
        return first;
    }

    /// <summary>Beside the control, and within the mask that it lies in.</summary>
    private void Place(ZuNavigableOptionMultiChoice control, float size, float rowHeight)
    {
        // Measured upward from the control. For 5 rows of 40, Middle spans -100 to 100, Top -180
        // to 20 and Bottom -20 to 180, so Top and Bottom put their first or last row level with
        // the control.
        var bottom = control.popoutAlignment switch
        {
            Alignment.Middle => -size / 2f,
            Alignment.Top => rowHeight / 2f - size,
            Alignment.Bottom => -rowHeight / 2f,
            var other => throw new InvalidOperationException($"There is no alignment {other}."),
        };
        if (control.SceneObject.FindInAncestors<RectMask>()?.Transform is RectTransform mask)
        {
            var bounds = TransformUtils.GetRelativeBoundsOfRectTransform(control.Transform, mask);
            var padding = SceneObject.Get<RectMask>()?.Padding ?? default;
            var (low, high) = (bounds.yMin - padding.Y, bounds.yMax + padding.W);
            if (high < low) low = high = (low + high) / 2f;
            // A list larger than the space is centred and sticks out equally at both ends; the
            // clamp would have crossed limits there. Otherwise it moves only as far as needed:
            // with space from -60 to 300 and size 200, a bottom of -100 becomes -60.
            bottom = high - low < size ? (low + high - size) / 2f : bottom.Clamp(low, high - size);
        }
        if (!Rect.SizeDelta.Y.IsAbout(size)) Rect.SetSize(1, size);
        SetHeight(Rect, bottom + size);
    }

    private static void SetHeight(RectTransform? rect, float y)
    {
        // Writes only a real change, so rows at rest are not touched with each update.
        if (rect.IsAlive() && !rect.AnchoredPosition.Y.IsAbout(y)) rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };
    }
}
