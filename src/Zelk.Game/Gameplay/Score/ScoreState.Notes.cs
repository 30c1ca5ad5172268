/*
 * Works out what a single note has earned and lost up to a given tick, from its judged state, its
 * sustain state and the chart's derived data. No result is stored, so asking again at a later tick
 * can give another answer while a hold runs. GetBaseScoreResultForNote adds hit and hold; the
 * hold's points come from GetTotalSustainedTicksForNoteAtTick, and the loss is what was possible
 * less those same results. AddNote sums both over the notes it counts.
 */
namespace Zelk.Gameplay;

/// <summary>The points of single notes.</summary>
public sealed partial class ScoreState
{
    public int GetBaseScoreResultForNoteHit(int noteIndex)
    {
        if (noteData == null) return 0;
        var accuracy = this.GetNoteState(noteIndex).timingAccuracy;
        if (accuracy is NoteTimingAccuracy.Pending or NoteTimingAccuracy.Failed) return 0;

        ref var derived = ref noteData.GetDerivedData(noteIndex);
        if (!derived.IsTimed) return derived.MaxHitScore;
        var tuning = GameplayVariables.Instance;
        return derived.IsTimedRelease
            ? tuning.GetPointsForReleaseAccuracy(accuracy)
            : tuning.GetPointsForAccuracy(accuracy);
    }

    public int GetBaseScoreResultForNoteSustain(int noteIndex, TrackTick tick)
    {
        var most = noteData?.GetDerivedData(noteIndex).MaxSustainPoints ?? 0;
        if (most < 1) return 0;
        // A hold that dropped any score ends at least one point short: with a maximum of 10 it
        // gives 9 at best, with a maximum of 1 it gives 0.
        if (this.GetSustainState(noteIndex).HasDroppedAnyScore) most--;
        var held = (int)(long)GetTotalSustainedTicksForNoteAtTick(noteIndex, tick);
        return Math.Max(Math.Min(TrackGameplayLogic.GetPointsForElapsedTicks(held), most), 0);
    }

    public int GetBaseScoreResultForNote(int noteIndex, TrackTick tick) =>
        GetBaseScoreResultForNoteHit(noteIndex) + GetBaseScoreResultForNoteSustain(noteIndex, tick);

    /// <summary>
    /// Counted from the start of the hold, however early it was grabbed, without the time it was let go.
    /// </summary>
    public TrackTick GetTotalSustainedTicksForNoteAtTick(int noteIndex, TrackTick tick)
    {
        if (noteData?.SustainedNotes.GetSectionForExactNote(noteIndex) is not { } section) return TrackTick.Zero;
        ref var sustain = ref sustainStates.GetElementRef(section.SectionIndex);
        if (!sustain.HasEntered) return TrackTick.Zero;
        if (sustain.IsDropped) tick = tick.Min(sustain.droppedAtTrackTick);
        var lost = sustain.trackTicksRemovedAfterUndrop;
        // For a section from tick 100 to 200 with 20 ticks lost, tick 150 gives 30, while tick 250
        // gives 130, cut to the 80 that can still be held.
        return (tick - section.TickRange.min - lost)
            .Clamp(TrackTick.Zero, (section.TickRange.Length - lost).Max(TrackTick.Zero));
    }

    public int GetBaseScoreLossForNote(int noteIndex, TrackTick tick)
    {
        if (noteData == null) return 0;
        ref var derived = ref noteData.GetDerivedData(noteIndex);
        var loss = 0;
        // A note still waiting to be judged has lost nothing, though its hit result is 0 as well.
        if (derived.MaxHitScore >= 1 && this.GetNoteState(noteIndex).clearType >= NoteClearType.MissedInitialHit)
            loss = derived.MaxHitScore - GetBaseScoreResultForNoteHit(noteIndex);

        if (derived.MaxSustainPoints < 1 || !this.GetSustainState(noteIndex).HasDroppedAnyScore) return loss;
        if (noteData.SustainedNotes.GetSectionForExactNote(noteIndex) is not { } section) return loss;
        // Measured only up to the tick, so the part of the hold still to come is not a loss yet.
        var possible = TrackGameplayLogic.GetPointsForElapsedTicks((int)(long)(tick - section.TickRange.min));
        return loss + Math.Max(
            Math.Min(possible, derived.MaxSustainPoints) - GetBaseScoreResultForNoteSustain(noteIndex, tick), 0);
    }

    public bool IsNoteSustainedAtTick(int noteIndex, TrackTick tick) =>
        noteData?.SustainedNotes.GetSectionForExactNote(noteIndex) is { } section &&
        section.TickRange.ContainsInclusive(tick) && this.GetSustainState(noteIndex).IsSustained;
}
