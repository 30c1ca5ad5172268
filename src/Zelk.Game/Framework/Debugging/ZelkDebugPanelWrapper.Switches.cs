using static Zelk.Framework.DebugOptions;

namespace Zelk.Framework;

public sealed partial class ZelkDebugPanelWrapper
{
    /// <summary>Those that the panel only reads and writes.</summary>
    private static readonly (string Category, string[] Names)[] Switches =
    [
        ("Expo Controls",
        [
            nameof(Invincible), nameof(InvincibleTimedNotes), nameof(AllowFailure), nameof(TimeUntilCPUTakesOver), nameof(AllowCPUToTakeOver), nameof(HideHud),
            nameof(HideTrackDetails), nameof(RecordInput), nameof(RecordWheelDebugState), nameof(BoostMusicVolume), nameof(BoostMusicVolumeLevel),
        ]),
        ("Other", [nameof(AllowAimAssist), nameof(DisableParticles), nameof(EnableSplitScreenMultiplayer),
            nameof(LogFileWriteInEditor), nameof(EnableUnevenFrameTiming)]),
        ("Leaderboards", [nameof(AllowMultipleDailyLeaderboards), nameof(LogLeaderboards)]),
        ("Input",
        [
            nameof(SpinThumbstickToRotate), nameof(EngageWheelWithJoysticks), nameof(ShoulderButtonsForBeats), nameof(ShoulderButtonsForSpins),
            nameof(SnapWheelBackToCenter), nameof(SnapColorToLastPressedGrabColor),
            nameof(SnapToCenterOfActiveColor), nameof(ReleaseWheelWithThumbstickRotation),
            nameof(UseTouchesOnMacWithTrackpad), nameof(SimulateTouchesWithMouse),
        ]),
        ("Sound", [nameof(AllowMultiplierSounds)]),
        ("Visual", [nameof(OnlyLightUpTheBeamForUpcomingNotes), nameof(StopSpinIfNoteIsComingUp), nameof(DisableTrackShockWave), nameof(DisableCameraShake)]),
        ("Assets", [nameof(ArtificialLoadTimes)]),
        ("Test Config",
        [
            nameof(ConnectToLocalRadioServer), nameof(DspSyncThreshold), nameof(SimulateFPS), nameof(LoadAssetBundlesFromLocalServer),
            nameof(LocalAssetBundleServerIp), nameof(HitVelocityThreshold),
        ]),
        ("Track Editor", [nameof(InvincibilityDurationAfterUsingEditor)]),
        ("Debug",
        [
            nameof(ShowWheelShakeOnTrack), nameof(ShowWheelSpinFeedbackOnTrack), nameof(ShowTimingLeniencyOfNotes), nameof(ShowWheelInputMethodDebug),
            nameof(InitializeBackgroundManagerOnBoot),
        ]),
        ("Background", [nameof(DebugBackgroundOverride), nameof(DebugTrackSpeed), nameof(DebugTrackOffset)]),
        ("Performance Checks",
        [
            nameof(EnableBackgroundChunks), nameof(EnableBackgroundCameras),
            nameof(EnableTrackCamera), nameof(EnableSkyDistanceField), nameof(EnableNoteParticles),
            nameof(EnableTimingFeedback), nameof(EnableSpectrumProcessor), nameof(EnableFacetedGroundMesh),
        ]),
        ("Translations", [nameof(AppendToTranslations)]),
    ];
}
