namespace Zelk.Gameplay;

/// <summary>An endless play is made of pieces. Its results speak of all that were reached, and of nothing that was still to come.</summary>
public sealed partial class PlayState
{
    public bool IsEndless => SetupParameters.playType == PlayType.Endless;

    /// <summary>How many pieces were reached, with the one that is played.</summary>
    public int PiecesReached => currentTrackDataSection + 1;

    public int PieceCount => TrackData?.TrackDataSections.Count ?? 0;

    /// <summary>Other plays are saved when they are over. This one may last for an hour.</summary>
    private void KeepWhatWasReached()
    {
        if (IsEndless && playerIndex == 0) PlayerServiceManager.Instance?.WriteToDiskIfDirty(force: false);
    }

    /// <summary>What somebody without a mistake would have by now.</summary>
    private PlayableNoteData.DerivedTotals GetMostOfPieces()
    {
        var most = default(PlayableNoteData.DerivedTotals);
        for (var i = 0; i < PiecesReached; i++)
        {
            if (_scoreStates.GetElementOrDefault(i) is not { } piece) continue;
            var totals = piece.CurrentTotals;
            most.TotalBaseScore += totals.baseScore + totals.baseScoreLost;
            most.TotalHitableNotes += totals.totalHittableNotes;
        }
        most.MaxPossibleScore = MultiplierScoreLookup.TrackStartDefault.Extrapolate(most.TotalBaseScore).resultingScore;
        return most;
    }
}
