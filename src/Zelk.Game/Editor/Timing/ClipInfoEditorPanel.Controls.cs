/*
 * Ties the panel's controls to their handlers while it is enabled, and unties them when it is
 * disabled. OnEnable and OnDisable both go through Connect(bool), which hands the direction on to
 * four groups of controls. The handlers either pass the wish on to the editor or change the song,
 * the clip or the charts through the editing methods of this class. In the late update the panel
 * draws itself if the editor has not done so in this frame, and then finishes the waveforms. An
 * undo or redo fills the fields anew, because the step may have touched more than one of them.
 */
namespace Zelk.Editor;

/// <summary>What the buttons, fields and switches do, while the panel is open.</summary>
public sealed partial class ClipInfoEditorPanel
{
    private static readonly Color UnsavedColor = new(1f, 0f, 0f);

    protected override void OnCreated()
    {
        // The usual colour is read before OnUpdate first tints the button. Read later, it could be
        // the colour for unsaved changes, and the button would never go back.
        if (saveButton.Alive()?.TargetGraphic is { } graphic) saveButtonColor = graphic.Color;
        // Only the default picture and the default audio need the settings, so the colour is taken
        // before this way out.
        if (TrackListSystem.Settings is not { } settings) return;
        if (settings.fallbackAlbumArtAssetReference is { } picture) albumArtCombinedInput.Alive()?.SetDefaultAssetReference(picture);
        if (settings.defaultCustomAudioClip is { } audio) audioClipCombinedInput.Alive()?.SetDefaultAssetReference(audio);
    }

    protected override void OnEnable()
    {
        // The next Show uses up forceCalculateNewClipTime in BeginWhereTheTrackStands, which moves
        // the clip to the place where the track stands.
        forceCalculateNewClipTime = forceTrackInfoUpdate = true;
        Connect(true);
        PlayableTrackData.OnUndoRedoPerformed += HandleOnUndoRedoPerformed;
        // OnDisable closes whichever page was open, so the panel opens with the track details each
        // time.
        ShowTrackDetails();
        PopulateAll();
    }

    protected override void OnDisable()
    {
        // The event is static and outlives the panel. A handler left on it would keep the closed
        // panel in memory and go on filling it.
        PlayableTrackData.OnUndoRedoPerformed -= HandleOnUndoRedoPerformed;
        Connect(false);
        ShowDetailsPanel(null);
        // What was taken from the song is dropped from here on. UpdateState fills frameInfo again
        // once the editor runs this mode.
        CurrentTrackInfo = null;
        (_nextAlbumArt, _nameOfMusic) = (null, null);
        _albumArt.ChangeReference(null);
        frameInfo.Clear();
        DisposeWaveforms();
    }

    protected override void OnUpdate()
    {
        // The comparison with true also covers a missing track: the call then gives null, and the
        // button keeps its usual colour.
        if (saveButton.Alive()?.TargetGraphic is { } graphic)
            graphic.Color = CurrentTrack?.HasUnsavedChanges() == true ? UnsavedColor : saveButtonColor;
    }

    protected override void OnLateUpdate()
    {
        // Does nothing if UpdateState has already drawn the panel in this frame.
        ShowUnlessShown();
        UpdateMetronomeColor();
        FinishWaveforms();
    }

    private void HandleSaveButton() => Editor?.SaveChanges();

    private void HandleDetailsButton() => ShowTrackDetails();

    private void HandleHelpButton() => Editor?.ShowEditorHelp();

    private void HandleNoteEditorButton() => Editor?.SetEditorModeIfAllowed(TrackEditorGUI.EditorMode.NoteEditor);

    private void HandlePlayPauseButtonClicked() => Editor?.TogglePlayPause(true);

    /// <summary>
    /// A negative step zooms in, because the window shows twice GUIEditorZoom in seconds: the
    /// smaller the zoom value, the fewer seconds share the same width.
    /// </summary>
    private void HandleZoomInSpectrum() => Editor?.ChangeZoomByAmount(-1);

    private void HandleZoomOutSpectrum() => Editor?.ChangeZoomByAmount(1);

    private void HandleOnUndoRedoPerformed(double time)
    {
        PopulateAll();
        ShowSelectedBPMMarker();
        ShowSelectedTimeSignature();
        forceTrackInfoUpdate = true;
        // An undo does not come through EndEditing, which has the clip mixed anew after other
        // changes, so it is asked for here.
        MixClipAnew();
    }

    /// <summary>
    /// One line in a group serves both directions. A new control needs its handler named there
    /// once, and is then released on closing too.
    /// </summary>
    private void Connect(bool on)
    {
        ConnectTransport(on);
        ConnectTrackDetails(on);
        ConnectDifficulties(on);
        ConnectMarkers(on);
    }

    private void ConnectTransport(bool on)
    {
        Connect(saveButton, HandleSaveButton, on);
        Connect(detailsButton, HandleDetailsButton, on);
        Connect(helpButton, HandleHelpButton, on);
        Connect(noteEditorButton, HandleNoteEditorButton, on);
        Connect(playPauseButton, HandlePlayPauseButtonClicked, on);
        Connect(zoomInSpectrumButton, HandleZoomInSpectrum, on);
        Connect(zoomOutSpectrumButton, HandleZoomOutSpectrum, on);
        Connect(metronomeButton, HandleMetronome, on);
        Connect(tapBPM, HandleTapBPM, on);
        Connect(resetBPMTap, HandleResetBPMTap, on);
        Connect(useTappedBPM, HandleUseTappedBPM, on);
        Connect(fullTimelineDragArea, HandleFullTimeLineStartDrag, HandleFullTimeLineMoveDrag, HandleFullTimeLineStopDrag, on);
        Connect(zoomedTimelineDragArea, HandleZoomedTimeLineStartDrag, HandleZoomedTimeLineMoveDrag, HandleZoomedTimeLineStopDrag, on);
    }

    private void ConnectTrackDetails(bool on)
    {
        // This slot is assigned and not added to, like the two OnNewFileSelected below: opening
        // replaces whatever it held, and closing leaves it empty.
        if (trackNameField.Alive()?.textField is { } name) name.validateInput = on ? FileUtils.HandleFileInputValidation : null;
        Connect(trackNameField, HandleTrackNameChanged, on);
        Connect(subtitleField, HandleSubtitleChanged, on);
        Connect(artistField, HandleArtistChanged, on);
        Connect(featuringField, HandleFeaturingChanged, on);
        Connect(charterField, HandleCharterChanged, on);
        Connect(matchLengthToAudioButton, MatchLengthToAudioButtonPressed, on);
        if (audioClipCombinedInput.IsAlive()) audioClipCombinedInput.OnNewFileSelected = on ? ChangeAudioClip : null;
        if (albumArtCombinedInput.IsAlive()) albumArtCombinedInput.OnNewFileSelected = on ? ChangeAlbumArt : null;
    }

    private void ConnectDifficulties(bool on)
    {
        Connect(difficultyEasyToggle, HandleDifficultyEasyToggleChanged, on);
        Connect(difficultyNormalToggle, HandleDifficultyNormalToggleChanged, on);
        Connect(difficultyHardToggle, HandleDifficultyHardToggleChanged, on);
        Connect(difficultyExpertToggle, HandleDifficultyExpertToggleChanged, on);
        Connect(difficultyZuToggle, HandleDifficultyZuToggleChanged, on);
        Connect(difficultyRatingEasyField, HandleDifficultyRatingEasyFieldChanged, on);
        Connect(difficultyRatingNormalField, HandleDifficultyRatingNormalFieldChanged, on);
        Connect(difficultyRatingHardField, HandleDifficultyRatingHardFieldChanged, on);
        Connect(difficultyRatingExpertField, HandleDifficultyRatingExpertFieldChanged, on);
        Connect(difficultyRatingZuField, HandleDifficultyRatingZuFieldChanged, on);
    }

    private void ConnectMarkers(bool on)
    {
        Connect(bpmMarkerAddButton, HandleBPMMarkerAdd, on);
        Connect(bpmMarkerDelete, HandleBPMMarkerDelete, on);
        Connect(bpmMarkerField, HandleBPMMarkerBPMChanged, on);
        // The same text field is heard through two events. The line above takes OnValueChanged
        // with the old and the new text, this one takes ValueChanged with a single text.
        Connect(bpmMarkerField.Alive()?.textField?.ValueChanged, HandleTempoTyped, on);
        Connect(bpmMarkerTimeField, HandleBPMMarkerTimeChanged, on);
        Connect(bpmMarkerInterpolateToggle, HandleBPMMarkerInterpolateToggleChanged, on);
        Connect(timeSignatureMarkerAddButton, HandleTimeSignatureMarkerAdd, on);
        Connect(timeSignatureMarkerDelete, HandleTimeSignatureMarkerDelete, on);
        Connect(timeSignatureStartingBeatField, HandleTimeSignatureStartingBeatChanged, on);
        Connect(timeSignatureTicksPerBarField, HandleTimeSignatureTicksPerBarChanged, on);
        Connect(timeSignatureTickDivisorField, HandleTimeSignatureTickDivisorChanged, on);
        Connect(cuePointMarkerDelete, HandleCuePointMarkerDelete, on);
        Connect(cuePointNameField, HandleCuePointNameChanged, on);
        Connect(cuePointTimeField, HandleCuePointTimeChanged, on);
        if (!cuePointAddArea.IsAlive()) return;
        // Taken off first in both directions, so that connecting twice still leaves one
        // subscription. Taking off a handler that is not there does nothing.
        cuePointAddArea.OnShouldAddCuePoint -= HandleAddCuePoint;
        if (on) cuePointAddArea.OnShouldAddCuePoint += HandleAddCuePoint;
    }

    private static void Connect(Button? button, Action handler, bool on)
    {
        // A control that is missing is passed over, here and in the other overloads, so the
        // callers need no checks of their own.
        if (!button.IsAlive()) return;
        if (on) button.Clicked.Add(handler);
        else button.Clicked.Remove(handler);
    }

    private static void Connect(Toggle? toggle, Action<bool> handler, bool on)
    {
        if (!toggle.IsAlive()) return;
        if (on) toggle.ValueChanged.Add(handler);
        else toggle.ValueChanged.Remove(handler);
    }

    private static void Connect(ZuInputField? field, Action<string, string> handler, bool on)
    {
        // The handler goes on the inner textField, so a field that has none is passed over as
        // well.
        if (field.Alive()?.textField is not { } textField) return;
        if (on) textField.OnValueChanged += handler;
        else textField.OnValueChanged -= handler;
    }

    private static void Connect(UiEvent<string>? typed, Action<string> handler, bool on)
    {
        // The caller's chain of question marks gives null when the field or its text field is
        // missing, and then nothing is connected.
        if (on) typed?.Add(handler);
        else typed?.Remove(handler);
    }

    private static void Connect(DragResponsiveRectTransform? area, Action start, Action<Vector2, Vector2> move, Action stop, bool on)
    {
        if (!area.IsAlive()) return;
        if (on)
        {
            area.OnStartDrag += start;
            area.OnMoveDrag += move;
            area.OnStopDrag += stop;
            return;
        }
        area.OnStartDrag -= start;
        area.OnMoveDrag -= move;
        area.OnStopDrag -= stop;
    }
}
