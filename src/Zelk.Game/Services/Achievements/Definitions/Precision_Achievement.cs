namespace Zelk.Services;

/// <summary>For the same, close to the beat all along.</summary>
[StoredType("Precision_Achievement")]
public sealed class Precision_Achievement : Achievement
{
    /// <summary>On average, in seconds.</summary>
    private const float FurthestOff = 0.15f;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && args.Play.FullComboState >= FullComboState.Great &&
            args.Play.playStateStats.allTimed.AbsAverageTiming < FurthestOff) achievement.SetUnlock(true);
    };
}
