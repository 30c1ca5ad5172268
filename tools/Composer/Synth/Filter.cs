/*
 * Derives low, band, high and peak outputs from one shared step over two state values. Tune has to
 * come first, and may come again at any time since it leaves the state alone. Each output call
 * moves the filter on by one sample, so a signal needs its own instance and one call per sample.
 */
namespace Composer;

/// <summary>A state-variable filter that stays stable while its frequency moves.</summary>
public struct Filter
{
    private double _a1, _a2, _a3, _k, _s1, _s2;

    public void Tune(double frequency, double resonance)
    {
        var g = Tan(PI * Clamp(frequency, 10, 21000) / StereoBuffer.Rate);
        // Runs from 2 down to 0.04; as it stays above zero, the ringing dies away even at full
        // resonance.
        _k = 2 - 1.96 * Clamp(resonance, 0, 1);
        _a1 = 1 / (1 + g * (g + _k));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }

    public double Low(double input)
    {
        Step(input, out var band, out var low);
        return low;
    }

    public double Band(double input)
    {
        Step(input, out var band, out _);
        // The raw band peaks at 1 / _k, so this brings the tuned frequency back to gain 1 at any
        // resonance.
        return band * _k;
    }

    public double High(double input)
    {
        Step(input, out var band, out var low);
        return input - _k * band - low;
    }

    /// <summary>The input with the region round the frequency raised (or lowered) by the gain.</summary>
    public double Peak(double input, double gain)
    {
        Step(input, out var band, out _);
        return input + band * _k * (gain - 1);
    }

    private void Step(double input, out double band, out double low)
    {
        var v3 = input - _s2;
        band = _a1 * _s1 + _a2 * v3;
        low = _s2 + _a2 * _s1 + _a3 * v3;
        _s1 = 2 * band - _s1;
        _s2 = 2 * low - _s2;
    }
}
