namespace Zelk.UI;

/// <summary>Selects the control beside it when a play is over: one after a success, another one after a failure.</summary>
public sealed class SelectedAfterPlay : Behaviour
{
    public bool afterFailure;

    [NotStored] private bool _isOver, _waits;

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
