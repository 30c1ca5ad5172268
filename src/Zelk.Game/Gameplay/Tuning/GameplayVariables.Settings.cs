namespace Zelk.Gameplay;

public sealed partial class GameplayVariables
{
    public struct InputVariables
    {
        public float wheelSpeed;
        public float timeOverWhichToCalculateCurrentSpeed;

        /// <summary>In degrees per second: a slower wheel stops when it is let go.</summary>
        public float minFlickSpeedThreshold;

        public static InputVariables Defaults => new()
        {
            wheelSpeed = 60f,
            timeOverWhichToCalculateCurrentSpeed = 1f / 60f,
            minFlickSpeedThreshold = 120f,
        };
    }

    public struct PerDifficultySettings
    {
        public TrackData.DifficultyType difficulty;
        public int maxHealth;

        /// <summary>Units that come back each second.</summary>
        public float healthReviveSpeed;
    }

    public struct TrackSpeedForDifficulty
    {
        public TrackData.DifficultyType difficulty;
        public float trackSpeed;
    }

    public struct TutorialNote
    {
        public float minRequiredHoldPercentage;
        public float maxRequiredHoldDuration;
        public float requiredMoveLeftAmount;
        public float requiredMoveRightAmount;
        public Color emptyColor;
        public Color filledColor;
    }

    /// <summary>Holds along a path.</summary>
    public struct Worms
    {
        public int healthLoss;

        /// <summary>For so many seconds the wheel may be let go.</summary>
        public float regrabWheelLeniency;
        public float endLetGoLeniency;

        /// <summary>How fast a hold is lost, from just beside its band to far beside it.</summary>
        public FloatRange killTimePerSecond;
        public FloatRange killTimePerSecondAtAngleDistance;
        public float reviveTimePerSecond;
        public float autoAim;

        public static Worms DefaultSettings => new() { autoAim = 1f };
    }

    public struct Spins
    {
        /// <summary>How early a spin may start.</summary>
        public int beforeLeniencyTicks;
        public int afterLeniencyTicks;
        public int endTimeLeniencyTicks;
        public int endTimeLeniencyBeforeSubsequentSpinTicks;
        public float angleToTurn;
        public float minRotationSpeed;
        public float roationSpeedTimingLeniency;
        public bool stopInstantly;
        public int healthLoss;
        public int scoreForStartingSpin;
        public float spinAcceleration;
        public float startVisualSpeedMultiplier;
        public bool canInteruptSpin;
        public bool showTargetAnimation;

        public static Spins DefaultSettings => new()
        {
            angleToTurn = 15f,
            minRotationSpeed = 120f,
            spinAcceleration = 1000f,
            startVisualSpeedMultiplier = 10f,
        };

        /// <summary>The tuning in use, or the defaults before there is one.</summary>
        public static Spins Instance => _instance.Alive()?.spins ?? DefaultSettings;
    }

    public struct HealthLossWindow
    {
        public int maxHealthLoss;
        public int tickWindow;
    }

    public struct UISettings
    {
        public float mobileScale;
        public float mobilePortraitScale;
    }

    public sealed class LowHealthEffectSettings
    {
        public float lowHealthLowPassCutoff = 1000f;
        public float lowHealthHighPassCutoff = 1000f;
        public float lowHealthFilterHoldTime = 1f;
        public float lowHealthFilterFadeInTime = 0.2f;
        public float lowHealthFilterFadeOutTime = 2f;
    }
}
