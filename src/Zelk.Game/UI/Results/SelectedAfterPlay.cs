namespace Zelk.UI;

/// <summary>Selects the control beside it when a play is over: one after a success, another one after a failure.</summary>
public sealed class SelectedAfterPlay : Behaviour
{
    public bool afterFailure;

    [NotStored] private bool _isOver, _waits;

    /// <summary>For a button that goes away with its press: whoever presses twice goes on, and does not leave.</summary>
    public static void SelectWayOn()
    {
        using var buttons = ListPool<SelectedAfterPlay>.GetBorrowBlock();
        ZuSelectionListMenu.Instance?.SceneObject.GetAllInDescendants(buttons.List);
        foreach (var button in buttons.List) button._waits = true;
    }

    protected override void OnUpdate()
    {
        if (Utils.UpdateValue(ref _isOver, GameStates.LevelComplete.IsActive())) _waits = _isOver;
        // What is told first keeps the selection until it has been read.
        if (!_waits || ZuSelectionListMenu.Instance is not { InputIsActive: true }) return;
        _waits = false;
        if (ZuInputModule.NavModeIsMouseOrTouch) return;
        if (afterFailure == PlayState.Active is { playStateStatus: PlayStateStatus.Failure }) SceneObject.Get<ZuNavigable>()?.BecomeSelected();
    }
}
