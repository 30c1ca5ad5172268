/*
 * Starts, seeks and ends a play for all its players together. PlayTrack builds one PlayState per
 * player from _playHandle and leaves the music held; TrackStartedPlaying sets everybody to the
 * start once more and lets it go. CompleteSong and FailSong record a result but keep the states,
 * which StopTrack later releases after failing those that are not completed. PlayState.Active
 * supplies the track and the music for all, while notes, wheel and result are handled for each
 * entry of PlayStates.
 */
namespace Zelk.Gameplay;

public sealed partial class Track
{
    private const int CountdownBeats = 5;

    /// <summary>Short of the next colour: a tutorial wants to see the wheel turned.</summary>
    private const float TutorialStartsOffBy = 14.9f;

    /// <summary>Makes the play of the loaded handle. The music stands until the play has started.</summary>
    public static void PlayTrack()
    {
        if (!_playHandle.IsLoaded()) return;
        // UpdatePlay compares this with the current frame and leaves the background chunks alone
        // until the next one.
        _madePlayOnFrame = Clock.Frame;
        var setup = _playHandle.Setup;
        EnsureNotDebugPaused();
        setup.MarkAsPlayed();
        SetDebugPaused(true);
        ReleasePlayStates();

        // Without overrides, be they null or empty, there is still one player. Other code here
        // relies on that by reading PlayStates[0].
        PlayStates = new PlayState[Math.Max(setup.PlayerOverrides.GetLengthOrZero(), 1)];
        for (var i = 0; i < PlayStates.Length; i++)
            PlayStates[i] = new PlayState(_playHandle, i) { modifiers = setup.Modifiers };
        ShareTrackPicture();
        SetupPlayStates(false);
        TrackEditorGUI.Instance.Alive()?.NewTrackPlaying();
        foreach (var playState in PlayStates) playState.SnapWheelToNextNote();
        AchievementSystem.Instance?.ProcessTrackPlayed(PlayStates);
        OnLoadedIntoTrack?.Invoke(_playHandle, PlayStates);
    }

    /// <summary>Starts the play, once: coming back from a pause calls it too.</summary>
    public static void TrackStartedPlaying()
    {
        // The first player stands for all, as the loop below starts everybody in the same call.
        if (PlayStates.Length == 0 || PlayStates[0].HasStartedPlaying) return;
        (PlayerStatsStore.Instance?.GamesStarted).AddValue(1);
        // Looked up once, before anybody starts, so that each player gets the same earlier result
        // to compare with.
        var (bestScore, medal) = GetPreviousBest();
        foreach (var playState in PlayStates) playState.Start(bestScore, medal);
        // PlayTrack has done this already with the music standing. Doing it again brings music,
        // wheels and notes back to the same start, now with the music playing.
        SetupPlayStates(true);
        OnStartedPlayingTrack?.Invoke(_playHandle, PlayStates);
        foreach (var playState in PlayStates) playState.UpdateCountdownStartTime();
        // Comes after the setup and the countdown, so the hold is lifted only when everybody is in
        // place.
        SetDebugPaused(false);
        Log.Info($"Playing {PlayStates[0].TrackDataSetup?.TrackDataSegments[0].metadata?.Title}.");
    }

    /// <summary>Puts everybody at the start, which may lie before the music.</summary>
    public static void SetupPlayStates(bool playMode)
    {
        var track = PlayState.Active?.TrackData;
        var section = (track?.TrackDataSections).GetFirstElementOrDefault();
        // One start for all players, taken from the active play. Only the colour and angle of the
        // wheel follow each player's own chart.
        var startTick = GetStartTick(track, section);
        foreach (var playState in PlayStates)
        {
            playState.ReturnToStart(startTick.ToSeconds());
            var first = (playState.TrackData?.TrackDataSections).GetFirstElementOrDefault();
            var angle = Wheel.GetAngleOfColumn(first.InitialColorColumn);
            if (playState.TrackData?.TrackType == TrackType.Tutorial) angle -= TutorialStartsOffBy;
            playState.wheelState.SnapWheelToMatchColor(angle, first.InitialColorIndex);
            playState.ClearNoteStates();
        }
        // The loop above has cleared the notes already, so the seek need not do it again.
        RestartGameMusic(startTick.ToSeconds(), playMode, allowClearNoteStates: false);
        // Must follow ClearNoteStates, as it marks notes as passed over that the clearing makes
        // new.
        if (track?.TrackType == TrackType.Song) SkipNotesBefore(startTick);
    }

    /// <summary>Seeks the music of the play.</summary>
    /// <param name="forcePlay">Also starts it.</param>
    /// <param name="allowClearNoteStates">Going back makes the notes new.</param>
    public static void RestartGameMusic(double atTrackTime, bool forcePlay, bool allowClearNoteStates)
    {
        if (PlayState.Active is not { } active) return;
        // Read before the seek, which replaces it. Going from 30 s to 10 s may clear the notes;
        // going on to 40 s, or to the same time, keeps them.
        var before = active.GetMusicTime();
        active.SetMusicPlaybackTime(atTrackTime);
        if (forcePlay) active.SetIsMusicPlaying(true);
        if (atTrackTime >= before || !allowClearNoteStates) return;
        foreach (var playState in PlayStates) playState.ClearNoteStates();
    }

    /// <summary>Ends the play. Who leaves in the middle of it has failed.</summary>
    public static void StopTrack()
    {
        if (_playHandle != null)
            foreach (var playState in PlayStates)
            {
                // Whoever has a result already keeps it: leaving after the end must not turn a
                // completed play into a failed one.
                if (playState.Completed) continue;
                playState.Health = 0;
                playState.Complete(false);
            }
        PlayerServiceManager.Instance?.StopAllAnimations();
        EnsureNotDebugPaused();
        PlayState.BasePitch = 1.0;
        Clock.TimeScale = 1f;
        // Only after the loop above, which still needs the states to record the failures.
        CreateEmptyPlayState();
        TrackEditorGUI.Instance.Alive()?.StopClipInfoPlaying();
        TrackEditorGUI.Instance.Alive()?.UpdateFrameInfo();
        UndoRedoStack.ClearHistory();
        PlayHandle = null;
    }

    public static void ReturnToPickTrack()
    {
        // Also true while the menu is still on its way, so a second call neither repeats the sound
        // nor asks for the change again.
        if (GameStates.WorldMenu.ShouldBeActive()) return;
        if (SoundEffectAssets.Instance.Alive() is { } sounds) SoundEffectPlayer.Instance?.PlayOneShot(sounds.backSound);
        GameStates.WorldMenu.BecomeActive();
    }

    public static void CompleteSong()
    {
        // Turns away both a missing play and practice, which therefore gets no result from here.
        if (PlayState.Active is not { IsInPracticeMode: false }) return;
        foreach (var playState in PlayStates) playState.Complete(true);
        if (SoundEffectAssets.Instance.Alive() is { } sounds) Celebrate(sounds);
        // Sets off the camera swing. GetSwingAmount measures it from completeAtTime and clears the
        // flag when the swing is over.
        Instance.Alive()?._playCameraRotateBackAnimation = true;
        GameStates.CompleteSequence.BecomeActive();
    }

    /// <summary>The music winds down first; that leads on.</summary>
    public static void FailSong()
    {
        // No change of screen here: UpdateMusicEffects asks for CompleteSequence once the status
        // is Failure and the pitch has fallen below 0.1.
        if (PlayState.Active is not { IsInPracticeMode: false }) return;
        foreach (var playState in PlayStates) playState.Complete(false);
        SoundEffectAssets.Instance?.trackFailedSound.Play();
    }

    private static void Celebrate(SoundEffectAssets sounds)
    {
        if (PlayState.Active?.TrackData?.TrackType == TrackType.Tutorial)
        {
            sounds.tutorialSuccess.Play();
            return;
        }
        sounds.trackCompleteSound.Play();
        sounds.trackCompleteCrowdSound.Play();
    }

    /// <summary>Takes the notes before a time out, and draws none after another.</summary>
    public static void ClearNotesBeforeTime(double time, double? toTime)
    {
        foreach (var playState in PlayStates)
        {
            playState.ClearNoteStatesUntilTick(time.ToTrackTick());
            // A missing end is passed on as null. In edit mode the end is ignored.
            if (!playState.SetupParameters.editMode) playState.EndNotesAt(toTime?.ToTrackTick());
        }
    }

    public static void CreateEmptyPlayState()
    {
        ReleasePlayStates();
        PlayStates = [];
    }

    private static void ReleasePlayStates()
    {
        // The first player owns the music that the others share.
        for (var i = PlayStates.Length - 1; i >= 0; i--) PlayStates[i]?.Release();
        PlayStates = [];
    }

    /// <summary>What lies on the tracks of all players is drawn into one picture.</summary>
    private static void ShareTrackPicture()
    {
        // Needs at least one player, which PlayTrack ensures. Without a living first container,
        // the others keep their own pictures.
        if (PlayStates[0].Container.Alive() is not { } first) return;
        foreach (var playState in PlayStates)
            if (playState.playerIndex > 0 && playState.Container.Alive() is { } other)
                other.TrackRenderingState = first.TrackRenderingState;
    }

    private static TrackTick GetStartTick(PlayableTrackData? track, PlayableTrackDataSection section)
    {
        var startTick = section.StartTick;
        if (track?.Setup?.SetupParameters is not { } parameters) return startTick;
        // A chosen start time counts from the start of the section and goes before both edit mode
        // and the countdown.
        if (!parameters.startAtTime.IsAbout(0f)) return startTick + parameters.startAtTime.ToTrackTick();
        if (parameters.editMode) return startTick;
        // Leaves five beats before the countdown ends, even if that lies before the section. At
        // 120 beats a minute they take 2.5 s: a countdown ending at 2 s starts the play at -0.5 s,
        // while one ending at 4 s gives 1.5 s, so a section starting at 0 s keeps its own start.
        var countdown = track.GetTimeOffsetByBeats(section.countdownFinishTime, -CountdownBeats);
        return startTick.Min(countdown.ToTrackTick());
    }

    /// <summary>
    /// A note exactly on the start is skipped too: with notes at ticks 0, 100 and 200 and a start
    /// at 100, the note at index 2 is the next to be judged.
    /// </summary>
    private static void SkipNotesBefore(TrackTick startTick)
    {
        foreach (var playState in PlayStates)
        {
            if (playState is not { ScoreState: { noteData: { } noteData } score }) continue;
            var first = 0;
            while (first < noteData.noteCount && noteData.GetNote(first).tick <= startTick) first++;
            score.previousNotesStillNotDoneWith.Clear();
            score.nextNoteNotDoneWith = first;
        }
    }

    /// <summary>
    /// Gives score 0 and a default medal unless the play is a single song segment that has stats.
    /// </summary>
    private static (int Score, MedalValue Medal) GetPreviousBest()
    {
        if (_playHandle?.Setup is not { IsSetupForSingleTrackSegment: true } setup) return default;
        var segment = setup.TrackDataSegmentForSingleTrackDataSetup;
        if (segment.GetTrackInfoMetadata()?.trackType != TrackType.Song) return default;
        if (segment.metadata?.Stats is not { } stats) return default;
        var chart = segment.GetTrackDataMetadata();
        return (stats.GetBestScoreForDifficulty(chart), new MedalValue(chart, stats));
    }
}
