namespace Zelk.UI;

/// <summary>Selects the control beside it when a play is over: one after a success, another one after a failure.</summary>
public sealed class SelectedAfterPlay : Behaviour
{
    public bool afterFailure;

    [NotStored] private bool _isOver;

    protected override void OnUpdate()
    {
        if (!Utils.UpdateValue(ref _isOver, GameStates.LevelComplete.IsActive()) || !_isOver || ZuInputModule.NavModeIsMouseOrTouch) return;
        if (afterFailure == PlayState.Active is { playStateStatus: PlayStateStatus.Failure }) SceneObject.Get<ZuNavigable>()?.BecomeSelected();
    }
}
