/*
 * Unlocks when the current and the previous play together cover both set songs, each on Zu or
 * ZiriZu and completed without failing.
 */
namespace Zelk.Services;

/// <summary>For two certain songs in a row, in any order, on the hardest charts.</summary>
[StoredType("UpToElevenMinutes_Achievement")]
public sealed class UpToElevenMinutes_Achievement : Achievement
{
    public TrackInfoIdReference? believeTrackInfoRef, thisIsItTrackInfoRef;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        var (play, previous) = args;
        if (play.IsSong() && IsOneOfThem(thisIsItTrackInfoRef) && IsOneOfThem(believeTrackInfoRef) && IsHard(play.CurrentDifficulty) &&
            IsHard(previous.CurrentDifficulty) && play.CompletedWithoutFailing && previous.CompletedWithoutFailing) achievement.SetUnlock(true);

        // Asked once per song, which leaves the order open: believe then thisIsIt passes, and so
        // does the reverse, but believe twice fails for thisIsIt.
        bool IsOneOfThem(TrackInfoIdReference? song) => play.TrackInfoRef == song || previous.TrackInfoRef == song;
    };

    private static bool IsHard(TrackData.DifficultyType difficulty) => difficulty is TrackData.DifficultyType.Zu or TrackData.DifficultyType.ZiriZu;
}
