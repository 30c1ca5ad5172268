namespace Zelk.Scenes;

/// <summary>Shows something below it while a song is played, or has been: not for tutorials, and not for endless plays.</summary>
public sealed class ShownForSongs : Behaviour
{
    public SceneObject? shown;

    /// <summary>1 while it is not there, for who takes its room.</summary>
    public AnimatedLayoutValue? room;

    protected override void OnUpdate()
    {
        var isShown = GlobalUIMethods.CanPracticePlay;
        shown.Alive()?.SetActiveIfNeeded(isShown);
        if (room.IsAlive()) room.value = isShown ? 0f : 1f;
    }
}
