/*
 * Moves content under a viewport in answer to drags, the wheel, scrollbars and code. Drags and the
 * wheel work out a wished position and hand it to MoveWithinEdges, which corrects it, moves the
 * content through SetContentAnchoredPosition and tells onValueChanged. Scrollbars come in another
 * way: their ValueChanged is heard while the view is enabled and sets the normalized position of
 * one axis. A drag lives in IsDragging, _pointerStart and _contentStart, which OnBeginDrag must
 * set before OnDrag does anything.
 */
namespace Brenko.Engine;

/// <summary>
/// A view through which something larger is moved: by drags, by the wheel, by scrollbars and by code. This one stops
/// dead at the edges; others build on it.
/// </summary>
public partial class ScrollRect : UIBehaviour,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    // The squared length of a step too short to see.
    protected const float Negligible = 9.9999994e-11f;

    public RectTransform? content;
    public bool horizontal = true;
    public bool vertical = true;
    public float scrollSensitivity = 1f;
    public UiEvent<Vector2> onValueChanged = new();

    [Stored] private protected RectTransform? _viewport;
    [Stored] private protected Scrollbar? _horizontalScrollbar, _verticalScrollbar;

    private Vector2 _pointerStart, _contentStart;

    /// <summary>The visible rectangle; the view's own when there is none.</summary>
    public virtual RectTransform? Viewport { get => _viewport.Alive(); set => _viewport = value; }

    public virtual Scrollbar? HorizontalScrollbar
    {
        get => _horizontalScrollbar.Alive();
        set => Replace(ref _horizontalScrollbar, value, SetHorizontal);
    }

    public virtual Scrollbar? VerticalScrollbar
    {
        get => _verticalScrollbar.Alive();
        set => Replace(ref _verticalScrollbar, value, SetVertical);
    }

    /// <summary>
    /// Pointer positions are read in this rectangle and not in the content, which itself moves
    /// during a drag.
    /// </summary>
    protected RectTransform View => _viewport.Alive() ?? RectTransform;

    protected bool IsDragging { get; set; }

    public virtual void OnPotentialDrag(PointerEventData eventData) { }

    public virtual void OnBeginDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left || !IsActiveAndEnabled || !content.IsAlive()) return;
        UpdateBounds();
        ScreenSpace.ToLocalPoint(View, eventData.Position, eventData.PressCamera, out _pointerStart);
        _contentStart = content.AnchoredPosition;
        IsDragging = true;
    }

    public virtual void OnDrag(PointerEventData eventData)
    {
        if (!IsDragging || !content.IsAlive() || eventData.Button != PointerButton.Left) return;
        if (!ScreenSpace.ToLocalPoint(View, eventData.Position, eventData.PressCamera, out var pointer)) return;
        UpdateBounds();
        // The whole way since the start is added to the first position, so rounding does not pile
        // up from event to event. Content that began at Y 10 with the pointer at 5 is asked to go
        // to 30 when the pointer reaches 25.
        MoveWithinEdges(_contentStart + pointer - _pointerStart);
    }

    public virtual void OnEndDrag(PointerEventData eventData)
    {
        // There is no test for an active view: the flag must fall even if the view was switched
        // off during the drag.
        if (eventData.Button == PointerButton.Left) IsDragging = false;
    }

    public virtual void OnScroll(PointerEventData eventData)
    {
        if (!IsActiveAndEnabled || !content.IsAlive()) return;
        UpdateBounds();
        MoveWithinEdges(content.AnchoredPosition + WheelAlongAxes(eventData.ScrollDelta) * scrollSensitivity);
    }

    /// <summary>A wheel that turns across the only axis moves along it.</summary>
    protected Vector2 WheelAlongAxes(Vector2 wheel)
    {
        var delta = new Vector2(wheel.X, -wheel.Y);
        // On equal turns the axis' own component wins. In a vertical view a wheel of (3, 1) gives
        // a delta of (3, -1) and then (0, 3).
        if (vertical && !horizontal) return new Vector2(0f, MathF.Abs(delta.X) > MathF.Abs(delta.Y) ? delta.X : delta.Y);
        if (horizontal && !vertical) return new Vector2(MathF.Abs(delta.Y) > MathF.Abs(delta.X) ? delta.Y : delta.X, 0f);
        return delta;
    }

    /// <summary>An axis that does not scroll keeps its place.</summary>
    public virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (!content.IsAlive()) return;
        var current = content.AnchoredPosition;
        if (!horizontal) position.X = current.X;
        if (!vertical) position.Y = current.Y;
        // Compared after the locked axes were put back, so a move along a locked axis alone counts
        // as none. The limit is a squared length, about 0.00001 units unsquared.
        if (Vector2.DistanceSquared(position, current) < Negligible) return;
        content.AnchoredPosition = position;
        UpdateBounds();
    }

    protected internal override void OnEnable()
    {
        HorizontalScrollbar?.ValueChanged.Add(SetHorizontal);
        VerticalScrollbar?.ValueChanged.Add(SetVertical);
    }

    protected internal override void OnDisable()
    {
        HorizontalScrollbar?.ValueChanged.Remove(SetHorizontal);
        VerticalScrollbar?.ValueChanged.Remove(SetVertical);
    }

    protected internal override void OnLateUpdate()
    {
        UpdateBounds();
        UpdateScrollbars(Vector2.Zero);
    }

    private void MoveWithinEdges(Vector2 position)
    {
        // CalculateOffset is given the step, not the target; its answer is added to the target.
        // Listeners are told afterwards, even when the content did not move.
        SetContentAnchoredPosition(position + CalculateOffset(position - content!.AnchoredPosition));
        onValueChanged.Invoke(NormalizedPosition);
    }

    private void SetHorizontal(float value) => HorizontalNormalizedPosition = value;

    private void SetVertical(float value) => VerticalNormalizedPosition = value;

    private void Replace(ref Scrollbar? scrollbar, Scrollbar? by, Action<float> listener)
    {
        // The old bar must lose the listener before the field is overwritten, or it would go on
        // moving this view. An inactive view does not listen yet; OnEnable adds the listener then.
        scrollbar.Alive()?.ValueChanged.Remove(listener);
        scrollbar = by;
        if (IsActiveAndEnabled) by.Alive()?.ValueChanged.Add(listener);
    }
}
