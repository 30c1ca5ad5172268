/*
 * Runs the play frame by frame and prepares what it needs in the scene. OnUpdate calls UpdatePlay,
 * which handles pause and editor first, then settles one tick of the song and moves all players to
 * it before camera, gameplay and visuals follow. UpdateSongClock is the one place where that tick
 * is chosen, so players cannot drift apart. The end of the song is checked after gameplay, and the
 * music effects come after that. The steps share static state such as PlayStates, _playHandle and
 * _debugState, so their order matters.
 */
namespace Zelk.Gameplay;

public sealed partial class Track
{
    protected override void OnCreated()
    {
        Instance = this;
        // Inactive objects are searched as well, because the editor's container may be switched
        // off; RefreshEditorContainer switches it on and off later.
        if (SceneObject.FindInDescendants<TrackEditorGUI>(inactiveToo: true) is { } editor)
        {
            trackEditorContainer = editor.Transform.Parent?.SceneObject;
            TrackEditorGUI.SetInstance(editor);
        }
        TrackRenderer.Setup();
    }

    protected override void OnApplicationQuit()
    {
        TrackRenderer.Cleanup();
        ComputeBufferReference.DisposeAllBuffers();
    }

    protected override void OnStart()
    {
        BackgroundManager.CreateInstance();
        NoteSoundPlayer.PrefetchClips();
    }

    protected override void OnUpdate()
    {
        PlayerProfileStore.UpdateCurrentMenuProfile(ItemSystem.ReloadEquippedChangeCount);
        UpdatePlay();
    }

    /// <summary>One frame of play. Each step is taken for all players before the next.</summary>
    public static void UpdatePlay()
    {
        // Taken once, so the loops below go over the same players for the whole frame even if a
        // step replaces PlayStates.
        var states = PlayStates;
        PauseAfterStandstill();
        UpdateUnpauseCountdown();
        TrackPreviewHelper.UpdateTrackPreviewMusicPlayback();
        foreach (var playState in states) playState.PreUpdate();
        ReadPauseCommands();
        UpdateEditor();
        var tick = UpdateSongClock(states);
        AlignTracksOfPlayers(tick);
        foreach (var playState in states) playState.UpdatePlaybackTime(tick);
        FollowFirstPlayer(states);
        if (MainCamera.Instance.Alive() is { } camera)
        {
            // Sets the camera's override before UpdateCameraTransform runs in this same frame.
            Instance.Alive()?.SwingCamera(camera);
            if (states.Length > 0) camera.UpdateCameraTransform();
            camera.UpdateFov();
        }
        ListCameraRenders(states);
        TrackEditorGUI.Instance.Alive()?.UpdateEditorRendering();
        foreach (var playState in states) playState.UpdateGameplay();
        foreach (var playState in states) playState.UpdateVisuals();
        // Sees the notes as this frame's gameplay has left them.
        CheckForEndOfSong();
        // The screen is covered still: the world may come a frame after the play, for both together take long.
        if (_madePlayOnFrame != Clock.Frame) BackgroundManager.Instance.Alive()?.UpdateBackgroundChunks(_playHandle, PlayState.Active);
        UpdateMusicEffects();
        UpdateCrowd();
        SpectrumProcessor.Update();
        AchievementSystem.Instance?.ProcessTrackUpdate(states);
    }

    private static void ReadPauseCommands()
    {
        // The key that has just closed the pause menu must not open it again.
        if (!CanPause || !ZuNavigable.CanUseShortcut || PlayState.Active?.TrackData == null) return;
        // A controller goes first and is remembered as the last one used; the key is asked only
        // when no controller is pausing.
        var pausing = InputMapping.AllControllers.FindPausing();
        if (pausing != null) InputMapping.SetLastControllerInput(pausing);
        else if (!InputMapping.GetKeyDown(ZelkCommands.Pause)) return;
        ZuNavigable.UsedShortcut();
        PauseGame();
    }

    private static void UpdateEditor()
    {
        if (!IsInWorldMenu && PlayState.Active is { TrackData: not null, SetupParameters.editMode: true })
            TrackEditorGUI.Instance.Alive()?.UpdateEditor();
        // Outside the condition, so the container is also refreshed when the editor itself is not
        // updated.
        RefreshEditorContainer();
    }

    private static void RefreshEditorContainer() =>
        Instance.Alive()?.trackEditorContainer.SetActiveIfNeeded(TrackEditorGUI.ShouldEnableContainer());

    /// <summary>All follow the music, which itself waits for players in a tutorial.</summary>
    private static TrackTick UpdateSongClock(PlayState[] states)
    {
        var clock = PlayState.Active.GetMusicTime().ToTrackTick();
        // When not playing, the music's time is passed on as it is, with no tutorial wait and no
        // change of pitch.
        if (!IsPlaying || PlayState.Active?.playStateStatus != PlayStateStatus.Playing) return clock;
        var held = clock;
        var pitchScale = 1f;
        foreach (var playState in states)
        {
            // The player furthest behind holds everybody: with the clock at 1000 and one player
            // held at 960, all get 960. The pitch likewise follows the slowest and cannot rise
            // above a scale of 1.
            held = held.Min(playState.UpdateTutorialNotes(clock));
            pitchScale = Math.Min(pitchScale, playState.pitchScale);
        }
        // Seeks only when somebody is held, so the music otherwise runs on undisturbed.
        if (held != clock) PlayState.Active.PlaybackHandle.SetMusicPlaybackTime(held.ToSeconds());
        PlayState.ChangePitch(PlayState.BasePitch, pitchScale);
        return held;
    }

    /// <summary>The play is over when the end is reached and no note is open any more.</summary>
    private static void CheckForEndOfSong()
    {
        if (!GameStates.PlayingTrackContainer.IsAndShouldBeActive() || IsPaused ||
            PlayState.Active is not { TrackData: { } track } active)
            return;
        if (active.CurrentTrackTick < track.GameplayEndTick) return;
        // An edited track is not completed. Its music is held and set back to the end tick each
        // time it is found there or beyond.
        if (IsEditing || active.SetupParameters.editMode)
        {
            if (!_debugState.musicPaused) SetDebugPaused(true);
            active.SetMusicPlaybackTime(track.GameplayEndTick.ToSeconds());
            return;
        }
        // The time stays past the end for many frames, so Completed keeps the song from being
        // finished again in each of them.
        if (!active.IsPreview && !active.Completed && AreAllDone()) CompleteSong();
    }

    /// <summary>Somebody on another difficulty may have the last note.</summary>
    private static bool AreAllDone()
    {
        // An early note still open keeps this value low even if later ones are finished. A chart
        // without notes counts as done, since 0 is not below 0.
        foreach (var playState in PlayStates)
            if (playState.ScoreState!.DoneWithAllNotesBefore < (playState.NoteData?.noteCount ?? 0)) return false;
        return true;
    }

    /// <summary>After a failure the music slows to a stop, as a record does.</summary>
    private static void UpdateMusicEffects()
    {
        const float SpeedLeftAfterFrame = 0.96f, SlowEnoughToGoOn = 0.1f, Stopped = 0.001f;
        if (PlayState.Active is not { TrackData: not null, PlaybackHandle: { } music } active) return;
        var isWindingDown = active.playStateStatus == PlayStateStatus.Failure ||
            (active.SetupParameters.isXR && GameStates.LevelComplete.IsActive());
        if (isWindingDown)
        {
            // The exponent makes the slowdown independent of the frame rate: a frame of 1/30 s
            // multiplies by 0.96 twice, giving 0.9216, just as two frames of 1/60 s do. From pitch
            // 1 it takes about 0.95 s to fall below 0.1 and about 2.8 s to fall below 0.001.
            // Unscaled time keeps Clock.TimeScale out of it.
            music.Pitch *= MathF.Pow(SpeedLeftAfterFrame, Clock.UnscaledDelta * 60f).Clamp01();
            if (music.Pitch.IsAbout(0.0)) music.Pitch = 0.0;
            // Leads on while the music is still audible; the request repeats each frame until
            // hasProcessedSongComplete is set.
            if (!active.hasProcessedSongComplete && music.Pitch < SlowEnoughToGoOn)
                GameStates.CompleteSequence.BecomeActive();
            if (music.Pitch < Stopped) music.SetIsMusicPlaying(false);
        }
        // Volume and filter are set back every frame of a running play, so a change made elsewhere
        // lasts only in a preview or after completion.
        if (active.IsPreview || active.Completed) return;
        music.Volume = 1f;
        music.FilterRange = TrackPlaybackHandle.DefaultFilterRange;
    }
}
