namespace Zelk.Framework;

/// <summary>
/// Nothing reads these. They wait for what they will switch, and are kept with the others, so that a panel for developers
/// finds them all.
/// </summary>
public static partial class DebugOptions
{
    // Play.
    public static bool Invincible, InvincibleTimedNotes, AllowCPUToTakeOver, AllowAimAssist, SavePlayStatesAfterEachPlay, StopSpinIfNoteIsComingUp;
    public static float TimeUntilCPUTakesOver = 10f;
    public static float HitVelocityThreshold = 3f;
    public static bool EnableSplitScreenMultiplayer, RecordWheelDebugState, PauseTime;

    // Input.
    public static bool ShoulderButtonsForBeats = true, UseTouchesOnMacWithTrackpad = true;
    public static bool ShoulderButtonsForSpins, SpinThumbstickToRotate, SnapWheelBackToCenter, SnapColorToLastPressedGrabColor, SnapToCenterOfActiveColor;
    public static bool ReleaseWheelWithThumbstickRotation, AllowHapticFeedback;

    /// <summary>Not kept, like all that is neither a number of the usual kinds nor a text.</summary>
    public static Vector3 MotionControlAngleScales = Vector3.One;

    // Picture.
    public static bool HideTrackDetails, DisableParticles, DisableTrackShockWave, DisableCameraShake, OnlyLightUpTheBeamForUpcomingNotes, DebugEnableScaledUI;
    public static bool InitializeBackgroundManagerOnBoot = true, InitializeLightSetterOnBoot = true, EnableSkyDistanceField = true;
    public static bool DisableChromaRGB;

    // Time.
    public static bool EnableUnevenFrameTiming;
    public static int SimulateFPS = -1;
    public static double DspSyncThreshold = 0.034;

    // Lists and tables of scores.
    public static bool AllowMultipleDailyLeaderboards, AllowEditorLeaderboardSubmissions, LogLeaderboards, ShowArcadeDebug;
    public static bool FilterInTutorialTracks, EditorFilterInTutorialTracks, EditorFilterInEditorTracks, EditorShowClipSectionsUsed;

    /// <summary>The number of a platform.</summary>
    public static byte EditorTrackFilteringPlatform = 7;

    // Content.
    public static bool LoadAssetBundlesFromLocalServer, ConnectToLocalRadioServer, LogFileWriteInEditor;
    public static float ArtificialLoadTimes;
    public static int reloadAssetCounter = 1;
    public static string LocalAssetBundleServerIp = "";
    public static string AppendToTranslations = "";
    public static string PinnedOptions = "AllowFailure";
}
