/*
 * Unlocks when a real song failed within the last 15 seconds of its gameplay, both ends included.
 */
namespace Zelk.Services;

/// <summary>For a song that was lost so shortly before its end.</summary>
[StoredType("DontGiveUp_Achievement")]
public sealed class DontGiveUp_Achievement : Achievement
{
    private static readonly TrackTick ShortlyBefore = TrackTick.FromMilliseconds(15_000);

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        // With an end at 110 s, failing at 95 s or 110 s counts, at 94 s not.
        if (args.Play.IsRealSong() && args.Play.ScoreState?.failedState is { tick: var tick } &&
            args.Play.TrackData!.GameplayEndTick is var end && tick >= end - ShortlyBefore && tick <= end) achievement.SetUnlock(true);
    };
}
