namespace Zelk.Scenes;

/// <summary>Above the tracks of several players is less room than beside the track of one.</summary>
internal sealed class SharedSongPanel : Behaviour
{
    public SceneObject? alone, shared;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var isShared = PlayState.Active is { IsLocalMultiplayer: true };
        alone.SetActiveIfNeeded(!isShared);
        shared.SetActiveIfNeeded(isShared);
    }
}
