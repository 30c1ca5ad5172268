/*
 * Builds the summary of a play, either from its live state or from the few values kept of an older
 * best play. For a live play, CountNotes goes through the notes of a ScoreState, adds them to the
 * statistics by kind, and leaves points and combo grades per section in buffers that the caller
 * then packs into sections. An endless play does this once for each piece reached and merges the
 * pieces into sections. CountOtherMisses has to come after all notes are counted, since it only
 * fills up what allTimed lacks.
 */
namespace Zelk.Gameplay;

public partial struct PlayStateStats
{
    private const int MostOverbeats = byte.MaxValue;

    public PlayStateStats(PlayState playState)
    {
        lengthInBytes = SizeInBytes;
        // Moved up by one so that 0 can mean that the health was not stored; an empty health bar
        // gives 1, which HasFailed looks for.
        healthRemainingPlusOne = (ushort)(playState.Health + 1);
        var charts = playState.TrackData?.TrackDataList;
        compatibility = charts.GetFirstElementOrDefault().Alive()?.CompatibilityVersion ?? 1;
        if (playState is not { ScoreState: { noteData: { } noteData } score }) return;

        var totals = score.CurrentTotals;
        // Equal scores mean that the play did not go on after a failure; only the branch below
        // sets them apart.
        finalScore = scoreAtFailure = score.GetScoreLookup(totals).resultingScore;
        maxCombo = totals.maxCombo;
        if (score.failedState is { } failed)
        {
            // WentOnAfterFailure needs this to be lower than the final score. A play that failed
            // at 5000, went on and ended at 5000 is therefore stored with 4999.
            scoreAtFailure = failed.scoreAtFailure;
            // Also where nothing came after it that was worth a point.
            if (playState.playStateStatus == PlayStateStatus.Success) scoreAtFailure = Math.Min(scoreAtFailure, finalScore - 1);
            diedAtSection = (byte)(noteData.GetSectionForTick<NoteScoringSection>(failed.tick)?.SectionIndex ?? 0);
        }

        if (playState.IsEndless)
        {
            CountPieces(playState);
            return;
        }
        // Sections past the 31st get no byte of their own, but their notes still count in the
        // statistics by kind.
        sections.sectionsCount = (byte)Math.Min(
            noteData.ScoringSections.Count, PlayStatePerformancePerSection.MostSections);
        Span<int> scores = stackalloc int[PlayStatePerformancePerSection.MostSections];
        Span<FullComboState> combos = stackalloc FullComboState[PlayStatePerformancePerSection.MostSections];
        CountOtherMisses(CountNotes(score, noteData, scores, combos));
        for (var i = 0; i < sections.sectionsCount; i++)
            sections.SetValueForSection(i, scores[i], noteData.ScoringSections[i].TotalBaseScore, combos[i]);
    }

    /// <summary>From what was kept of a best play before there were records.</summary>
    /// <param name="healthRemaining">-1 where it is not known.</param>
    public PlayStateStats(
        TrackDataMetadata chart, int scoreSaveInt, int maxCombo, PlayStatePerformancePerSection sections,
        int healthRemaining)
    {
        lengthInBytes = SizeInBytes;
        compatibility = chart.CompatibilityVersion;
        this.sections = sections;
        finalScore = chart.GetScoreForSaveInt(scoreSaveInt);
        // With no health left, 1 lies below any higher final score, so the record reads as a play
        // that went on after failing.
        scoreAtFailure = healthRemaining == 0 ? 1 : finalScore;
        healthRemainingPlusOne = (ushort)(healthRemaining + 1);
        this.maxCombo = maxCombo;
        // The tie breaker is the number of PerfectPlus hits. It goes back into the counter that
        // TieBreakerScore reads, unless it is more than the chart allows.
        var tieBreaker = chart.GetTieBreakerForSaveInt(scoreSaveInt);
        if (tieBreaker >= 1 && tieBreaker <= chart.MaxTieBreaker)
            allTimed.AddStat(NoteTimingAccuracy.PerfectPlus, tieBreaker, null);
    }

    /// <summary>The sections of an endless play are its pieces: one each, or several where there are more than a record has room for.</summary>
    private void CountPieces(PlayState playState)
    {
        const int most = PlayStatePerformancePerSection.MostSections;
        var pieces = playState.PiecesReached;
        // Both divisions round up: 70 pieces make 3 to a section and 24 sections, the last with a
        // single piece.
        var inSection = (pieces + most - 1) / most;
        sections.sectionsCount = (byte)((pieces + inSection - 1) / inSection);
        // The play ended in the last piece reached, so the last section, counted from 0, is where
        // it died.
        if (playState.ScoreState?.failedState != null) diedAtSection = (byte)(sections.sectionsCount - 1);

        Span<int> scores = stackalloc int[most];
        Span<FullComboState> combos = stackalloc FullComboState[most];
        var missed = 0;
        for (var section = 0; section < sections.sectionsCount; section++)
        {
            var (earned, possible, combo) = (0, 0, FullComboState.PerfectPlus);
            for (var i = section * inSection; i < Math.Min((section + 1) * inSection, pieces); i++)
            {
                if (playState.scoreStates[i] is not { noteData: { } noteData } score) continue;
                // Each call clears and refills both buffers, so the combos of this piece have to
                // be merged before the next call.
                missed += CountNotes(score, noteData, scores, combos);
                earned += score.CurrentTotals.baseScore;
                possible += noteData.maxScoreState.TotalBaseScore;
                for (var part = 0; part < Math.Min(noteData.ScoringSections.Count, most); part++)
                    if (combos[part] < combo) combo = combos[part];
            }
            sections.SetValueForSection(section, earned, possible, combo);
        }
        // Once for all pieces, because the counter in allTimed also runs over all of them; a
        // single piece's misses compared with that sum would come out too few.
        CountOtherMisses(missed);
    }

    /// <returns>How many were missed. Those that were still to come when the play failed are not among them.</returns>
    private int CountNotes(ScoreState score, PlayableNoteData noteData, Span<int> scores, Span<FullComboState> combos)
    {
        // Sections start at the best grade, and the steps below only lower it; one without
        // scorable notes or mistakes keeps it.
        scores.Clear();
        combos.Fill(FullComboState.PerfectPlus);
        CountMistakes(score, noteData, combos);
        var missed = 0;
        for (var i = 0; i < noteData.noteCount; i++)
        {
            CountNote(score, noteData, i, scores, combos);
            if (noteData.GetDerivedData(i).IsScorable && score.GetNoteState(i) is { clearType: > NoteClearType.PassedTime, DidMakeInitialHit: false })
                missed++;
        }
        return missed;
    }

    /// <summary>Every missed note counts among those that are judged by their time.</summary>
    private void CountOtherMisses(int missed)
    {
        // Timed notes that were missed are already in allTimed. With 5 missed and 3 counted there,
        // 2 are added; where it holds as many or more, nothing changes.
        var notCounted = missed - allTimed.GetStat(NoteTimingAccuracy.Failed);
        if (notCounted > 0) allTimed.AddStat(NoteTimingAccuracy.Failed, notCounted, null);
    }

    private void CountMistakes(ScoreState score, PlayableNoteData noteData, Span<FullComboState> combos)
    {
        var start = MultiplierScoreLookup.TrackStartDefault.BucketIndex;
        var overbeats = 0;
        foreach (var change in score.MultiplierChanges)
        {
            if (change.wasOverbeat) overbeats++;
            // What was brought along from the piece before.
            if (change is { occuredOnNote: < 0, wasOverbeat: false }) continue;
            var section = noteData.GetDerivedData(change.occuredOnNote).scoreSectionIndex;
            // The section index is checked against the buffer as unsigned, which leaves out
            // negative ones as well as those past the 31st.
            if (change.BucketIndex != start && (uint)section < (uint)combos.Length)
                combos[section] = FullComboState.None;
        }
        // Stored one higher, as 0 means unknown, and carried on over the pieces of an endless
        // play: 2 overbeats give 3, one more in the next piece gives 4, which reads as 3. It stops
        // at 255 rather than wrapping round.
        overbeatCount = (byte)Math.Min(Math.Max((int)overbeatCount, 1) + overbeats, MostOverbeats);
    }

    private void CountNote(
        ScoreState score, PlayableNoteData noteData, int noteIndex, Span<int> scores, Span<FullComboState> combos)
    {
        var derived = noteData.GetDerivedData(noteIndex);
        if (!derived.IsScorable) return;
        var state = score.GetNoteState(noteIndex);
        var hit = score.GetBaseScoreResultForNoteHit(noteIndex);
        var sustained = score.GetBaseScoreResultForNoteSustain(noteIndex, score.currentTick);
        if ((uint)derived.scoreSectionIndex < (uint)scores.Length)
        {
            scores[derived.scoreSectionIndex] += hit + sustained;
            LowerCombo(ref combos[derived.scoreSectionIndex], score, noteIndex, derived, state, hit + sustained);
        }
        // Notes still to come have already touched their section above, where earning nothing
        // takes its combo, but they stay out of the statistics by kind.
        if (state.clearType <= NoteClearType.PassedTime) return;

        var note = noteData.GetNote(noteIndex);
        // Spinners, scratches and normal notes are judged only by the share of their points, so
        // they never reach allTimed here.
        if (note.IsSpinner) spin.AddProportionalScore(hit + sustained, derived.TotalBaseScore);
        else if (note.IsScratchSection) scratch.AddProportionalScore(hit + sustained, derived.TotalBaseScore);
        else if (note.IsNormalNote) match.AddProportionalScore(hit + sustained, derived.TotalBaseScore);
        else
        {
            if (note.IsDrumHit) beat.AddScore(state.timingAccuracy, hit, derived.MaxHitScore, state.tickOffset);
            else if (note.IsColoredNoteToHit || note.IsFreestyleSection)
                tap.AddScore(state.timingAccuracy, hit, derived.MaxHitScore, state.tickOffset);
            else if (derived.IsTimedRelease)
                release.AddScore(state.timingAccuracy, hit, derived.MaxHitScore, state.tickOffset);
            // These come on top of the kind chosen above: a timed tap with sustain points counts
            // in tap, allTimed and hold.
            if (derived.IsTimed) allTimed.AddScore(state.timingAccuracy, hit, derived.MaxHitScore, state.tickOffset);
            if (derived.MaxSustainPoints >= 1) hold.AddProportionalScore(sustained, derived.MaxSustainPoints);
        }
    }

    private static void LowerCombo(
        ref FullComboState combo, ScoreState score, int noteIndex, in PlayableNoteData.DerivedNoteData derived,
        in NoteState state, int earned)
    {
        if (derived.IsTimed && state.DidMakeInitialHit)
        {
            // The cast needs both enums to number their grades alike.
            var grade = (FullComboState)state.timingAccuracy.GetAbsoluteRange();
            if (grade < combo) combo = grade;
        }
        // A dropped sustain brings Great or better down to Good and leaves lower grades as they
        // are.
        if (derived.MaxSustainPoints > 0 && combo >= FullComboState.Great &&
            score.GetSustainState(noteIndex).HasDroppedAnyScore)
            combo = FullComboState.Good;
        // Last, so that a note that earned nothing takes the combo whatever was decided before.
        if (earned == 0) combo = FullComboState.None;
    }
}
