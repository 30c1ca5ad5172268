/*
 * Turns a tween's share of time into its share of the way by one stateless formula for each curve,
 * which Tween.Show then feeds to an unclamped lerp.
 */
namespace Brenko.Engine;

/// <summary>
/// OutBack and OutElastic go past 1 before they settle, so clamping the result would flatten them.
/// </summary>
public static class Easing
{
    /// <summary>
    /// Sets how far OutBack swings past the end: this value peaks near 1.1 at t = 0.58.
    /// </summary>
    private const float Overshoot = 1.70158f;

    /// <summary>The share of the way that is done after a share of the time.</summary>
    public static float Apply(Ease ease, float t) => ease switch
    {
        Ease.InSine => 1f - MathF.Cos(t * MathF.PI * 0.5f),
        Ease.OutSine => MathF.Sin(t * MathF.PI * 0.5f),
        Ease.InOutSine => 0.5f - 0.5f * MathF.Cos(t * MathF.PI),
        Ease.InQuad => t * t,
        Ease.OutQuad => t * (2f - t),
        Ease.InOutQuad => t < 0.5f ? 2f * t * t : 1f - 2f * (1f - t) * (1f - t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1f - (1f - t) * (1f - t) * (1f - t),
        Ease.InOutCubic => t < 0.5f ? 4f * t * t * t : 1f - 4f * (1f - t) * (1f - t) * (1f - t),
        Ease.OutBack => 1f + (t - 1f) * (t - 1f) * ((Overshoot + 1f) * (t - 1f) + Overshoot),
        Ease.OutElastic => t is <= 0f or >= 1f
            ? t
            : MathF.Pow(2f, -10f * t) * MathF.Sin((t * 10f - 0.75f) * 2f * MathF.PI / 3f) + 1f,
        _ => t,
    };
}
