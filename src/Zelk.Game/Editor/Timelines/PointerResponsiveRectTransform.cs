namespace Zelk.Editor;

/// <summary>Tells others where in its rectangle the pointer is.</summary>
public sealed class PointerResponsiveRectTransform : Behaviour, IPointerEnterHandler, IPointerExitHandler
{
    private RectTransform? _rectTransform;
    private bool pointerIsInRect;
    private Vector2 lastPointerPosition;

    /// <summary>With the place as a share of the rectangle.</summary>
    public event Action<Vector2>? OnPointerEntered;

    /// <summary>With the movement and the place, both as shares of the rectangle.</summary>
    public event Action<Vector2, Vector2>? OnPointerUpdate;

    public event Action? OnPointerExited;

    public RectTransform RectTransform => _rectTransform ??= (RectTransform)Transform;

    public void OnPointerEnter(PointerEventData eventData)
    {
        pointerIsInRect = true;
        lastPointerPosition = MouseWrapper.MousePosition;
        OnPointerEntered?.Invoke(RectTransform.RectTransformToScreenSpace().Normalize(lastPointerPosition));
    }

    public void OnPointerExit(PointerEventData eventData)
    {
        pointerIsInRect = false;
        OnPointerExited?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (!pointerIsInRect) return;
        var position = MouseWrapper.MousePosition;
        var delta = position - lastPointerPosition;
        if (delta == Vector2.Zero) return;
        lastPointerPosition = position;
        if (OnPointerUpdate == null) return;
        var area = RectTransform.RectTransformToScreenSpace();
        OnPointerUpdate(delta / area.Size, area.Normalize(position));
    }
}
