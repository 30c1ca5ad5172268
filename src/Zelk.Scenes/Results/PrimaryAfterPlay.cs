namespace Zelk.Scenes;

/// <summary>Colours the button beside it, where that is the way on: one after a success, another one after a failure.</summary>
internal sealed class PrimaryAfterPlay : Behaviour
{
    public bool afterFailure;

    [NotStored] private bool? _isPrimary;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var isPrimary = afterFailure == PlayState.Active is { playStateStatus: PlayStateStatus.Failure };
        if (_isPrimary == isPrimary) return;
        _isPrimary = isPrimary;
        ((RectTransform)Transform).Primary(isPrimary);
    }
}
