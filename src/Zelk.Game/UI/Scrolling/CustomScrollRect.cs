namespace Zelk.UI;

/// <summary>
/// The scroll view of all menus: elastic edges, flings that glide out, scrollbars that hide. It keeps in view what the
/// player has stepped to, and hands drags across its axis to the view around it.
/// </summary>
public partial class CustomScrollRect : ScrollRect, ICanvasElement, ILayoutElement, ILayoutGroup
{
    public enum MovementType
    {
        /// <summary>The content may leave the view.</summary>
        Unrestricted = 0,

        /// <summary>It can be pulled past an edge, ever harder, and springs back.</summary>
        Elastic = 1,

        /// <summary>It stops at the edge.</summary>
        Clamped = 2,
    }

    public enum ScrollbarVisibility
    {
        Permanent = 0,

        /// <summary>Shown only while there is something to scroll.</summary>
        AutoHide = 1,

        /// <summary>The same, and the view grows into its room meanwhile.</summary>
        AutoHideAndExpandViewport = 2,
    }

    public MovementType movementType = MovementType.Elastic;

    /// <summary>Seconds in which the content comes back or glides to a target.</summary>
    public float elasticity = 0.1f;
    public bool inertia = true;

    /// <summary>The share of the speed that is left after a second.</summary>
    public float decelerationRate = 0.135f;

    /// <summary>Keeps the selected element in the middle while the player steps with keys or a pad.</summary>
    public bool centerSelectionWithNonPointerNavigation = true;

    /// <summary>Begins at the selected element, or else at the top left.</summary>
    public bool snapToTopOnEnable;

    [Stored] private ScrollbarVisibility _horizontalScrollbarVisibility, _verticalScrollbarVisibility;
    [Stored] private float _horizontalScrollbarSpacing, _verticalScrollbarSpacing;

    static CustomScrollRect() => StaticState.OnReset(static () => LastUsedScrollOnFrame = LastUsedDragOnFrame = 0);

    /// <summary>When a wheel last moved any scroll view, or an open list. Menus ignore their own wheel for a moment then.</summary>
    public static int LastUsedScrollOnFrame { get; private set; }

    public static int LastUsedDragOnFrame { get; private set; }

    /// <summary>A part of the content to glide to, in its own space. Forgotten once it is there or the player drags.</summary>
    public Rect? TargetContentRect { get; set; }

    public Vector2 Velocity { get; set; }

    /// <summary>How far the pointer has gone since the drag began, there and back.</summary>
    public Vector2 TotalDragDistance { get; private set; }

    public override RectTransform? Viewport
    {
        get => base.Viewport;
        set
        {
            base.Viewport = value;
            Reregister();
        }
    }

    public override Scrollbar? HorizontalScrollbar
    {
        get => base.HorizontalScrollbar;
        set
        {
            base.HorizontalScrollbar = value;
            Reregister();
        }
    }

    public override Scrollbar? VerticalScrollbar
    {
        get => base.VerticalScrollbar;
        set
        {
            base.VerticalScrollbar = value;
            Reregister();
        }
    }

    public ScrollbarVisibility HorizontalScrollbarVisibility
    {
        get => _horizontalScrollbarVisibility;
        set
        {
            _horizontalScrollbarVisibility = value;
            Reregister();
        }
    }

    public ScrollbarVisibility VerticalScrollbarVisibility
    {
        get => _verticalScrollbarVisibility;
        set
        {
            _verticalScrollbarVisibility = value;
            Reregister();
        }
    }

    /// <summary>Between the view and a scrollbar that it makes room for.</summary>
    public float HorizontalScrollbarSpacing
    {
        get => _horizontalScrollbarSpacing;
        set
        {
            _horizontalScrollbarSpacing = value;
            MarkLayoutDirty();
        }
    }

    public float VerticalScrollbarSpacing
    {
        get => _verticalScrollbarSpacing;
        set
        {
            _verticalScrollbarSpacing = value;
            MarkLayoutDirty();
        }
    }

    // It takes the room that it is given and asks for none.
    float ILayoutElement.MinWidth => -1f;
    float ILayoutElement.PreferredWidth => -1f;
    float ILayoutElement.FlexibleWidth => -1f;
    float ILayoutElement.MinHeight => -1f;
    float ILayoutElement.PreferredHeight => -1f;
    float ILayoutElement.FlexibleHeight => -1f;
    int ILayoutElement.LayoutPriority => -1;

    private bool IsActive => IsActiveAndEnabled && content.IsAlive();

    public void StopMovement() => Velocity = Vector2.Zero;

    /// <summary>A jump that was due in this frame does not happen.</summary>
    public void EnsureSelectedObjectIsVisible() => _snapsNextFrame = false;

    /// <summary>
    /// The wheel takes the focus from what was stepped to, and with it the centring. A field that is being typed in keeps it.
    /// </summary>
    public void ClearSelectionFromScroll()
    {
        if (UIUtils.SelectedObject is { } selected && selected.Get<InputField>() is not { IsFocused: true })
            UIUtils.SelectedObject = null;
    }

    protected override void OnEnable()
    {
        _snapsNextFrame = snapToTopOnEnable;
        base.OnEnable();
        Reregister();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _snapsNextFrame = _hasRebuiltLayout = false;
        Velocity = Vector2.Zero;
        LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    protected override void OnRectChanged() => MarkLayoutDirty();
}
