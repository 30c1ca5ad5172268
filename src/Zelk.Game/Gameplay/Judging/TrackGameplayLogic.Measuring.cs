namespace Zelk.Gameplay;

public static partial class TrackGameplayLogic
{
    /// <summary>A tap farther from all notes than this was not meant for one.</summary>
    private static readonly TrackTick FarthestMeasuredTap = TrackTick.FromMilliseconds(400);

    /// <summary>
    /// While a delay is measured, each tap hits the note that is nearest to it: it is the delay that makes it late, not the
    /// player. So none is missed, either.
    /// </summary>
    internal static void HitNearestNote(PlayState playState)
    {
        ref var taps = ref playState.wheelState.inputState.wheelTap;
        if (!taps.HasUnusedTap || taps.tappedThisFrameWithOffset is not { } tap) return;
        var noteData = playState.NoteData!;
        var tick = playState.CurrentTrackTick + GetLatency(playState, tap);
        var nearest = GetNearestNote(noteData, tick);
        if (nearest < 0) return;

        ref var state = ref playState.ScoreState.GetNoteState(nearest);
        var offset = (int)(long)(tick - noteData.GetNote(nearest).tick);
        if (state.IsDoneWith || Math.Abs(offset) > (int)(long)FarthestMeasuredTap) return;
        taps.UseForNote(nearest);
        state.SetClearType(NoteClearType.Cleared, playState.CurrentTrackTick);
        var accuracy = GameplayVariables.Instance.GetAccuracyForTickOffset(offset, isRelease: false);
        state.timingAccuracy = accuracy.IsValidTimeRange() ? accuracy : NoteTimingAccuracy.Okay.SetSignBit(offset < 0);
        state.tickOffset = offset;
        ShowResult(playState, noteData, nearest, ref state);
    }

    /// <returns>-1 without notes.</returns>
    private static int GetNearestNote(PlayableNoteData noteData, TrackTick tick)
    {
        var before = noteData.GetLastNoteIndexBeforeTick(tick);
        if (before + 1 >= noteData.noteCount) return before;
        if (before < 0) return 0;
        return tick - noteData.GetNote(before).tick <= noteData.GetNote(before + 1).tick - tick ? before : before + 1;
    }
}
