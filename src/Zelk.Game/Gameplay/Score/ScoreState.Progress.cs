/*
 * Moves notes from open to finished and folds the finished ones into cachedTotals.
 * UpdateNoteStates first tries the open notes that were passed over, then those within reach of
 * currentTick, and last sums up the notes that have no open one before them. A note before
 * nextNoteNotDoneWith counts as finished unless previousNotesStillNotDoneWith lists it, and that
 * list must stay in rising order because DoneWithAllNotesBefore reads its first entry. The
 * remaining public methods set this state up for a play that begins elsewhere or carries on.
 */
namespace Zelk.Gameplay;

/// <summary>Which notes are still to be judged.</summary>
public sealed partial class ScoreState
{
    /// <summary>Judges every note that is open or due.</summary>
    public void UpdateNoteStates(PlayState playState)
    {
        if (noteData == null) return;
        if (playState.PreviewState == PreviewState.Calibration)
        {
            TrackGameplayLogic.HitNearestNote(playState);
            return;
        }
        // After going back, the sums hold notes that are open again. They cannot be taken out one
        // by one, so counting restarts at note 0.
        if (DoneWithAllNotesBefore < cachedTotals.atNote) cachedTotals = default;

        // The index moves on only past a note that stays open, since RemoveAt brings the next one
        // to the same place.
        for (var i = 0; i < previousNotesStillNotDoneWith.Count;)
        {
            var open = previousNotesStillNotDoneWith[i];
            if (!TrackGameplayLogic.UpdateNoteState(playState, open))
            {
                i++;
                continue;
            }
            FinishedNote(playState, open);
            previousNotesStillNotDoneWith.RemoveAt(i);
        }
        JudgeDueNotes(playState);
        CacheFinishedNotes();
    }

    /// <summary>Starts over at a note, as if all before it were over.</summary>
    public void SetNotesClearedBeforeIndex(int noteIndex)
    {
        previousNotesStillNotDoneWith.Clear();
        tutorialNoteStates.RemoveBeforeIndex(noteIndex);
        nextNoteNotDoneWith = noteIndex;
        // With atNote at the new start, UpdateNoteStates does not take the sums for outdated, and
        // the skipped notes add nothing.
        cachedTotals = new CachedTotals { atNote = noteIndex };
    }

    public void SetNotesCleared(TrackTick tick) =>
        SetNotesClearedBeforeIndex(Math.Max(noteData?.GetLastNoteIndexBeforeTick(tick) ?? 0, 0));

    /// <summary>Takes combo, score and multiplier over from the section of the track before this one.</summary>
    public void ContinueFromPreviousState(ScoreState previous, TrackTick startTick)
    {
        var totals = previous.CurrentTotals;
        var lookup = previous.GetScoreLookup(totals);
        lookup.occuredAtTick = startTick;
        lookup.occuredOnNote = -1;
        lookup.wasOverbeat = false;
        // This entry is extrapolated with the base score of this section's own totals, so the
        // earlier section's count must not stay in it.
        lookup.baseScore = 0;
        MultiplierChanges.Clear();
        MultiplierChanges.Add(lookup);
        cachedTotals.comboState = totals.comboState;
        cachedTotals.initialCombo = totals.Combo;
        cachedTotals.maxCombo = totals.maxCombo;
    }

    private static void FinishedNote(PlayState playState, int noteIndex)
    {
        NotesStatsStore.Instance?.FinishedNote(playState, noteIndex);
        AchievementSystem.Instance?.ProcessNoteComplete(playState, noteIndex);
    }

    private void JudgeDueNotes(PlayState playState)
    {
        var lookAhead = currentTick + GameplayVariables.Instance.MaxLeniencyOfAnyNoteType;
        // Notes can finish out of order. If 5 is next and 7 finishes first, 5 and 6 join the open
        // list and 8 becomes next.
        for (var i = nextNoteNotDoneWith; i < noteData!.noteCount && noteData.GetNote(i).tick <= lookAhead; i++)
        {
            if (!TrackGameplayLogic.UpdateNoteState(playState, i)) continue;
            FinishedNote(playState, i);
            for (; nextNoteNotDoneWith < i; nextNoteNotDoneWith++)
                previousNotesStillNotDoneWith.Add(nextNoteNotDoneWith);
            nextNoteNotDoneWith = i + 1;
        }
    }

    /// <summary>Only notes that are finished in order can be summed up for good.</summary>
    private void CacheFinishedNotes()
    {
        var stopAtNote = DoneWithAllNotesBefore;
        if (cachedTotals.atNote >= stopAtNote) return;
        var scoreUntilTick = TrackTick.Zero;
        // A long hold may end after later notes, so the latest end is needed. GetCachedTotals
        // breaks off at notes too far past this tick, yet marks them all as counted.
        for (var i = cachedTotals.atNote; i < stopAtNote; i++)
            scoreUntilTick = scoreUntilTick.Max(noteData!.GetTickOrSustainEnd(i));
        cachedTotals = GetCachedTotals(cachedTotals, stopAtNote, scoreUntilTick);
    }
}
