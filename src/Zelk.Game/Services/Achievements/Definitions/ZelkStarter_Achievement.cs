namespace Zelk.Services;

/// <summary>For a song that was played to its end.</summary>
[StoredType("ZelkStarter_Achievement")]
public sealed class ZelkStarter_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong()) achievement.SetUnlock(true);
    };
}
