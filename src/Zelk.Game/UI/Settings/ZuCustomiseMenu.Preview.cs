namespace Zelk.UI;

/// <summary>The track beside the settings.</summary>
public sealed partial class ZuCustomiseMenu
{
    private const float ZoomSpeed = 9f, TouchedRecently = 0.5f;

    [NotStored] private TrackPreviewCameraHandle? _trackPreviewHandle;
    [NotStored] private LocalComponentGetter<FadeGroupHandler> fadeGroupHandlerGetter;

    /// <summary>The preview, while it is this menu's.</summary>
    public PlayState? ActivePlayState =>
        _trackPreviewHandle.Alive()?.PreviewHandle is { } wanted && TrackPreviewHelper.WantedPreviewHandle == wanted &&
        TrackPreviewHelper.CurrentPreviewPlayState is { } preview && preview.Handle == wanted ? preview : null;

    /// <summary>It fills the screen.</summary>
    public bool ShowsPreviewAsInPlay => previewRenderer.Alive() is { blendToNormalCameraAmount: 1f };

    private void UpdatePreview()
    {
        if (!previewRenderer.IsAlive()) return;
        var isCalibrating = CalibrationMenu.IsOpen;
        // Who has taken the track keeps it, whatever else was selected before.
        if (isCalibrating || !ShouldBeOpen || !PreviewHasUserControl) ChoosePreview(previewRenderer, isCalibrating);
        UpdateZoom(previewRenderer, isCalibrating);
        CheckPreviewControlChange();
    }

    private void ChoosePreview(TrackPreviewRawImage preview, bool isCalibrating)
    {
        var track = ShouldBeOpen
            ? TrackListSystem.UtilityTrackList.Alive()?.GetTrackById(isCalibrating ? TrackList.CALIBRATION_ID : TrackList.COLORPREVIEW_ID)
            : null;
        var difficulty = isCalibrating || GetShownNoteType() is not { } noteType
            ? TrackData.DifficultyType.Easy
            : ZuColorPopoutButtonHandler.GetDifficultyTypePreviewForColor(noteType);
        _trackPreviewHandle ??= preview.SceneObject.GetOrAdd<TrackPreviewCameraHandle>();
        _trackPreviewHandle.SetFromMetadataAndDifficulty(new SetupParameters
        {
            previewState = isCalibrating ? PreviewState.Calibration : PreviewState.CustomisePreview,
            isXR = XRSystem.Connected,
            // Shapes are judged at the pace that the track was made for.
            disallowTrackSpeedOverride = IsChoosingNoteSkin,
        }, track, difficulty);
    }

    /// <summary>
    /// What a setting does is seen as in a play, and so is the track while the player has it. At rest the display round the
    /// track stays away from the settings, and an open list may want a nearer look.
    /// </summary>
    private void UpdateZoom(TrackPreviewRawImage preview, bool isCalibrating)
    {
        var isPlaying = PreviewHasUserControl && !isCalibrating;
        var isZoomed = isPlaying;
        if (fadeGroupHandlerGetter.TryGetValue(this, out var fading))
        {
            isZoomed |= fading.IsChangingValue;
            fading.FadeSpecial = isPlaying;
            // Who taps with a hand still points at the button that has begun it.
            fading.IsOnlyRead = PreviewHasUserControl;
            fading.ShouldDisplayCanvas = isCalibrating || !(ActivePlayState?.wheelState.TimeSinceDirectTouch < TouchedRecently);
        }
        preview.overrideState = isZoomed ? null
            : ZuPopoutControlHandler.ActivePopoutInstance?.cameraOverrideState ?? CameraOverrideState.DefaultGameCamera with { hideHudAmount = 1f };
        preview.blendToNormalCameraAmount = MathUtils.MoveTowards(preview.blendToNormalCameraAmount, isZoomed ? 1f : 0f, ZoomSpeed * Clock.UnscaledDelta);
    }

    private static bool IsChoosingNoteSkin => ZuDropdownPopout.ActiveSelectedListAndItem is ({ }, { item: UnlockableNoteSkin });

    /// <summary>The kind of notes that is being changed, or looked at in a list.</summary>
    private static NoteColorType? GetShownNoteType()
    {
        if (OverrideTrackPreviewOnSelect.GetActiveNoteType() is { } selected) return selected;
        if (ZuDropdownPopout.ActiveSelectedListAndItem is ({ } list, { item: UnlockableNoteSkin }))
            return ItemSystem.NoteSkinConfigs.GetColorTypeForSlotName(list.EquipSlotName);
        return ZuPopoutControlHandler.ActivePopoutInstance?.sceneObject.Get<ZuColorPickerPopout>()?.NoteType;
    }
}
