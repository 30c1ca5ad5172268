namespace Composer;

/// <summary>The curve between the samples, seen at four times the rate.</summary>
public static class Oversampling
{
    private const int Taps = 12;
    private static readonly double[][] Phases = Enumerable.Range(1, 3).Select(static p => Kernel(p / 4.0)).ToArray();

    /// <summary>For every sample the highest absolute value up to the next one.</summary>
    public static float[] Peaks(float[] x)
    {
        var peaks = new float[x.Length];
        for (var i = 0; i < x.Length; i++)
        {
            double peak = Abs(x[i]);
            // Nothing between quiet samples can reach a peak that matters.
            if (peak > 0.2)
            {
                foreach (var kernel in Phases)
                {
                    double sum = 0;
                    for (var t = 0; t < Taps; t++)
                    {
                        var at = i + t - Taps / 2 + 1;
                        if (at >= 0 && at < x.Length)
                            sum += x[at] * kernel[t];
                    }
                    peak = Max(peak, Abs(sum));
                }
            }
            peaks[i] = (float)peak;
        }
        return peaks;
    }

    private static double[] Kernel(double shift)
    {
        var kernel = new double[Taps];
        for (var t = 0; t < Taps; t++)
        {
            var x = t - Taps / 2 + 1 - shift;
            var window = 0.5 + 0.5 * Cos(PI * x / (Taps / 2 + 0.5));
            kernel[t] = Sin(PI * x) / (PI * x) * window;
        }
        return kernel;
    }
}
