/*
 * Prepares band-limited cycles of the basic waves, so that oscillators can read them at any pitch
 * without harmonics folding back. The constructor builds twenty tables per wave through Build,
 * each for tones up to a higher limit and so with fewer harmonics. Callers pick a table with For
 * and sample it with Read, keeping the phase themselves. The waves are static and For returns the
 * stored array, so it must not be written to.
 */
namespace Composer;

/// <summary>
/// One cycle of a wave, kept once for every half octave with only the harmonics that fit below 20 kHz.
/// </summary>
public sealed class WaveTable
{
    private const int Size = 2048;
    private const double LowestTop = 30;

    public static readonly WaveTable Sine = new(n => n == 1 ? 1 : 0);
    public static readonly WaveTable Saw = new(n => 0.64 / n);
    public static readonly WaveTable Square = new(n => n % 2 == 1 ? 1.1 / n : 0);
    /// <summary>
    /// Odd harmonics with alternating signs, falling with the square: 0.9, -0.1, 0.036.
    /// </summary>
    public static readonly WaveTable Triangle = new(n => n % 2 == 1 ? (n % 4 == 1 ? 0.9 : -0.9) / (n * n) : 0);
    public static readonly WaveTable Organ =
        new(n => n switch { 1 => 0.5, 2 => 0.4, 3 => 0.25, 4 => 0.22, 6 => 0.1, 8 => 0.12, _ => 0 });
    public static readonly WaveTable Reed =
        new(n => n > 40 ? 0 : (n % 2 == 1 ? 0.7 : 0.22) / Pow(n, 0.9) * Exp(-n / 14.0));
    public static readonly WaveTable Glass =
        new(n => n switch { 1 => 0.7, 3 => 0.2, 5 => 0.22, 9 => 0.1, 14 => 0.07, _ => 0 });
    public static readonly WaveTable Brass = new(n => n > 60 ? 0 : 0.8 / n * (1 - Exp(-n / 2.0)) * 1.5);

    private readonly float[][] _levels;

    private WaveTable(Func<int, double> amplitude)
    {
        // Level 0 serves tones up to 30 Hz with 666 harmonics; the last would get none, and Build
        // raises that to 1.
        _levels = new float[20][];
        for (var level = 0; level < _levels.Length; level++)
            _levels[level] = Build(amplitude, (int)(20000 / (LowestTop * Pow(2, level / 2.0))));
    }

    public static WaveTable Named(string name) => name switch
    {
        "sine" => Sine,
        "saw" => Saw,
        "square" => Square,
        "triangle" => Triangle,
        "organ" => Organ,
        "reed" => Reed,
        "glass" => Glass,
        "brass" => Brass,
        _ => throw new FormatException($"There is no wave '{name}'."),
    };

    /// <summary>The table to read for a tone of this frequency.</summary>
    public float[] For(double frequency)
    {
        // Rounding up picks a table whose limit is not below the tone. 440 Hz gives 7.75, so level
        // 8, made for 480 Hz: its 41 harmonics reach 18040 Hz. Max keeps the logarithm finite at
        // zero or below.
        var level = (int)Ceiling(2 * Log2(Max(frequency, 1) / LowestTop));
        return _levels[Clamp(level, 0, _levels.Length - 1)];
    }

    /// <summary>The wave at a phase of 0 to 1.</summary>
    public static float Read(float[] table, double phase)
    {
        // Callers must wrap the phase, as values well above 1 run off the table.
        var position = phase * Size;
        var index = (int)position;
        var fraction = (float)(position - index);
        return table[index] + (table[index + 1] - table[index]) * fraction;
    }

    private static float[] Build(Func<int, double> amplitude, int harmonics)
    {
        // The two extra samples repeat the start of the cycle, so Read can interpolate past the
        // last one without wrapping, even at a phase of exactly 1.
        var sum = new double[Size + 2];
        harmonics = Clamp(harmonics, 1, Size / 2 - 1);
        for (var n = 1; n <= harmonics; n++)
        {
            var a = amplitude(n);
            if (a == 0)
                continue;
            // The upper harmonics fade a little, so that the cut-off edge doesn't ring.
            a *= 0.5 + 0.5 * Cos(PI * n / (harmonics + 1) * 0.7);
            // Steps a sine by rotating (x, y) through a fixed angle, so that Sin and Cos are
            // needed just once per harmonic.
            double step = 2 * PI * n / Size, c = Cos(step), s = Sin(step), x = 0, y = 1;
            for (var i = 0; i < sum.Length; i++)
            {
                sum[i] += a * x;
                (x, y) = (x * c + y * s, y * c - x * s);
            }
        }
        return Array.ConvertAll(sum, static v => (float)v);
    }
}
