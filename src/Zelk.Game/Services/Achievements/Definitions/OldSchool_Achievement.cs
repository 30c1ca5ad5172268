namespace Zelk.Services;

/// <summary>For a song with a mouse that turns the wheel only while it is held.</summary>
[StoredType("OldSchool_Achievement")]
public sealed class OldSchool_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && PlayerSettingsData.Instance?.MouseAlwaysMoves is { Value: 0 }) achievement.SetUnlock(true);
    };
}
