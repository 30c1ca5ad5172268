/*
 * Turns the tuning's raw tables into answers for play: the grade of a hit, the points for a grade,
 * the leniency of a note, and the values set for a difficulty or checkpoint. A tick offset becomes
 * a grade in GetAccuracyForTickOffset, and that grade can then go to either points method, which
 * share GetPoints. Nothing here changes the tuning. The window lists must run from widest to
 * narrowest, because their first entry serves as the outer limit.
 */
namespace Zelk.Gameplay;

public sealed partial class GameplayVariables
{
    private const int WorstTimedLevel = (int)NoteTimingAccuracy.Okay;

    /// <summary>The widest window: nothing is hit farther from its note.</summary>
    public int MaxAccuracyTickRange => accuracyRanges.GetFirstElementOrDefault();

    public int MaxLeniencyOfAnyNoteType => Math.Max(MaxAccuracyTickRange, spins.beforeLeniencyTicks);

    public TrackTick EndLetGoLeniencyTicks => worms.endLetGoLeniency.ToTrackTick();

    /// <summary>
    /// Grades a hit by its distance from the note, negative when it came first. Pending is too early to count, Failed
    /// too late.
    /// </summary>
    public NoteTimingAccuracy GetAccuracyForTickOffset(int tickOffset, bool isRelease)
    {
        // The outer limits come from the hit windows even when a release is graded.
        var widest = MaxAccuracyTickRange;
        if (tickOffset < -widest) return NoteTimingAccuracy.Pending;
        if (tickOffset > widest) return NoteTimingAccuracy.Failed;

        var windows = isRelease ? releaseAccuracyRanges : accuracyRanges;
        var distance = tickOffset.Abs();
        // Counts the windows that still hold the distance and stops at the first that is too
        // narrow. With the default hit windows a distance of 4000 fits 15000, 10000, 7500 and
        // 5000, so reached is 4.
        var reached = 0;
        while (reached < windows.GetLengthOrZero() && windows[reached] >= distance) reached++;
        // Comes about when the first release window is narrower than the widest hit window and the
        // distance lies between them.
        if (reached == 0) return NoteTimingAccuracy.Pending;

        var accuracy = (NoteTimingAccuracy)(reached - 1 + WorstTimedLevel);
        // PerfectPlus goes back without the early mark, even for a negative offset.
        return accuracy == NoteTimingAccuracy.PerfectPlus || !accuracy.IsValidTimeRange()
            ? accuracy
            : accuracy.SetSignBit(tickOffset < 0);
    }

    public int GetPointsForAccuracy(NoteTimingAccuracy accuracy) => GetPoints(pointsForAccuracy, accuracy);

    public int GetPointsForReleaseAccuracy(NoteTimingAccuracy accuracy) =>
        GetPoints(pointsForReleaseAccuracy, accuracy);

    public int GetLeniencyForNoteType(NoteType noteType) => noteType switch
    {
        NoteType.DrumStart or NoteType.HoldStart or NoteType.Tap => MaxAccuracyTickRange,
        NoteType.SpinRightStart or NoteType.SpinLeftStart => spins.beforeLeniencyTicks,
        NoteType.SectionContinuationOrEnd or NoteType.DrumEnd => releaseAccuracyRanges.GetFirstElementOrDefault(),
        _ => 0,
    };

    public PerDifficultySettings GetSettingsForDifficulty(TrackData.DifficultyType difficulty)
    {
        // The first matching entry wins, and a missing list counts as an empty one.
        foreach (var settings in perDifficultySettings.AsSpan())
            if (settings.difficulty == difficulty) return settings;
        return defaultDifficultySettings;
    }

    public float GetTrackSpeedForDifficulty(TrackData.DifficultyType difficulty)
    {
        foreach (var entry in trackSpeedForDifficulties.AsSpan())
            if (entry.difficulty == difficulty) return entry.trackSpeed;
        return defaultTrackSpeed;
    }

    /// <summary>The hardest difficulty whose speed is reached, and whether it is exceeded.</summary>
    public bool GetDifficultyFloorForTrackSpeed(
        float trackSpeed, out TrackData.DifficultyType difficulty, out bool exceeds)
    {
        difficulty = TrackData.DifficultyType.Easy;
        exceeds = false;
        // The entries must rise in speed, as the search ends at the first one that is faster. With
        // entries of 1 and 1.5, a speed of 1.2 gives the first difficulty with exceeds set; 0.8
        // returns false and leaves Easy.
        foreach (var entry in trackSpeedForDifficulties.AsSpan())
        {
            var isEqual = trackSpeed <= entry.trackSpeed && trackSpeed.IsAbout(entry.trackSpeed);
            if (trackSpeed <= entry.trackSpeed && !isEqual) return exceeds;
            difficulty = entry.difficulty;
            exceeds = !isEqual;
            if (isEqual) return true;
        }
        return !trackSpeedForDifficulties.IsNullOrEmpty();
    }

    public float GetSecondsToInvalidate(TrackData.DifficultyType difficulty) =>
        secondsToInvalidatePerDifficulty.GetClampedElementOrDefault((int)difficulty);

    /// <summary>
    /// The argument's type picks the table: a difficulty cast to int would be read as a checkpoint.
    /// </summary>
    public float GetSecondsToInvalidate(int checkpoint) =>
        secondsToInvalidatePerCheckpoint.GetClampedElementOrDefault(checkpoint);

    public float GetBPMToInvalidate(TrackData.DifficultyType difficulty) =>
        bpmsToInvalidatePerDifficulty.GetClampedElementOrDefault((int)difficulty);

    public float GetBPMToInvalidate(int checkpoint) =>
        bpmsToInvalidatePerCheckpoint.GetClampedElementOrDefault(checkpoint);

    public float GetFov() => camFieldOfView;

    /// <summary>
    /// The scale is 1 without zoom and 1 + zoomedScale at a zoom of 1.
    /// </summary>
    public float GetZoomScale(float zoomAmount) => 1f + zoomedScale * zoomAmount;

    /// <summary>
    /// Early and late hits earn the same, since the early mark is removed first. Pending, Valid and
    /// Failed earn 0.
    /// </summary>
    private static int GetPoints(int[]? points, NoteTimingAccuracy accuracy) => accuracy.IsValidTimeRange()
        ? points.GetElementOrDefault((int)accuracy.GetAbsoluteRange() - WorstTimedLevel)
        : 0;
}
