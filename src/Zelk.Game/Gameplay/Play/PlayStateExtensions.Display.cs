namespace Zelk.Gameplay;

public static partial class PlayStateExtensions
{
    private const float FadesAfterEnd = 2f;

    public static bool IsDailyTrial(this PlayState? playState) =>
        playState?.SetupParameters is { playType: PlayType.Competitive, competitiveType: CompetitiveType.Daily };

    public static bool IsEditMode(this PlayState? playState) => playState?.SetupParameters.editMode ?? false;

    public static TrackInfoPlayerStats? GetPlayerStats(this PlayState? playState) =>
        (playState?.TrackData).GetFirstSegment().metadata?.Stats;

    /// <summary>The track is left away while the player learns to hear.</summary>
    public static bool ShouldRenderWheelOnly(this PlayState? playState) =>
        playState is { PreviewState: PreviewState.Calibration, Settings.ShowsOnlyWheelForCalibration: true };

    /// <summary>The player's wish to be nearer to the track holds only where there is one player to ask.</summary>
    public static bool AllowGameplayZoom(this PlayState? playState) =>
        playState is { IsPreview: false, IsLocalMultiplayer: false };

    /// <summary>How near the player wants to be to the track, from 0 to 1 and a little beyond.</summary>
    public static float GetZoomAmount(this PlayState? playState) =>
        playState.AllowGameplayZoom() ? (GraphicsSettingsDataStore.Instance?.GameplayCameraZoomRemapped ?? 0) / 100f : 0f;

    /// <summary>The display is there while the track is played or paused, and fades when the play is over.</summary>
    public static float GetHudAlpha(this PlayState? playState)
    {
        if (playState == null || DebugOptions.HideHud || !playState.HusIsVisible ||
            playState.TrackData?.TrackType == TrackType.Tutorial || playState.PreviewState == PreviewState.Calibration) return 0f;
        var isHidden = !playState.IsPreview && GameStates.PlayingGameRoot.IsActive() &&
            !GameStates.PlayingTrack.IsAndShouldBeActive() && !Track.IsPaused;
        if (isHidden) return 0f;
        var alpha = playState.completeAtTime > 0f
            ? (1f - FadesAfterEnd * (Clock.UnscaledTime - playState.completeAtTime)).Clamp01()
            : 1f;
        // The menu of a pause takes its place.
        return playState.IsPreview ? alpha : alpha * (1f - (ZuSelectionListMenu.Instance?.InAmount ?? 0f));
    }

    /// <summary>Devices that turn the wheel freely may get help that is only seen.</summary>
    public static bool AllowVisualAimAssistance(this PlayState? playState) =>
        playState != null && (playState.wheelState.wheelInputMethods.touchInputMethod.EngagedRecently ||
            (playState.SetupParameters.isXR &&
                playState.GetLastUsedControllerForNoteType(NoteType.Match) is IXRGameController));
}
