namespace Brenko.Engine;

/// <summary>Changes the rate of a whole sound with a windowed sinc filter: no aliases, and the highs stay.</summary>
internal static class Resampler
{
    private const int ZeroCrossings = 24;
    private const int StepsPerCrossing = 512;

    private static readonly float[] Kernel = MakeKernel();

    public static float[] Convert(float[] samples, int channels, int fromRate, int toRate)
    {
        var frames = samples.Length / channels;
        var result = new float[(int)Math.Max(1, frames * (long)toRate / fromRate) * channels];
        // Going down, the filter widens so that it stops what the new rate can't hold.
        var scale = Math.Min(1.0, toRate / (double)fromRate);
        var reach = ZeroCrossings / scale;
        for (var i = 0; i < result.Length / channels; i++)
        {
            var centre = i * (double)fromRate / toRate;
            var first = Math.Max(0, (int)Math.Ceiling(centre - reach));
            var last = Math.Min(frames - 1, (int)(centre + reach));
            for (var from = first; from <= last; from++)
            {
                var weight = Weight(Math.Abs(from - centre) * scale) * (float)scale;
                for (var c = 0; c < channels; c++) result[i * channels + c] += samples[from * channels + c] * weight;
            }
        }
        return result;
    }

    private static float Weight(double crossings)
    {
        var at = crossings * StepsPerCrossing;
        var step = (int)at;
        return Kernel[step] + (Kernel[step + 1] - Kernel[step]) * (float)(at - step);
    }

    private static float[] MakeKernel()
    {
        var kernel = new float[ZeroCrossings * StepsPerCrossing + 2];
        kernel[0] = 1f;
        for (var i = 1; i < ZeroCrossings * StepsPerCrossing; i++)
        {
            var x = Math.PI * i / StepsPerCrossing;
            var at = x / ZeroCrossings;
            // Blackman: its side lobes lie below what 16 bits hold.
            kernel[i] = (float)(Math.Sin(x) / x * (0.42 + 0.5 * Math.Cos(at) + 0.08 * Math.Cos(2 * at)));
        }
        return kernel;
    }
}
