namespace Zelk.Gameplay;

/// <summary>
/// A tutorial waits for its player: the music slows down behind a note that was not hit, and stops until it is.
/// </summary>
public sealed partial class PlayState
{
    private static readonly TrackTick LooksAround = TrackTick.FromMilliseconds(250);
    private static readonly TrackTick SlowsDownFor = TrackTick.FromMilliseconds(65);
    private static readonly TrackTick StopsAfterDrop = TrackTick.FromMilliseconds(80);

    /// <summary>While a note can still be hit.</summary>
    private static readonly TrackTick StopsBeforeMiss = TrackTick.FromMilliseconds(5);

    private float keepTutorialActiveUntilTime;

    /// <summary>The song is one that teaches, and it is played.</summary>
    public bool IsTeaching =>
        playStateStatus == PlayStateStatus.Playing && !IsPreview && TrackData?.TrackType == TrackType.Tutorial;

    /// <summary>Answers how far the song may go on, and sets how fast.</summary>
    public TrackTick UpdateTutorialNotes(TrackTick newCurrentTick)
    {
        if (WaitsForHands())
        {
            pitchScale = 0f;
            return previousTrackTick.Min(newCurrentTick);
        }
        if (!IsTeaching || !Track.IsPlaying || NoteData is not { } noteData)
        {
            pitchScale = 1f;
            return newCurrentTick;
        }

        var seconds = (PlaybackHandle?.Pitch ?? 1.0) * Clock.UnscaledDelta * 0.5;
        var wait = new Wait(newCurrentTick, newCurrentTick + seconds.ToTrackTick());
        var around = new TrackTickRange(wait.lookAhead - LooksAround, wait.lookAhead + LooksAround);
        foreach (var i in noteData.GetNoteRangeForTickRangeInclusive(around)) WaitForNote(ref wait, noteData, i);
        ExplainMatches(noteData, newCurrentTick);
        EaseMusic(wait.speed);
        return wait.limit < newCurrentTick ? wait.limit.Max(previousTrackTick) : newCurrentTick;
    }

    private void WaitForNote(ref Wait wait, PlayableNoteData noteData, int noteIndex)
    {
        var score = ScoreState!;
        if (score.GetNoteState(noteIndex).IsDoneWith) return;
        if (noteData.SustainedNotes.GetSectionContainingNote(noteIndex) is { } hold)
        {
            if (!score.GetNoteState(hold.FirstNoteIndex).IsDoneWith)
            {
                WaitForHold(ref wait, score, hold.FirstNoteIndex);
                if (noteData.GetNote(noteIndex).IsScratchSection) return;
            }
            // What ends a spin is a note of its own.
            else if (noteData.GetDerivedData(noteIndex).sustainIndex >= 0) return;
        }
        if (!noteData.GetDerivedData(noteIndex).IsScorable ||
            TrackGameplayLogic.HasPassedInitialState(score, noteIndex))
            return;

        var tick = noteData.GetNote(noteIndex).tick;
        if (wait.lookAhead > tick) score.GetOrCreateTutorialNoteState(noteIndex).pushBackToTick = wait.now;
        var stop = tick + GameplayVariables.Instance.MaxAccuracyTickRange - StopsBeforeMiss;
        if (wait.SlowDown(stop - SlowsDownFor, stop) < 0.1f) ShowPrompt(noteIndex, wait.now);
    }

    private void WaitForHold(ref Wait wait, ScoreState score, int firstNote)
    {
        ref var sustain = ref score.GetSustainState(firstNote);
        var isMissed = sustain.IsDropped && (TrackData!.HasTutorialTrackData || !wheelState.inputState.wheelTap.isHeldDown);
        if (isMissed && wait.SlowDown(sustain.droppedAtTrackTick, sustain.droppedAtTrackTick + StopsAfterDrop) < 0.5f) ShowPrompt(firstNote, wait.now);
    }

    private void ShowPrompt(int noteIndex, TrackTick now)
    {
        ScoreState!.GetOrCreateTutorialNoteState(noteIndex).displayTutorialAtTick = now;
        Container.Alive()?.ShowTutorialPrompt(noteIndex);
    }

    /// <summary>Slows at once, stays slow for a moment, and gets back to speed within half a second.</summary>
    private void EaseMusic(float speed)
    {
        const float StaysSlowFor = 0.25f, SpeedLeftAfterFrame = 0.8f, RecoveryPerSecond = 2f, Stopped = 0.0001f;
        if (speed < 0.5f) keepTutorialActiveUntilTime = wheelState.time + StaysSlowFor;
        var sinceSlow = wheelState.time - keepTutorialActiveUntilTime;
        if (sinceSlow >= 0f && keepTutorialActiveUntilTime > 0f)
            speed = Math.Min(speed, (sinceSlow * RecoveryPerSecond).Clamp01());
        if (sinceSlow < 0f || IsExplainingMatches)
        {
            speed = Math.Min(speed, pitchScale) * MathF.Pow(SpeedLeftAfterFrame, Clock.UnscaledDelta * 60f);
            if (speed < Stopped) speed = 0f;
        }
        pitchScale = speed > pitchScale
            ? MathUtils.MoveTowards(pitchScale, speed, RecoveryPerSecond * Clock.UnscaledDelta)
            : speed;
    }

    /// <summary>How far the song may go, and how fast.</summary>
    private struct Wait(TrackTick now, TrackTick lookAhead)
    {
        public readonly TrackTick now = now;
        public readonly TrackTick lookAhead = lookAhead;
        public TrackTick limit = now;
        public float speed = 1f;

        /// <summary>The song comes to a stop between the two. Answers the speed that this leaves.</summary>
        public float SlowDown(TrackTick start, TrackTick end)
        {
            var left = 1f - lookAhead.LinearMap(start, end);
            limit = limit.Min(end);
            speed = Math.Min(speed, left);
            return left;
        }
    }
}
