/*
 * Answers for a song's medals, scores, streaks and nearest difficulty, giving null, zero, default
 * or Unknown when the handle, its summaries or its stats are missing. The overloads that take a
 * difficulty find its summary through GetMetadata and pass it to the overload that takes a
 * summary, which reads the player's stats.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

/// <summary>Questions to a song that may be missing or not loaded yet.</summary>
public static class MetadataHandleExtensions
{
    private const decimal HighestShownBelowAll = 99.99m;

    public static bool IsCustom([NotNullWhen(true)] this MetadataHandle? handle) => handle is { IsCustom: true };

    public static TrackInfoPlayerStats? GetTrackStats(this MetadataHandle? handle) => handle?.Stats;

    /// <summary>
    /// The index found counts active difficulties only, so it has to be resolved as an active index
    /// and not as a raw one. The handle goes along because ZiriZu is a candidate only in a custom
    /// song or once the player's stats have opened it.
    /// </summary>
    public static TrackDataMetadata? GetClosestTrackData(
        this MetadataHandle? handle, TrackData.DifficultyType difficulty, IntRange difficultyRatingRange) =>
        handle?.TrackDataMetadata is { } set
            ? set.GetMetadataForActiveIndex(set.GetClosestActiveIndexForDifficulty(difficulty, difficultyRatingRange, handle))
            : null;

    public static TrackData.DifficultyType GetClosestDifficulty(
        this MetadataHandle? handle, TrackData.DifficultyType difficulty, IntRange difficultyRatingRange) =>
        handle.GetClosestTrackData(difficulty, difficultyRatingRange)?.DifficultyType ?? TrackData.DifficultyType.Unknown;

    /// <summary>
    /// Without stats the medal is the default one; a missing summary is passed on to MedalValue as
    /// null.
    /// </summary>
    public static MedalValue GetMedalForDifficulty(this MetadataHandle? handle, TrackDataMetadata? metadata) =>
        handle.GetTrackStats() is { } stats ? new MedalValue(metadata, stats) : default;

    public static MedalValue GetMedalForDifficulty(this MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        handle.GetMedalForDifficulty(handle.GetMetadata(difficulty));

    /// <summary>That of the hardest difficulty which has one.</summary>
    public static MedalValue GetBestMedal(this MetadataHandle? handle)
    {
        var set = handle?.TrackDataMetadata;
        // Runs from the last raw index down and stops at the first valid medal. Without a set it
        // starts at -1 and the body is not entered, which is why set! holds there.
        for (var i = (set?.RawCount ?? 0) - 1; i >= 0; i--)
            if (handle.GetMedalForDifficulty(set!.GetMetadataForRawIndex(i)) is { IsValid: true } medal) return medal;
        return default;
    }

    public static int GetBestScoreForDifficulty(this MetadataHandle? handle, TrackDataMetadata? metadata) =>
        handle.GetTrackStats()?.GetBestScoreForDifficulty(metadata) ?? 0;

    public static int GetBestScoreForDifficulty(this MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        handle.GetBestScoreForDifficulty(handle.GetMetadata(difficulty));

    public static int GetBestStreakForDifficulty(this MetadataHandle? handle, TrackDataMetadata? metadata) =>
        handle.GetTrackStats()?.GetBestStreakForDifficulty(metadata) ?? 0;

    public static int GetBestStreakForDifficulty(this MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        handle.GetBestStreakForDifficulty(handle.GetMetadata(difficulty));

    public static int GetMaxPossibleScoreForDifficulty(this MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        handle.GetMetadata(difficulty)?.MaxScore ?? 0;

    /// <summary>With two decimals. Only the full score shows as all of it.</summary>
    public static decimal GetPercentageToDisplay(int score, int maxScore)
    {
        // Also keeps a maximum of zero out of the division below.
        if (score < 1 || maxScore < 1) return 0m;
        // The long is needed because score * 10000 leaves the range of int from 214749 on. The
        // whole-number division cuts off instead of rounding: 123456 of 200000 gives 6172, shown
        // as 61.72, and 199999 of 200000 gives 99.99.
        return score >= maxScore ? 100m : Math.Min((long)score * 10000 / maxScore / 100m, HighestShownBelowAll);
    }

    public static bool HasZiriZu(this MetadataHandle? handle) =>
        handle?.TrackDataMetadata is { } set && handle.Stats?.HasUnlockedZiriZu(set) == true;

    /// <summary>There is something to play.</summary>
    public static bool HasValidTrackData(this MetadataHandle? handle)
    {
        // A song that failed to load has a set of no difficulties, so it ends as false, as does
        // one whose active charts have no note score.
        for (var i = 0; i < (handle?.TrackDataMetadata?.RawCount ?? 0); i++)
            if (handle!.TrackDataMetadata!.GetMetadataForRawIndex(i) is { IsActive: true, MaxNoteScore: > 0 }) return true;
        return false;
    }

    /// <summary>
    /// Null also while the charts are still being read, since the handle shows its set only when
    /// the TrackData bit is set.
    /// </summary>
    private static TrackDataMetadata? GetMetadata(this MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        handle?.TrackDataMetadata?.GetMetadataForDifficulty(difficulty);
}
