using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// Keeps below full scale what is too loud together, without cutting off its peaks. It turns down at once, bending only the
/// first peak, so that nothing has to wait for it; and up again slowly. What is not too loud passes as it is.
/// </summary>
internal struct SoftLimiter()
{
    /// <summary>Above the peaks of any song alone.</summary>
    private const float Threshold = 0.9f;
    private const float Room = 1f - Threshold;

    /// <summary>A sound gone wild must not silence the others for long.</summary>
    private const float Loudest = 8f;

    /// <summary>For each frame: slow enough to leave the bass alone.</summary>
    private const float Release = 0.99995f;

    private float _level = Threshold;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Run(ref float left, ref float right)
    {
        (left, right) = (Clean(left), Clean(right));
        _level = MathF.Max(MathF.Max(_level * Release, Threshold), MathF.Max(MathF.Abs(left), MathF.Abs(right)));
        if (_level <= Threshold) return;
        var gain = Bend(_level) / _level;
        left *= gain;
        right *= gain;
    }

    /// <summary>Goes on evenly from the threshold, and never reaches full scale.</summary>
    private static float Bend(float level) => 1f - Room * MathF.Exp((Threshold - level) / Room);

    /// <summary>What is not a number becomes silence: it must never reach a loudspeaker.</summary>
    private static float Clean(float sample) => float.IsNaN(sample) ? 0f : Numbers.Clamp(sample, -Loudest, Loudest);
}
