namespace Zelk.Gameplay;

/// <summary>
/// Score, combo and the rest. Each property works them out anew: who needs several takes the totals once.
/// </summary>
public sealed partial class ScoreState
{
    /// <summary>A miss breaks the combo before any hit so close before it counts.</summary>
    private static readonly TrackTick SameMoment = TrackTick.CloseNoteRange;

    public CachedTotals CurrentTotals => GetCachedTotals(cachedTotals, noteData?.noteCount ?? 0, currentTick);

    public int TotalBaseScore => CurrentTotals.baseScore;

    public int Combo => CurrentTotals.Combo;

    public int MaxCombo => CurrentTotals.maxCombo;

    public FullComboState FullComboState => CurrentTotals.comboState ?? FullComboState.PerfectPlus;

    public int TiebreakerScore => CurrentTotals.flawlessPlusCount;

    public int TotalMissedNotes
    {
        get
        {
            var totals = CurrentTotals;
            return totals.totalHittableNotes - totals.totalNotesHit;
        }
    }

    public MultiplierScoreLookup ExtrapolatedScoreLookup => GetScoreLookup(CurrentTotals);

    /// <summary>What the player sees.</summary>
    public int TotalScore => ExtrapolatedScoreLookup.resultingScore;

    /// <summary>The step of the multiplier and, after the point, how far it has come to the next one.</summary>
    public float TotalMultiplierBucketProgress
    {
        get
        {
            var lookup = ExtrapolatedScoreLookup;
            var bucket = lookup.Bucket.baseScoreRange;
            return lookup.BucketIndex + MathUtils.SafeRatio0(lookup.multiplierScoreBase - bucket.min, bucket.Length);
        }
    }

    /// <summary>For who has the totals already.</summary>
    public MultiplierScoreLookup GetScoreLookup(in CachedTotals totals) =>
        MultiplierChanges.GetLastElementOrDefault().Extrapolate(totals.baseScore);

    /// <summary>Goes on from some totals over the notes that follow them.</summary>
    /// <param name="firstNote">What ends a hold that began before it is left out.</param>
    public CachedTotals GetCachedTotals(CachedTotals totals, int stopAtNote, TrackTick scoreUntilTick, int firstNote = 0)
    {
        var from = totals.atNote;
        totals.comboState ??= FullComboState.PerfectPlus;
        totals.atNote = stopAtNote;
        totals.atTick = scoreUntilTick;
        if (noteData == null) return totals;

        var lastTick = scoreUntilTick + GameplayVariables.Instance.MaxLeniencyOfAnyNoteType;
        var nextToCheckForMiss = from;
        for (var i = from; i < stopAtNote; i++)
        {
            var tick = noteData.GetNote(i).tick;
            if (tick > lastTick) break;
            for (; nextToCheckForMiss < stopAtNote; nextToCheckForMiss++)
            {
                if (noteData.GetNote(nextToCheckForMiss).tick > tick + SameMoment) break;
                if (this.GetNoteState(nextToCheckForMiss).FailedInitialHit &&
                    noteData.GetDerivedData(nextToCheckForMiss).TotalBaseScore > 0)
                    totals.DropCombo(totals.totalNotesHit);
            }
            if (firstNote == 0 || noteData.GetStartOfNote(i) >= firstNote) AddNote(ref totals, i, scoreUntilTick);
        }
        return totals;
    }

    private void AddNote(ref CachedTotals totals, int noteIndex, TrackTick scoreUntilTick)
    {
        totals.baseScore += GetBaseScoreResultForNote(noteIndex, scoreUntilTick);
        totals.baseScoreLost += GetBaseScoreLossForNote(noteIndex, scoreUntilTick);

        ref var derived = ref noteData!.GetDerivedData(noteIndex);
        if (derived.MaxSustainPoints > 0 && totals.comboState >= FullComboState.Great &&
            this.GetSustainState(noteIndex).HasDroppedAnyScore) totals.comboState = FullComboState.Good;
        if (!derived.IsScorable) return;

        totals.totalHittableNotes++;
        var state = this.GetNoteState(noteIndex);
        if (!state.DidMakeInitialHit) return;
        totals.totalNotesHit++;
        totals.totalHit++;
        totals.maxCombo = Math.Max(totals.maxCombo, totals.Combo);
        if (!derived.IsTimed) return;

        var grade = (FullComboState)state.timingAccuracy.GetAbsoluteRange();
        if (grade < totals.comboState) totals.comboState = grade;
        if (grade == FullComboState.PerfectPlus) totals.flawlessPlusCount++;
    }
}
