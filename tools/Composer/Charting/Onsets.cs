using GameSystems.TrackPlayback;

namespace Composer.Charting;

/// <summary>
/// Finds where something begins to sound in finished music: moments at which many frequencies grow louder at once.
/// </summary>
public sealed class Onsets
{
    private const int Window = 512;
    private const int Hop = 96;

    /// <summary>A spectrum is compared with the one so many hops before it.</summary>
    private const int Lag = 3;

    /// <summary>Quiet frequencies count nearly as much as loud ones: a high bell is heard over a bass.</summary>
    private const float Evenness = 0.3f;

    /// <summary>Of several within so many seconds only the strongest is an onset.</summary>
    private const double Reach = 0.04;

    private readonly List<double> _times = [];

    public Onsets(StereoBuffer sound)
    {
        var growth = MeasureGrowth(sound);
        var reach = (int)(Reach * StereoBuffer.Rate / Hop);
        for (var i = 0; i < growth.Length; i++)
        {
            var isPeak = growth[i] > 0;
            for (var j = Max(0, i - reach); isPeak && j <= Min(growth.Length - 1, i + reach); j++)
                isPeak = growth[j] <= growth[i];
            if (!isPeak)
                continue;
            // Between the two windows whose difference is greatest.
            _times.Add(((i - Lag / 2.0) * Hop + Window / 2.0) / StereoBuffer.Rate);
        }
    }

    /// <summary>Seconds to the nearest onset.</summary>
    public double DistanceFrom(double time) => Abs(Nearest(time) - time);

    public double Nearest(double time)
    {
        var i = _times.BinarySearch(time);
        if (i < 0)
            i = ~i;
        var after = i < _times.Count ? _times[i] : double.MaxValue;
        var before = i > 0 ? _times[i - 1] : double.MinValue;
        return after - time < time - before ? after : before;
    }

    private static float[] MeasureGrowth(StereoBuffer sound)
    {
        var growth = new float[Max(0, (sound.Length - Window) / Hop)];
        // Bins in groups, narrow below and wide above, as ears hear them.
        var edges = Enumerable.Range(0, 41).Select(static i => (int)Round(Pow(Window / 2.0, i / 40.0))).Distinct()
            .ToArray();
        Parallel.For(0, 8, part =>
        {
            var transform = new FourierTransform(Window);
            float[] real = new float[Window], imaginary = new float[Window];
            var recent = new float[Lag + 1][];
            var (first, last) = (growth.Length * part / 8, growth.Length * (part + 1) / 8);
            for (var i = Max(0, first - Lag); i < last; i++)
            {
                for (var n = 0; n < Window; n++)
                {
                    var sum = sound.Left[i * Hop + n] + sound.Right[i * Hop + n];
                    real[n] = sum * (0.5f - 0.5f * MathF.Cos(2 * MathF.PI * n / Window));
                }
                Array.Clear(imaginary);
                transform.Forward(real, imaginary);
                var bands = new float[edges.Length - 1];
                for (var b = 0; b < bands.Length; b++)
                {
                    for (var k = edges[b]; k < edges[b + 1]; k++)
                        bands[b] += real[k] * real[k] + imaginary[k] * imaginary[k];
                    bands[b] = MathF.Pow(bands[b], Evenness / 2);
                }
                var before = recent[(i + 1) % (Lag + 1)];
                recent[i % (Lag + 1)] = bands;
                if (i < first || before == null)
                    continue;
                for (var b = 0; b < bands.Length; b++)
                    growth[i] += Max(0, bands[b] - before[b]) / bands.Length;
            }
        });
        return growth;
    }
}
