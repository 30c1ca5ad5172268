/*
 * Runs the editor once per frame. UpdateEditor first brings its data up to date, then tests the
 * commands: history, playback, cue points, ways out, those of the mode and last the cursor. It
 * stops early when something else has the keys or no track is loaded. UpdateEditorRendering draws
 * the timelines and panels afterwards from the state that is left. Between them they share
 * frameInfo, CurrentInput and the flag updateUndoTimingAtEndOfFrame, which EndEditing sets and the
 * end of the frame clears.
 */
namespace Zelk.Editor;

/// <summary>What the editor does in a frame. The order counts: the first command that is tested is the one that is given.</summary>
public sealed partial class TrackEditorGUI
{
    private const double SecondsBetweenLooks = 1;

    /// <summary>Nobody else wants the keys of play.</summary>
    public static bool AllowPracticeInput => !CalibrationMenu.IsOpen && (Track.IsPlaying || Track.IsEditing ||
        (Track.IsPaused && InputMapping.LastControllerType != GameControllerType.Controller));

    /// <summary>While the player edits, and while they play what they have edited.</summary>
    public void UpdateEditor()
    {
        using var profiler = ProfilerBlock.Start("TrackEditorGUI.UpdateEditor");
        UpdateFrameInfo();
        FollowMusicFiles();
        FixTrackLengthIfNeeded();
        UpdateCursorToSelectedLyricText();
        UpdatePanelKeys();
        ShowWhetherSongStands();
        // Stands before the return below, because saving from a panel is needed just when the
        // panel has the keys.
        SaveFromPanel();
        if (CurrentInput.isTaken || InfoPanel is { PreventInput: true }) return;

        // Comes before the track is required, so that an edit after which no track can be shown
        // can still be undone.
        GoThroughHistory();
        if (frameInfo.trackData is not { } track)
        {
            // Whatever is wrong with it, the player has just taken that back, or may leave.
            if (Track.IsEditing && CheckCommand(ZelkCommands.Cancel)) GameStates.LevelSelect.BecomeActive();
            if (CheckCommand(ZelkCommands.EditorSave)) SaveChanges();
            return;
        }
        HandMusicOver();
        HandlePlayback();
        HandleCuePoints(track);
        // Follows the commands for playback and cue points, so a time past the end is caught in
        // the same frame.
        StopAtEnd(track);
        if (Track.IsEditing) EditCuePoints(track);
        HandleWaysOut();
        // Asked anew, since the ways out may have just switched between editing and playing.
        if (Track.IsEditing) UpdateMode();
        // Last of the inputs: it does nothing once another command has used the input of this
        // frame.
        HandleMoveCursorInput();
        // Waits until the cursor has moved, so that what is remembered for undo is the time at the
        // end of the frame.
        if (updateUndoTimingAtEndOfFrame) track.RememberEditor(frameInfo.currentTimeNoLatency);
        updateUndoTimingAtEndOfFrame = false;
        foreach (var playState in Track.PlayStates) playState.EnsureBuffersAreSizedCorrectly();
    }

    /// <summary>Every frame, once the play knows its time.</summary>
    public void UpdateEditorRendering()
    {
        if (frameInfo.trackData == null || !Track.IsEditing) return;
        using var profiler = ProfilerBlock.Start("TrackEditorGUI.UpdateEditorRendering");
        if (DetailedTimelineUI is { } detailed)
        {
            // The state has to be updated before the vertices are built from it.
            detailed.UpdateState(this);
            detailed.RebuildVertexUIVertexStream();
        }
        if (FullTimelineUI is { } full)
        {
            full.UpdateState(this);
            full.RebuildVertexUIVertexStream();
        }
        UpdateTrackInfoDetailsPanel();
        UpdateLengendPanel();
        foreach (var playState in Track.PlayStates) playState.UpdateCountdownStartTime();
        UpdateClipSectionButtons();
    }

    /// <summary>Whoever exports their music again while the song is open hears what they have made.</summary>
    private void FollowMusicFiles()
    {
        if (!Track.IsEditing || Clock.UnscaledNow < _nextLookAtMusicFiles || frameInfo.trackData is not { } track) return;
        // Set before looking, so the files are looked at about once a second whether or not they
        // have changed.
        _nextLookAtMusicFiles = Clock.UnscaledNow + SecondsBetweenLooks;
        if (!track.FollowMusicFiles()) return;
        // Song and clip play through separate handles, and each would go on with its old audio if
        // its cache were kept.
        frameInfo.playState?.PlaybackHandle?.ClearCachedAudio();
        _clipInfoEditorData.playbackHandle?.ClearCachedAudio();
    }

    /// <summary>
    /// A song follows its audio: when that is another, or was timed anew, all of it plays. This is no edit of its own, since it
    /// would come back as soon as it was undone.
    /// </summary>
    private void FixTrackLengthIfNeeded()
    {
        // Waits while an edit is open, so that the change doesn't get mixed into it.
        if (frameInfo is not { trackInfo: { IsCustom: true, difficulties: { } charts }, trackData: { IsEditing: false } track }) return;
        foreach (var reference in charts)
            if (reference.TryGetLoadedAsset(out var chart) && chart.FollowAudio()) track.TakeNotesFromChart(chart);
    }

    /// <summary>While a clip is timed, it alone plays. Whoever leaves hears the song again.</summary>
    private void HandMusicOver()
    {
        if (!IsClipInfoMode)
        {
            // Still set after leaving the mode if the clip was playing; only then does the song
            // have to be started again.
            if (!_clipInfoEditorData.shouldBePlaying) return;
            Track.SetDebugPaused(false);
            StopClipInfoPlaying();
            return;
        }
        // Either the song was still running, which means the mode was just entered, or the clip
        // should play and doesn't.
        var startsNow = !Track.debugState.musicPaused || (_clipInfoEditorData.shouldBePlaying && !_clipInfoEditorData.isActuallyPlaying);
        if (startsNow) SetClipInfoTime(_clipInfoEditorData.GetCurrentTrackTime(), forcePlay: true);
        // Has to follow the test above, which reads the same pause state. From the next frame on,
        // the song counts as paused and the clip isn't started over.
        Track.SetDebugPaused(true);
    }

    private void HandlePlayback()
    {
        if (CheckCommand(ZelkCommands.DebugPause)) TogglePlayPause(allowPausingGamePlay: true);
        if (!CheckCommand(ZelkCommands.ChangePlaybackSpeed)) return;
        ref var input = ref CurrentInput;
        // The alternate key raises the speed, the plain one lowers it; a big change takes four
        // steps at once.
        ChangePitchLogarithmic(input.alternatePress ? 1 : -1, input.bigChange ? 4 : 1);
    }

    private void StopAtEnd(PlayableTrackData track)
    {
        if (!frameInfo.shouldBeInEditMode || frameInfo.currentTimeNoLatency <= track.SoundEndTime) return;
        Track.SetDebugPaused(true);
        // Puts the cursor exactly on the end. The comparison above lets that time pass, so this
        // isn't repeated in the next frame.
        SetCurrentTrackTime(track.SoundEndTime, canChangeSelection: true, canChangeCue: false);
    }

    private void HandleWaysOut()
    {
        if (Track.IsEditing && CheckCommand(ZelkCommands.Cancel)) Track.SwitchToPlayModeFromRecording();
        if (CheckCommand(ZelkCommands.ToggleEditor))
        {
            if (Track.IsEditing) Track.SwitchToPlayModeFromRecording();
            else if (Track.IsPlaying) Track.SwitchToRecording();
        }
        if (CheckCommand(ZelkCommands.EditorTogglePlayback)) TogglePlayPause(allowPausingGamePlay: false);
        if (CheckCommand(ZelkCommands.EditorSave)) SaveChanges();
    }

    private void UpdateMode()
    {
        if (CheckCommand(ZelkCommands.CycleEditorMode)) CycleEditorMode();
        if (CheckCommand(ZelkCommands.EditorToggleClapNotes)) ToggleClapNotes();
        // Read after the mode may have been cycled, so panels and input already belong to the new
        // mode in this frame.
        var mode = editorMode;
        // Song timing begins where the track stands, once its panel is there.
        ShowPanels(mode);
        if (mode == EditorMode.ClipInfoEditor)
        {
            ClipInfoEditorPanel.Alive()?.UpdateState(this);
            // Commands for charts, subdivisions and the waveform are not tested while a clip is
            // timed.
            return;
        }
        if (CheckCommand(ZelkCommands.EditorCycleDifficulty)) CycleDifficulty(1);
        if (CheckCommand(ZelkCommands.EditorCycleDifficultyBackward)) CycleDifficulty(-1);
        if (CheckCommand(ZelkCommands.DecreaseTimelineSubDiv)) ChangeSubdivision(-1);
        if (CheckCommand(ZelkCommands.IncreaseTimelineSubDiv)) ChangeSubdivision(1);
        // The timeline is tested first, so without one the command isn't even asked for.
        if (DetailedTimelineUI is { } timeline && CheckCommand(ZelkCommands.EditorToggleWaveform)) timeline.ToggleSpectrum();
        switch (mode)
        {
            case EditorMode.NoteEditor: HandleNoteEditorInput(); break;
            case EditorMode.TrackTurnEditor: HandleTrackTurnEditorInput(); break;
            case EditorMode.ClipSectionEditor: HandleClipSectionEditorInput(); break;
            case EditorMode.LyricEditor: HandleLyricEditorInput(); break;
        }
    }

    private void HandleNoteEditorInput()
    {
        if (frameInfo is not { trackData: { } track, noteData: { } notes }) return;
        NoteFunctions.HandleInputs();
        if (CheckMoveTicksDir() is not { } ticks) return;
        ticks = StopAtStart(track, notes, ticks);
        // The first note is already at the start, so no edit is opened and the cursor stays too.
        if (ticks == 0f) return;
        if (track.NoteIsSelected.FirstSelectedIndex != null) MoveSelectedNotes(track, notes, ticks);
        // The cursor goes as far as the notes, or alone if none is selected. The moved notes stay
        // selected.
        SetCurrentTrackTime(track.GetTimeOffsetByTicks(frameInfo.currentTimeWithLatency, ticks), canChangeSelection: false, canChangeCue: false);
    }

    private void MoveSelectedNotes(PlayableTrackData track, PlayableNoteData notes, float ticks)
    {
        // One edit encloses the whole loop, so a single undo brings all notes back.
        BeginEditing();
        foreach (var index in track.NoteIsSelected)
        {
            var note = notes.GetNote(index);
            // The distance is in ticks, and the track converts it to a time. The lower bound is
            // zero, or the note's own tick if it lies before zero: a note at 30 can't go below 0,
            // and one at -5 can't go below -5.
            note.tick = track.GetTimeOffsetByTicks(note.tick.ToSeconds(), ticks).ToTrackTick().Max(note.tick.Min(TrackTick.Zero));
            track.SetNote(note, index);
        }
        EndEditing();
    }

    /// <summary>Before the song there is nothing. All notes stop with the first one, and keep their distances.</summary>
    private static float StopAtStart(PlayableTrackData track, PlayableNoteData notes, float ticks)
    {
        // The lowest index of the first range stands for the earliest selected note, which needs
        // ranges and notes in order. Without a selection the distance is left as it is.
        if (track.NoteIsSelected.selectedRanges is not [var selected, ..]) return ticks;
        var first = notes.GetNote(selected.min).tick.ToSeconds();
        if (track.GetTimeOffsetByTicks(first, ticks) >= 0.0) return ticks;
        // What is left is the way from the first note to the start: with the note 3 ticks after
        // it, a move of -8 becomes -3. The upper limit of 0 keeps a note that lies before the
        // start from being pushed forward.
        return (float)Math.Min(track.GetTickAtTime(0.0).AsDouble - track.GetTickAtTime(first).AsDouble, 0.0);
    }

    private void ShowPanels(EditorMode mode)
    {
        // Timing a clip takes the whole screen: its panel is shown exactly when the timelines and
        // the other panels are hidden.
        var isTimingSong = mode == EditorMode.ClipInfoEditor;
        Show(FullTimelineUI, !isTimingSong);
        Show(DetailedTimelineUI, !isTimingSong);
        Show(InfoPanel, !isTimingSong);
        Show(LegendPanel, !isTimingSong && !BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive());
        Show(leaveButton, !isTimingSong);
        Show(ClipInfoEditorPanel, isTimingSong);

        // Panels that don't exist are passed over, so a layout may leave some of them out.
        static void Show(Component? panel, bool isShown) => panel.Alive()?.SceneObject.SetActiveIfNeeded(isShown);
    }
}
