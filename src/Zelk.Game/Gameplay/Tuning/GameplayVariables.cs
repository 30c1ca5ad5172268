namespace Zelk.Gameplay;

/// <summary>
/// The tuning of play. What stands here are the values without a tuning file; the game's own file overrides them.
/// Ticks are those of <see cref="TrackTick"/>.
/// </summary>
[StoredType("GameplayVariables")]
public sealed partial class GameplayVariables : DataAsset
{
    public Curve? moveAmountForDeltaCurve;
    public SceneObject? gameStateHierarchy;

    /// <summary>Below this health, damage counts a third.</summary>
    public int reduceHealthLossBelowAmount = 100;
    public bool allowFailure = true;

    /// <summary>In degrees per second: a wheel that spins faster passes match notes by.</summary>
    public float spinSpeedThreshold = 150f;
    public float cameraSplineOffset = 0.24f;
    public InputVariables inputVariables = InputVariables.Defaults;

    public float invalidateRegionTime = 1f;
    public int invalidateRegionHealthThreshold = 60;
    public float rapidHealthLossWindow;

    /// <summary>The first miss, the second one within the rapid window, and so on.</summary>
    public int[]? healthLossPerNormalNote;
    public int healthLossPerTapNote;
    public int healthLossPerDrumBeat;

    public int pointsPerNormalNote;
    public int ticksPerSustainPoint = 5000;

    public float scratchLeftRightIncreasePerAngle = 0.01f;
    public float scratchLeftRightLogCurve = 0.85f;
    public float scratchLeftRightDecreaseOverTime = 4f;
    public float scratchKillTimerInitialSpeed = 0.0625f;
    public float scratchKillTimerFullSpeed = 2.5f;

    public float defaultTrackSpeed = 1.125f;
    public TrackSpeedForDifficulty[]? trackSpeedForDifficulties;
    public PerDifficultySettings[]? perDifficultySettings;
    public PerDifficultySettings defaultDifficultySettings;

    /// <summary>The timing windows in ticks, the widest first.</summary>
    public int[] accuracyRanges = [15000, 10000, 7500, 5000, 3500, 2000];
    public int[] releaseAccuracyRanges = [15000, 12500, 10000, 8000, 6000, 3000];
    public int[] pointsForAccuracy = [2, 4, 8, 14, 16, 16];
    public int[] pointsForReleaseAccuracy = [1, 3, 6, 10, 12, 12];
    public int DisplayBarTickRange = 10000;
    public TrackTick matchNoteAccuracyRange = TrackTick.FromMilliseconds(150);

    public TutorialNote tutorialNotes;
    public Worms worms = Worms.DefaultSettings;
    public Spins spins = Spins.DefaultSettings;
    public float normalNoteLeniencyRecoveryDuration;

    public float[]? secondsToInvalidatePerDifficulty = [1f];
    public float[]? bpmsToInvalidatePerDifficulty = [0.002f];
    public float[]? secondsToInvalidatePerCheckpoint;
    public float[]? bpmsToInvalidatePerCheckpoint;

    public Vector3 trackCamPos;
    public Vector3 wheelPositionFromCamera = new(0f, -0.26573583f, 0.64995426f);
    public float zoomedScale;
    public float camFieldOfView = 110f;
    public float menuFieldOfView = 80f;
    public float wheelCamAngle = 35f;
    public Vector3 camProjectionOffset;
    public SplineSettings splineSettings;

    public SceneObject? playStateContainerTemplate;
    public SceneObject? tutorialNoteVisualTemplateLeft;
    public float musicEffectDuration = 1.5f;
    public GameplayInputSettings gameplayInputSettings = new();
    public Curve? lowHealthFlashCurve;

    /// <summary>Over the degrees turned since the last change of direction.</summary>
    public Curve? heatPerAngleCurve;
    public Curve? scratchParticlesPerAngleCurve;
    public float heatFriction = 0.9f;
    public float heatParticleFriction = 0.9f;
    public float heatOnThreshold = 0.2f;
    public float heatOnThresholdStartDisplayAmount = 0.975f;
    public float requiredHeat = 0.1f;

    // Read by nothing today; a tuning file may carry them.
    public float lowHealthPercentage = 0.3f;
    public int scoreNeededToReviveInOnlineMode = 500;
    public HealthLossWindow healthLossWindow = new() { maxHealthLoss = 100, tickWindow = 10000 };
    public UISettings uiSettings;
    public float scratchSectionLeniency = 0.2f;
    public float zoomedCamFieldOfView = 75f;
    public SceneObject? tutorialNoteVisualTemplateRight;
    public float shieldInvincibleDuration = 3f;
    public FloatRange damagedMusicEffectFilterRange = new(6000f, 10000f);
    public float damagedMusicVolumeMultiplier = 0.5f;
    public LowHealthEffectSettings lowHealthEffectSettings = new();

    private static GameplayVariables? _instance;

    static GameplayVariables() => StaticState.OnReset(static () => _instance = null);

    /// <summary>Set when the build settings load; play needs it.</summary>
    public static GameplayVariables Instance => _instance!;

    public static void SetInstance(GameplayVariables? variables) => _instance = variables;
}
