/*
 * Reports where along the strip a click fell, as a share of its width, and leaves making the cue
 * point to whoever listens to OnShouldAddCuePoint. Meanwhile the pointer events of the area on the
 * same object show, move and hide the mark; they are subscribed in OnEnable and given back in
 * OnDisable.
 */
namespace Zelk.Editor;

/// <summary>A strip over the whole clip. A click names a place there; until then a mark under the pointer shows where.</summary>
public sealed class CuePointAddArea : Behaviour, IPointerClickHandler
{
    public SceneObject? addCuePointObject;

    [NotStored] private LocalComponentGetter<PointerResponsiveRectTransform> _responsiveArea;
    [NotStored] private RectTransform? addCuePointObjectTransform;

    /// <summary>With the place in the strip, from 0 to 1.</summary>
    public event Action<float>? OnShouldAddCuePoint;

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left) return;
        var area = SceneObject.RectTransform!.RectTransformToScreenSpace();
        // Measured in screen space: on a strip from 100 to 500, a click at 200 gives 0.25. A strip
        // without width is left out, as it would divide by zero.
        if (area.width > 0f) OnShouldAddCuePoint?.Invoke(((eventData.Position.X - area.xMin) / area.width).Clamp01());
    }

    protected override void OnEnable()
    {
        addCuePointObjectTransform = addCuePointObject.Alive()?.RectTransform;
        addCuePointObject.SetActiveIfNeeded(false);
        if (_responsiveArea.GetValue(this) is not { } area) return;
        area.OnPointerEntered += ShowMark;
        area.OnPointerUpdate += MoveMark;
        area.OnPointerExited += HideMark;
    }

    protected override void OnDisable()
    {
        if (_responsiveArea.GetValue(this) is not { } area) return;
        area.OnPointerEntered -= ShowMark;
        area.OnPointerUpdate -= MoveMark;
        area.OnPointerExited -= HideMark;
    }

    private void ShowMark(Vector2 position)
    {
        // Placed before it is shown, or it would flash up where the pointer last left.
        Place(position);
        addCuePointObject.SetActiveIfNeeded(true);
    }

    private void MoveMark(Vector2 delta, Vector2 position) => Place(position);

    private void HideMark() => addCuePointObject.SetActiveIfNeeded(false);

    /// <summary>
    /// Takes a share of the width, not pixels: 0.25 on a rect 800 wide gives X = 200. The height of
    /// the mark stays.
    /// </summary>
    private void Place(Vector2 position)
    {
        if (addCuePointObjectTransform.IsAlive())
            addCuePointObjectTransform.AnchoredPosition =
                addCuePointObjectTransform.AnchoredPosition with { X = position.X * SceneObject.RectTransform!.Rect.width };
    }
}
