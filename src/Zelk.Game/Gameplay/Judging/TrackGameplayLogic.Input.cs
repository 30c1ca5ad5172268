namespace Zelk.Gameplay;

public static partial class TrackGameplayLogic
{
    /// <summary>How well a tap or a release came for a note.</summary>
    public readonly record struct SuccessfulTap(NoteTimingAccuracy accuracy, int tickOffset)
    {
        public bool Valid => accuracy is not (NoteTimingAccuracy.Failed or NoteTimingAccuracy.Pending);
    }

    public static bool IsValid(this SuccessfulTap? tap) => tap is { Valid: true };

    /// <summary>
    /// Grades what was done for the note in this frame, if anything, and uses it up: one tap hits one note.
    /// </summary>
    /// <param name="dryRun">Only asks.</param>
    public static SuccessfulTap? CheckAndUseInputForNote(PlayState playState, int noteIndex, bool dryRun = false)
    {
        var noteData = playState.NoteData!;
        ref var derived = ref noteData.GetDerivedData(noteIndex);
        var note = noteData.GetNote(noteIndex);
        var offset = (int)(long)(playState.CurrentTrackTick - note.tick);
        if (!derived.IsTimed) return JudgeUntimed(playState, note, offset);
        if (playState.thisFrame.AlwaysPassTimedNotes)
            return offset < 0 ? null : new SuccessfulTap(NoteTimingAccuracy.PerfectPlus, 0);

        ref var taps = ref playState.wheelState.GetTapStateForNoteType(note.NoteType);
        return derived.IsTimedRelease
            ? JudgeRelease(playState, ref taps, derived.sustainIndex, note.tick)
            : JudgeTap(playState, ref taps, noteIndex, offset, dryRun);
    }

    /// <summary>Whether a tap of this frame came in time, though the frame itself may be too late.</summary>
    private static bool WasTappedInTime(PlayState playState, int noteIndex)
    {
        var noteData = playState.NoteData!;
        if (!noteData.GetDerivedData(noteIndex).IsTimedHit) return false;
        ref var taps = ref playState.wheelState.GetTapStateForNoteType(noteData.GetNote(noteIndex).NoteType);
        return taps.tappedThisFrameWithOffset is { ticksSincePress: > 0 } &&
            CheckAndUseInputForNote(playState, noteIndex, dryRun: true).IsValid();
    }

    private static SuccessfulTap JudgeUntimed(PlayState playState, Note note, int offset)
    {
        if (playState.thisFrame.alwaysPassNotes && offset >= 0) return new(NoteTimingAccuracy.Valid, 0);
        var isHit = note.IsNormalNote && Math.Abs(offset) <= GameplayVariables.Instance.matchNoteAccuracyRange;
        return new(isHit ? NoteTimingAccuracy.Valid : NoteTimingAccuracy.Failed, offset);
    }

    /// <summary>Who let go before the time for it is taken to let go when that begins.</summary>
    private static SuccessfulTap? JudgeRelease(
        PlayState playState, ref Wheel.BeatTapState taps, int sustainIndex, TrackTick end)
    {
        if (taps.isHeldDown || !playState.ScoreState!.sustainStates.GetElementRef(sustainIndex).IsSustained)
            return null;
        var earliest = (end - GameplayVariables.Instance.MaxAccuracyTickRange).Min(playState.CurrentTrackTick);
        var offset = (int)(long)(GetReleaseTick(playState, ref taps).Max(earliest) - end);
        return new(GameplayVariables.Instance.GetAccuracyForTickOffset(offset, isRelease: true), offset);
    }

    private static SuccessfulTap? JudgeTap(
        PlayState playState, ref Wheel.BeatTapState taps, int noteIndex, int offset, bool dryRun)
    {
        if (!taps.HasUnusedTap || taps.tappedThisFrameWithOffset is not { } tap) return null;
        offset += GetLatency(playState, tap);
        var tuning = GameplayVariables.Instance;
        var accuracy = tuning.GetAccuracyForTickOffset(offset, isRelease: false);
        if (tap.isSameInputForWheelMove && BelongsToStartOfSpin(playState, noteIndex, offset))
        {
            if (!dryRun) taps.UseForNote(noteIndex);
            return null;
        }
        var isUsed = accuracy.IsValidTimeRange() || CanStillGrab(playState.NoteData!, noteIndex, offset);
        if (isUsed && !dryRun) taps.UseForNote(noteIndex);
        return new(accuracy, offset);
    }

    /// <summary>The finger that flicks the wheel into a spin does not also hit the note that ends the spin.</summary>
    private static bool BelongsToStartOfSpin(PlayState playState, int noteIndex, int offset)
    {
        var noteData = playState.NoteData!;
        var note = noteData.GetNote(noteIndex);
        if (!note.IsColoredNoteToHit && !note.IsFreestyleSection) return false;
        if (noteData.SpinnerSections.GetSectionForNote(noteIndex) is not { EndingType: SpinnerEnding.TimedNote } spin ||
            spin.LastNoteIndex != noteIndex) return false;

        ref var sustain = ref playState.ScoreState.GetSustainState(spin.FirstNoteIndex);
        var startsNow = playState.thisFrame.hasUsedSpin && sustain.enteredAtTick == playState.CurrentTrackTick;
        return (!sustain.HasEntered || startsNow) &&
            note.tick + offset < spin.TickRange.min + GameplayVariables.Instance.spins.afterLeniencyTicks;
    }

    private static bool CanStillGrab(PlayableNoteData noteData, int noteIndex, int offset)
    {
        if (noteData.SustainedNotes.GetSectionForExactNote(noteIndex) is not { } hold) return false;
        return offset < (hold.TickRange.Length - GameplayVariables.Instance.EndLetGoLeniencyTicks).Max(TrackTick.Zero);
    }

    /// <summary>When the input was let go, on top of the delay that was measured for its device.</summary>
    private static TrackTick GetReleaseTick(PlayState playState, ref Wheel.BeatTapState taps) =>
        taps.releasedAtTick + GetTicksOfMusic(playState, taps.usedTapWithOffset?.offset ?? 0);

    /// <summary>From the frame to the moment for which a tap counts.</summary>
    private static int GetLatency(PlayState playState, WheelInputState.TapInstance tap) =>
        GetTicksOfMusic(playState, tap.offset - tap.ticksSincePress);

    /// <summary>How far the music, as fast as it plays, gets in so many ticks of real time.</summary>
    public static int GetTicksOfMusic(PlayState playState, int ticks) =>
        (int)((playState.PlaybackHandle?.Pitch ?? 1.0) * ticks);
}
