namespace Zelk.Services;

/// <summary>For a song that was won with the last bit of health.</summary>
[StoredType("ZelkSurvivor_Achievement")]
public sealed class ZelkSurvivor_Achievement : Achievement
{
    private const int MostHealth = 100;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsRealSong() && args.Play.Health is >= 1 and <= MostHealth) achievement.SetUnlock(true);
    };
}
