namespace Zelk.Scenes;

/// <summary>Shows something below it while a song is played, or has been: not for tutorials, and not for endless plays.</summary>
public sealed class ShownForSongs : Behaviour
{
    public SceneObject? shown;

    protected override void OnUpdate() => shown.Alive()?.SetActiveIfNeeded(GlobalUIMethods.CanPracticePlay);
}
