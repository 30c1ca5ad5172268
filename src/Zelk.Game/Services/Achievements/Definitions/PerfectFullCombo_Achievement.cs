namespace Zelk.Services;

/// <summary>For a full combo without a hit that was less than great.</summary>
[StoredType("PerfectFullCombo_Achievement")]
public sealed class PerfectFullCombo_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && args.Play.FullComboState >= FullComboState.Great) achievement.SetUnlock(true);
    };
}
