namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackHandle
{
    /// <summary>Cut-offs as they are heard: an octave is as far as any other.</summary>
    public static FloatRange FilterToLinear(FloatRange range) => new(MathF.Log2(range.min), MathF.Log2(range.max));

    public static FloatRange FilterToExponential(FloatRange range) =>
        new(MathF.Pow(2f, range.min), MathF.Pow(2f, range.max));

    /// <summary>Between two filters, by what is heard.</summary>
    public static FloatRange LerpFilters(FloatRange a, FloatRange b, float t) =>
        FilterToExponential(FloatRange.Lerp(FilterToLinear(a), FilterToLinear(b), t));
}
