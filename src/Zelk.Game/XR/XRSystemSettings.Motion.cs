namespace Zelk.XR;

/// <summary>How the movements of the hands are read, felt and heard.</summary>
public sealed partial class XRSystemSettings
{
    /// <summary>Smooths a hand that trembles without slowing one that moves.</summary>
    public struct FilterSettings
    {
        public float minCutoff;
        public float beta;
    }

    /// <summary>How far the player may move the wheel, in hundredths of a unit from its default place.</summary>
    public struct WheelPositioningValues
    {
        public IntRange zPos;
        public IntRange yPos;
        public Vector3 defaultOffset;
    }

    public sealed class MotionDeadZoneConfig
    {
        public float increaseWithTimeAfterThreshold = 0.5f;
        public float increaseWithTimeSpeed = 6.66f;
        public float cancelInitialMovement;
        public FloatRange deadZoneRange = new(0.75f, 4f);
    }

    public struct HapticValues(int motorChannel, float frequency, float intensity, float duration)
    {
        public int motorChannel = motorChannel;
        public float frequency = frequency;
        public float intensity = intensity;

        /// <summary>In seconds.</summary>
        public float duration = duration;
    }

    public sealed class WheelVibrationSettings
    {
        public static readonly HapticValues DefaultVib = new(0, 100f, 1f, 0.05f);

        public MotionVibrationSettings beat = new();
        public MotionVibrationSettings wheel = new();
        public float angleDistancePerMoveVib = 5f;
        public Curve? beatDistanceVibrationCurve;
        public float beatDistancePriorScale = 0.1f;
        public float beatDistancePostScale = 10f;
    }

    public sealed class MotionVibrationSettings
    {
        public HapticValues touch = WheelVibrationSettings.DefaultVib;
        public HapticValues release = WheelVibrationSettings.DefaultVib;
        public HapticValues move = WheelVibrationSettings.DefaultVib;
        public HapticValues time = WheelVibrationSettings.DefaultVib;
        public Curve? applyTimeTick;
        public float timeScale = 10f;

        /// <summary>What the hand feels when a touch begins or ends; none in between.</summary>
        public HapticValues? GetTouchValue(bool current, bool previous)
        {
            if (current == previous) return null;
            return current ? touch : release;
        }
    }

    /// <summary>The sound of a hand that cuts through the air.</summary>
    public struct WhooshSettings
    {
        public bool enabled;
        public float accelAmount;
        public float velAmount;
        public float falloff;
        public float changeAmountLag;
        public float whooshHighFreq;
        public float whooshHighAmt;
        public Curve? volumeCurve;
        public Curve? frequencyCurve;
        public ContinuousReduction continuousReductionIncrease;
        public ContinuousReduction continuousReductionDecrease;
        public FloatRange frequencyRange;
        public FloatRange volumeRange;
        public Vector3 sourceOffset;
    }

    public struct ContinuousReduction
    {
        public float speed;
        public FloatRange amountRange;

        public readonly float GetValue(float amount) => amountRange.min == amountRange.max
            ? 0f
            : speed * ((amount - amountRange.min) / (amountRange.max - amountRange.min)).Clamp01();
    }
}
