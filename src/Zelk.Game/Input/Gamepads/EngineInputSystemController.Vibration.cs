namespace Zelk.Input;

public partial class EngineInputSystemController
{
    /// <summary>However much happens at once, hands can bear it.</summary>
    private const float Strongest = 0.8f;

    private const float SmallestAmountSquared = 9.9999994e-11f;
    private const float WeakestPart = 0.1f;

    /// <summary>Hands feel nothing that is shorter, in seconds.</summary>
    private const float ShortestPulse = 0.05f, ExtraPulse = 0.02f;

    /// <summary>A pulse lives on for two frames, so that even the shortest is felt.</summary>
    private const float EndsAt = -0.0325f;

    private readonly GrowingList<VibrationPulse> vibrationPulses = new();
    private Vector2? lastVibrationValue;
    private int lastChangedOnFrame;

    public struct VibrationPulse
    {
        /// <summary>Left and right.</summary>
        public Vector2 amount;
        public float timeLeft;
        public float duration;
    }

    /// <summary>What the motors were last told; null before they were told anything.</summary>
    public Vector2? VibrationSpeeds => lastVibrationValue;

    public override void TriggerVibration(float leftAmount, float rightAmount, float duration, float frequency)
    {
        if (_device is HandController hand)
        {
            hand.Pulse(leftAmount + rightAmount, Math.Max(duration + ExtraPulse, ShortestPulse));
            return;
        }
        if (_device is not Gamepad { HasRumble: true }) return;
        vibrationPulses.Add(new VibrationPulse
        {
            amount = new Vector2(leftAmount.Clamp01(), rightAmount.Clamp01()),
            timeLeft = duration,
            duration = duration,
        });
    }

    public override void LateUpdateController()
    {
        var sum = SumUpPulses(Clock.UnscaledDelta);
        // A single pulse is nearly as strong as it asked for: many motors don't start below a tenth.
        var speeds = new Vector2(1f - MathF.Exp(-sum.X / Strongest), 1f - MathF.Exp(-sum.Y / Strongest)) * Strongest;
        if (speeds != lastVibrationValue)
        {
            // A short peak counts as long as the frame after it.
            var strongest = Vector2.Max(speeds, lastVibrationValue ?? Vector2.Zero);
            lastVibrationValue = speeds;
            lastChangedOnFrame = Clock.Frame;
            (_device as Gamepad)?.SetRumble(strongest.X, strongest.Y);
        }
        else if (lastChangedOnFrame >= Clock.Frame - 1) (_device as Gamepad)?.SetRumble(speeds.X, speeds.Y);
        base.LateUpdateController();
    }

    private Vector2 SumUpPulses(float deltaTime)
    {
        var sum = Vector2.Zero;
        int? firstAlive = null;
        for (var i = vibrationPulses.ActiveRange.min; i < vibrationPulses.ActiveRange.max; i++)
        {
            ref var pulse = ref vibrationPulses[i];
            if (pulse.amount.LengthSquared() < SmallestAmountSquared) continue;
            firstAlive ??= i;
            var amount = pulse.amount;
            var left = pulse.duration == 0f ? 1f : (pulse.timeLeft / pulse.duration).Clamp(WeakestPart, 1f);
            if (pulse.timeLeft < EndsAt) pulse.amount = Vector2.Zero;
            pulse.timeLeft -= deltaTime;
            sum += amount * left;
        }
        if (firstAlive is { } first) vibrationPulses.RemoveBeforeIndex(first);
        else vibrationPulses.Clear();
        return sum;
    }
}
