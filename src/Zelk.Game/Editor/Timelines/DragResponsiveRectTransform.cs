namespace Zelk.Editor;

/// <summary>Tells others of drags over its rectangle. Meanwhile keys are no commands.</summary>
public sealed class DragResponsiveRectTransform : Behaviour, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerClickHandler
{
    private RectTransform? _rectTransform;
    private bool _isDragging;

    public event Action? OnStartDrag;

    /// <summary>With the movement and the place, both as shares of the rectangle. The place never leaves it.</summary>
    public event Action<Vector2, Vector2>? OnMoveDrag;

    public event Action? OnStopDrag;

    public RectTransform RectTransform => _rectTransform ??= (RectTransform)Transform;

    /// <summary>The first movement counts.</summary>
    public void OnPotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public void OnBeginDrag(PointerEventData eventData)
    {
        KeyboardInputService.Block(ref _isDragging, true);
        OnStartDrag?.Invoke();
    }

    public void OnDrag(PointerEventData eventData)
    {
        if (OnMoveDrag == null) return;
        var area = RectTransform.RectTransformToScreenSpace();
        OnMoveDrag(eventData.Delta / area.Size, area.Normalize(eventData.Position));
    }

    /// <summary>A click is a drag to where it was made.</summary>
    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.IsDragging || eventData.Button != PointerButton.Left) return;
        OnStartDrag?.Invoke();
        OnMoveDrag?.Invoke(Vector2.Zero, RectTransform.RectTransformToScreenSpace().Normalize(eventData.Position));
        OnStopDrag?.Invoke();
    }

    public void OnEndDrag(PointerEventData eventData)
    {
        OnStopDrag?.Invoke();
        KeyboardInputService.Block(ref _isDragging, false);
    }

    protected override void OnDestroy() => KeyboardInputService.Block(ref _isDragging, false);
}
