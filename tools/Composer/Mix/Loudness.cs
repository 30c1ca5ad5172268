namespace Composer;

/// <summary>Loudness as broadcasters measure it (ITU-R BS.1770, gated), and the peak between the samples.</summary>
public static class Loudness
{
    /// <summary>Integrated loudness in LUFS.</summary>
    public static double Measure(StereoBuffer sound)
    {
        var loud = LoudBlocks(sound, 4, 10);
        return loud.Count == 0 ? -70 : Level(loud.Average());
    }

    /// <summary>From the quiet parts to the loud ones, in decibels (EBU Tech 3342).</summary>
    public static double Range(StereoBuffer sound)
    {
        var loud = LoudBlocks(sound, 30, 20);
        loud.Sort();
        return loud.Count == 0 ? 0 : Level(loud[(int)(0.95 * (loud.Count - 1))]) - Level(loud[(int)(0.1 * (loud.Count - 1))]);
    }

    /// <summary>
    /// The power of blocks that are so many tenths of a second long, but for those that lie too far below the others.
    /// </summary>
    private static List<double> LoudBlocks(StereoBuffer sound, int tenths, double gate)
    {
        var left = Weigh(sound.Left);
        var right = Weigh(sound.Right);
        const int Step = StereoBuffer.Rate / 10;
        var steps = new double[sound.Length / Step];
        for (var i = 0; i < steps.Length * Step; i++)
            steps[i / Step] += ((double)left[i] * left[i] + (double)right[i] * right[i]) / (tenths * Step);
        var blocks = new List<double>();
        for (var first = 0; first + tenths <= steps.Length; first++)
        {
            var power = 0.0;
            for (var i = first; i < first + tenths; i++)
                power += steps[i];
            if (Level(power) > -70)
                blocks.Add(power);
        }
        if (blocks.Count == 0)
            return blocks;
        var lowest = Level(blocks.Average()) - gate;
        return blocks.FindAll(b => Level(b) > lowest);
    }

    /// <summary>The highest peak of the signal at four times the rate, as a factor.</summary>
    public static double TruePeak(StereoBuffer sound) =>
        Max(Oversampling.Peaks(sound.Left).Max(), Oversampling.Peaks(sound.Right).Max());

    private static double Level(double power) => -0.691 + 10 * Log10(Max(power, 1e-12));

    private static float[] Weigh(float[] x)
    {
        // The two filters of the standard at 48 kHz: the head's shelf, then the low cut.
        var shelf = Biquad(x, 1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241,
            0.73248077421585);
        return Biquad(shelf, 1, -2, 1, -1.99004745483398, 0.99007225036621);
    }

    private static float[] Biquad(float[] x, double b0, double b1, double b2, double a1, double a2)
    {
        var y = new float[x.Length];
        double s1 = 0, s2 = 0;
        for (var i = 0; i < x.Length; i++)
        {
            var value = b0 * x[i] + s1;
            s1 = b1 * x[i] - a1 * value + s2;
            s2 = b2 * x[i] - a2 * value;
            y[i] = (float)value;
        }
        return y;
    }
}
