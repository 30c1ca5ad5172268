/*
 * Carries a play through one frame: PreUpdate clears the frame's state, UpdatePlaybackTime moves
 * the clock and the section, UpdateGameplay judges, and UpdateVisuals shows the result. The steps
 * share _thisFrame and the list of notes with errors, which hold for one frame only.
 * UpdateGameplay depends on the time and the alwaysPassNotes flag set before it. Scores are
 * compared with _prevFrame to find the points gained.
 */
namespace Zelk.Gameplay;

/// <summary>The steps of a frame, in the order in which <see cref="Track"/> takes them.</summary>
public sealed partial class PlayState
{
    /// <summary>
    /// In seconds, forward or backward.
    /// </summary>
    private const float JumpOfClock = 0.3f;

    public void PreUpdate()
    {
        EnsureBuffersAreSizedCorrectly();
        Container.Alive()?.CreateVisuals();
        // Copied before the new state replaces it. The new one starts with the present score, so
        // that a frame without judging does not make the next one count the whole score as newly
        // won.
        _prevFrame = thisFrame;
        _activeStates = default;
        _thisFrame = new FrameTempStates { totalScore = TotalScore };
        _madeErrorOnNotesThisFrame.Clear();
    }

    /// <summary>Moves the play to the song clock, or to a given time.</summary>
    public void UpdatePlaybackTime(TrackTick? desiredNewTick)
    {
        CurrentTrackTick = desiredNewTick ?? this.GetMusicTime().ToTrackTick();
        this.UpdatePracticeModeLogic();
        // A step from 10.0 s to 10.5 s counts as a jump. Feedback then stays off for this frame
        // and the next.
        if (MathF.Abs(currentTrackTime - previousTrackTime) > JumpOfClock) DisableVisualFeedbackForFrames(2);

        var plays = PreviewState is PreviewState.Preview or PreviewState.Accessibility or PreviewState.CustomisePreview;
        if (plays && !AllowUserControl) wheelState.MakeCpuControlledThisFrame();
        if (TrackData != null)
        {
            // The section comes first, so that the modifiers already find the one that belongs to
            // the new time.
            EnterSectionOfTick();
            modifiers?.Update(this);
        }
        // Read after the wheel may have been given to the computer above, and set anew each frame
        // because PreUpdate clears it.
        if (wheelState.IsCpuControlled) _thisFrame.alwaysPassNotes = true;
        if (KeepConstantSplinePosition && TrackData?.Spline?.Simulator is ConstantSplineSimulator path)
            StandInRoom(path);
        Container.Alive()?.UpdateTransforms();
    }

    /// <summary>Jumps to a time, in seconds, with the music.</summary>
    public void SetMusicPlaybackTime(double startTime)
    {
        // The setter keeps the time before the jump as the previous one, so the next statement
        // overwrites that and nothing seems to have moved. UpdatePlaybackTime then cannot notice
        // the jump, which is why feedback is switched off here.
        CurrentTrackTick = startTime.ToTrackTick();
        (previousTrackTick, previousTrackTime) = (CurrentTrackTick, currentTrackTime);
        DisableVisualFeedbackForFrames(2);
        StopCounting();
        PlaybackHandle.SetMusicPlaybackTime(startTime);
    }

    /// <summary>Turns the wheel, judges the notes and draws the consequences.</summary>
    public void UpdateGameplay()
    {
        if (TrackData == null) return;
        Wheel.UpdateWheel(this);
        // The wheel has turned by now even if nothing is judged. A preview is judged whatever the
        // state of the session.
        var isJudging = (Track.IsPlaying && playStateStatus == PlayStateStatus.Playing) || IsPreview;
        if (!isJudging || wheelState.deltaTime <= 0f)
        {
            // Without judging, the editor sets the notes' states from the clock alone.
            if (Track.IsEditing) ScoreState?.SetNotesCleared(CurrentTrackTick);
            return;
        }

        var hasBeats = this.HasBeatsForActiveSection();
        var allowsFailure = Track.IsPlaying && GetAllowFailureForPlayState() && !DiedInOnlineMode;
        // Read before the notes are judged, to tell at the end whether the multiplier rose.
        var previousMultiplier = DebugOptions.AllowMultiplierSounds ? Multiplier : 0;
        if (!wheelState.inputState.drumTap.isHeldDown && !IsLastBeatSustained())
            Wheel.SetBeatState(this, hasBeats ? Wheel.BeatAnimationState.Idle : Wheel.BeatAnimationState.None);

        // Judging precedes everything below, which reads this frame's totals and error flags.
        ScoreState!.UpdateNoteStates(this);
        CountForStatistics();
        if (thisFrame.madeError)
        {
            HandleError(allowsFailure);
            // Once the play has ended, nothing more of this frame is worked out, neither beat
            // animation nor multiplier sound. A stray press is looked for only in a frame without
            // a mistake and without a beat grabbed again.
            if (Health < 1 && EndOfHealth()) return;
        }
        else if (!thisFrame.regrabbedBeat && hasBeats) CheckForOverbeat();

        if (hasBeats)
        {
            // A sustained beat goes before a drum that is merely held, and both replace the idle
            // state set above.
            if (IsLastBeatSustained()) Wheel.SetBeatState(this, Wheel.BeatAnimationState.ActiveBeat);
            else if (wheelState.inputState.drumTap.isHeldDown) Wheel.SetBeatState(this, Wheel.BeatAnimationState.Held);
        }
        if (DebugOptions.AllowMultiplierSounds && Multiplier > previousMultiplier) PlayMultiplierSound();
    }

    public void UpdateVisuals()
    {
        UpdateLowHealthTimer();
        UpdateTutorialNoteVisuals();
        if (WheelVisuals is { } visuals)
        {
            visuals.UseUnscaledTime = UseUnscaledDeltaTime;
            // Spin targets are brought up to date before the wheel's visuals are drawn.
            visuals.UpdateSpinTargets(this);
        }
        Wheel.UpdateWheelVisuals(this);
        TouchWheelInput.UpdateVisuals(this);
        RGBSystem.GenerateNewKeyboardRT();
        UpdateSounds();
    }

    /// <summary>Forward section by section, each taking the score over from the one before; backward at once.</summary>
    private void EnterSectionOfTick()
    {
        // From section 2 to 4 the loop passes through 3, so that the score is handed on without a
        // gap. The old state is fetched before the index moves, and the buffers are made to fit
        // before the new one is used. Going back only sets the index and takes no score over.
        var target = TrackData!.GetTrackDataSectionIndexForTick(CurrentTrackTick);
        while (currentTrackDataSection < target)
        {
            EnsureBuffersAreSizedCorrectly();
            var previous = ScoreState!;
            currentTrackDataSection++;
            EnsureBuffersAreSizedCorrectly();
            ScoreState!.ContinueFromPreviousState(previous, CurrentTrackDataSection.StartTick);
            KeepWhatWasReached();
        }
        if (currentTrackDataSection == target) return;
        currentTrackDataSection = target;
        EnsureBuffersAreSizedCorrectly();
    }

    private bool IsLastBeatSustained() =>
        ScoreState is { } score && score.IsNoteSustainedAtTick(score.lastBeatNoteHit, CurrentTrackTick);

    /// <summary>
    /// A press of the drum that no note wanted, where beats are, counts as a mistake but costs no health.
    /// </summary>
    private void CheckForOverbeat()
    {
        // Asking also uses up the tap, so one already taken by a note does not arrive here, and
        // this one cannot be counted again.
        if (wheelState.inputState.drumTap.CheckAndUseTapFromThisFrame() == null) return;
        Wheel.OnUnnecessaryBeat(this);
        Wheel.SetBeatState(this, Wheel.BeatAnimationState.Held);
        // The wheel has shown the press by now, but it is not held against a play that passes by
        // itself or has no points yet.
        if (thisFrame.alwaysPassNotes || TotalBaseScore <= 0) return;

        var beats = NoteData!.GetTickRangeOfType(NoteType.IsDrum);
        if (beats.Length <= 0) return;
        // Stray presses count from the first beat to the last, or to an eighth of a second before
        // the end if that is later: with an end at 60 s, until 59.875 s.
        beats.max = beats.max.Max(TrackData!.GameplayEndTick - TrackTick.OneSecond / 8);
        if (beats.ContainsInclusive(CurrentTrackTick)) ScoreState!.AddOverbeat();
    }

    private void CountForStatistics()
    {
        var totals = ScoreState!.CurrentTotals;
        _thisFrame.totalScore = ScoreState.GetScoreLookup(totals).resultingScore;
        if (ShouldCountToStats && PlayerStatsStore.Instance is { } stats)
        {
            // A score that fell, as after a jump back, adds nothing.
            stats.OnGotNewPoints(Math.Max(0, thisFrame.totalScore - _prevFrame.totalScore));
            stats.LargestCombo.SetMaxValue(totals.Combo);
        }

        // Turns in both directions add up. From 0.9, a move of 72 degrees gives 1.1: one
        // revolution is counted and 0.1 stays for later.
        wheelState.angleChangeAccumulator += MathF.Abs(wheelState.AngleChange) / 360f;
        var revolutions = (int)wheelState.angleChangeAccumulator;
        if (revolutions < 1) return;
        wheelState.totalWheelRevolutions++;
        wheelState.angleChangeAccumulator -= revolutions;
        // A preview keeps its own wheel count but adds nothing to the player's records.
        if (IsPreview) return;
        (PlayerStatsStore.Instance?.WheelRotations).AddValue(revolutions);
        StatsHelper.Increment(ZelkApiStats.wheel_rotations);
    }

    private void PlayMultiplierSound()
    {
        // The multiplier itself is the index, clamped, so values beyond the list use its last
        // sound.
        var sounds = SoundEffectAssets.Instance.Alive()?.multiplierIncreaseSounds;
        SoundEffectPlayer.Instance?.PlayOneShot(sounds.GetClampedElementOrDefault(Multiplier), 1f);
    }
}
