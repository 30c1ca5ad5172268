/*
 * Judges a beat that is held down, from the grab to its release. The sustain belongs to the beat's
 * first note, while the end is judged in the state of its last note. UpdateBeatHold first takes or
 * resumes the hold, then compares the tick up to which it was held with the earliest allowed
 * release: before that KeepHoldingBeat decides, after it the end is judged and the sustain
 * finished.
 */
namespace Zelk.Gameplay;

public static partial class TrackGameplayLogic
{
    private static readonly TrackTick NearEnd = TrackTick.OneSecond;

    private static void UpdateBeatHold(
        PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state)
    {
        if (noteData.GetDrumForNoteIndex(noteIndex) is not { } beat) return;
        var score = playState.ScoreState!;
        var tick = playState.CurrentTrackTick;
        var endTick = beat.TickRange.max;
        ref var sustain = ref score.GetSustainState(beat.FirstNoteIndex);
        var isHeld = playState.thisFrame.AlwaysPassTimedNotes
            ? tick < endTick
            : playState.wheelState.inputState.drumTap.isHeldDown;

        // Runs for the first grab and again after a drop, because a dropped sustain no longer
        // counts as sustained.
        if (isHeld && !sustain.IsDoneWith && !sustain.IsSustained)
        {
            playState.RegrabBeat();
            score.lastBeatNoteHit = noteIndex;
            if (CanHoldSustain(score, noteIndex))
            {
                sustain.HoldSustain(tick);
                Wheel.OnBeatStarted(playState);
            }
        }

        var window = new TrackTick(GameplayVariables.Instance.MaxAccuracyTickRange);
        var isReleaseJudged = beat.endType == DrumNote.EndType.Release;
        var mayLetGoAt = endTick - (isReleaseJudged ? window : GameplayVariables.Instance.EndLetGoLeniencyTicks);
        // The release may lie before this frame's tick, so its own tick is used: with an end at
        // 1000 and a window of 40, a release at 955 seen at 970 is still too early, as 955 is
        // below 960.
        var heldUntil = isHeld || !sustain.IsSustained || playState.thisFrame.AlwaysPassTimedNotes
            ? tick
            : GetReleaseTick(playState, ref playState.wheelState.inputState.drumTap).Min(tick);
        if (heldUntil < mayLetGoAt)
        {
            KeepHoldingBeat(playState, beat, noteIndex, ref sustain, isHeld, heldUntil);
            return;
        }

        ref var end = ref score.GetNoteState(beat.LastNoteIndex);
        // An end without a judged release is cleared as soon as the leniency begins, even while
        // the beat is still held.
        if (isReleaseJudged) JudgeBeatRelease(playState, beat, ref end, ref sustain, isHeld);
        else if (sustain.IsSustained && !sustain.IsDoneWith)
        {
            sustain.doneWithAtTick = tick;
            end.SetClearType(NoteClearType.Cleared, tick);
            end.timingAccuracy = NoteTimingAccuracy.Valid;
        }

        if (!isHeld)
        {
            state.SetClearType(NoteClearType.Cleared, tick);
            FinishSustain(ref sustain, tick);
        }
        else if (tick > endTick + window)
        {
            state.SetClearType(NoteClearType.ClearedLate, tick);
            FinishSustain(ref sustain, tick);
            end.SetClearType(NoteClearType.ClearedLate, tick);
            if (!isReleaseJudged || end.timingAccuracy != NoteTimingAccuracy.Pending) return;
            end.timingAccuracy = NoteTimingAccuracy.Failed;
            if (tick - endTick < NearEnd) ShowBeatLost(playState, beat);
        }
    }

    private static void KeepHoldingBeat(
        PlayState playState, DrumNote beat, int noteIndex, ref SustainNoteState sustain, bool isHeld,
        TrackTick heldUntil)
    {
        const int EndIsInSightSeconds = 5;
        if (!sustain.IsSustained) return;
        var tick = playState.CurrentTrackTick;
        if (isHeld)
        {
            if (playState.SetupParameters.isXR && HasEarnedPulse(playState, noteIndex, out _))
                playState.TriggerVibration(NoteType.DrumStart, 0.75f);
            return;
        }
        // Must come before DropSustain, after which HasDroppedAnyScore is true. The effect thus
        // shows only for the first drop, and only with less than 5 s to go.
        if (!sustain.HasDroppedAnyScore && beat.TickRange.max - tick < TrackTick.OneSecond * EndIsInSightSeconds)
            ShowBeatLost(playState, beat);
        sustain.DropSustain(heldUntil);
    }

    private static void JudgeBeatRelease(
        PlayState playState, DrumNote beat, ref NoteState end, ref SustainNoteState sustain, bool isHeld)
    {
        var tick = playState.CurrentTrackTick;
        if (CheckAndUseInputForNote(playState, beat.LastNoteIndex) is { } release)
        {
            (end.timingAccuracy, end.tickOffset) = (release.accuracy, release.tickOffset);
            end.SetClearType(NoteClearType.Cleared, tick);
            // The end is already judged here; a second or more away from its tick, only the
            // particle and the feedback are left out.
            if ((tick - beat.TickRange.max).Abs() >= NearEnd) return;
            GetEffects(playState)?.PlayBeatReleasedParticle();
            playState.PlayTimingFeedback(beat.LastNoteIndex, release.accuracy);
        }
        else if (!isHeld && !sustain.IsSustained)
        {
            end.SetClearType(NoteClearType.Failed, tick);
            end.timingAccuracy = NoteTimingAccuracy.Failed;
            ShowBeatLost(playState, beat);
        }
    }

    private static void FinishSustain(ref SustainNoteState sustain, TrackTick tick)
    {
        // Keeps an earlier finish: a beat done at 900 but let go at 980 stays done at 900.
        if (!sustain.IsDoneWith) sustain.doneWithAtTick = tick.Max(new TrackTick(1));
    }

    private static void ShowBeatLost(PlayState playState, DrumNote beat) =>
        GetEffects(playState)?.PlayFailedParticleForNote(playState, beat.LastNoteIndex);
}
