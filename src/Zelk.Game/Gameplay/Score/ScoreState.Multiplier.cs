namespace Zelk.Gameplay;

public sealed partial class ScoreState
{
    /// <summary>Mistakes so close together cost one step only.</summary>
    private static readonly TrackTick OneMistake = TrackTick.OneDecisecond;

    public void AddFailure(int noteIndex) => ClearMultiplier(noteIndex, false);

    /// <summary>The drum was hit where no beat was.</summary>
    public void AddOverbeat()
    {
        if (noteData != null) ClearMultiplier(noteData.GetLastNoteIndexBeforeTick(currentTick), true);
    }

    /// <summary>A mistake: the multiplier falls by a step and the combo breaks.</summary>
    public void ClearMultiplier(int noteIndex, bool wasFromOverbeat)
    {
        var totals = CurrentTotals;
        if (MultiplierChanges.Count < 2 || currentTick >= MultiplierChanges[^1].occuredAtTick + OneMistake)
        {
            var dropped = GlobalReferences.HasInstance
                ? GlobalReferences.Instance.GetDroppedLookup(GetScoreLookup(totals))
                : GetScoreLookup(totals);
            dropped.occuredAtTick = currentTick;
            dropped.occuredOnNote = noteIndex;
            dropped.wasOverbeat = wasFromOverbeat;
            MultiplierChanges.Add(dropped);
        }
        cachedTotals.DropCombo(totals.totalNotesHit);
    }

    public void ClearScore()
    {
        cachedTotals = default;
        MultiplierChanges.Clear();
    }
}
