namespace Zelk.UI;

/// <summary>Lets steps and the mouse wheel move a list. It stands beside the navigable that stands for the list.</summary>
public sealed class ZuSelectionListColumn : Behaviour, INavigableMoveHandler
{
    private const float Friction = 0.9f;
    private const float MostPending = 5f;

    /// <summary>The list runs from left to right.</summary>
    public bool transpose;

    /// <summary>Its list, in place of that of the menu.</summary>
    public ZuSelectionListOverride? listSelectionOverride;

    [NotStored] private ParentComponentGetter<ZuSelectionListMenuBase> _parentMenu;
    [NotStored] private int _lastSentScrollEventOnFrame = -2;
    [NotStored] private float _scrollLeftToMove;

    public SelectionList? ActiveList => listSelectionOverride.Alive()?.ActiveList ?? _parentMenu.GetValue(this)?.ActiveList;

    /// <param name="moveDir">In items: y goes down the list.</param>
    /// <returns>Whether the list took it.</returns>
    public bool HandleMove(Vector2 moveDir)
    {
        if (ActiveList?.HandleMove(transpose ? new Vector2(moveDir.Y, -moveDir.X) : moveDir) != true) return false;
        SoundEffectAssets.Instance?.uiNavigationSelectionSound.Play();
        return true;
    }

    public void OnNavigableMove(ZuNavigable navigable, AxisEventData eventData)
    {
        var direction = eventData.MoveDirection.ToVector() * new Vector2(1f, -1f);
        if (HandleMove(direction * ZuInputModule.GetMoveMultiplier())) eventData.Use();
    }

    public void SendSubmitToTargetItem() => ActiveList?.OnSubmit();

    protected override void OnUpdate()
    {
        if (_parentMenu.GetValue(this) is not { } menu) return;
        if (!menu.InputIsActive || Clock.Frame < CustomScrollRect.LastUsedScrollOnFrame + 2)
        {
            _scrollLeftToMove = 0f;
            return;
        }
        var scrolled = InputMapping.GetScrollDelta().Y;
        if (MathF.Abs(scrolled) <= 0.001f && MathF.Abs(_scrollLeftToMove) < 1f)
        {
            _scrollLeftToMove *= MathUtils.GetChangeAmountFromFriction(Friction, Clock.UnscaledDelta);
            return;
        }
        _scrollLeftToMove = (_scrollLeftToMove + scrolled).Clamp(-MostPending, MostPending);
        // One item in two frames, so that each can be seen.
        if (MathF.Abs(_scrollLeftToMove) < 1f || _lastSentScrollEventOnFrame + 1 >= Clock.Frame) return;
        var step = MathF.Sign(_scrollLeftToMove);
        _scrollLeftToMove -= step;
        _lastSentScrollEventOnFrame = Clock.Frame;
        if (UIUtils.TryGetSelectedComponent<ZuNavigable>(out var selected) && !selected.navigable) SceneObject.Get<ZuNavigable>()?.BecomeSelected();
        HandleMove(new Vector2(0f, -step));
    }
}
