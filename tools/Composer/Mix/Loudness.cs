namespace Composer;

/// <summary>Loudness as broadcasters measure it (ITU-R BS.1770, gated), and the peak between the samples.</summary>
public static class Loudness
{
    /// <summary>Integrated loudness in LUFS.</summary>
    public static double Measure(StereoBuffer sound)
    {
        var left = Weigh(sound.Left);
        var right = Weigh(sound.Right);
        const int Step = StereoBuffer.Rate / 10;
        var blocks = new List<double>();
        for (var start = 0; start + 4 * Step <= sound.Length; start += Step)
        {
            double sum = 0;
            for (var i = start; i < start + 4 * Step; i++)
                sum += (double)left[i] * left[i] + (double)right[i] * right[i];
            blocks.Add(sum / (4 * Step));
        }
        var loud = blocks.Where(static b => Level(b) > -70).ToList();
        if (loud.Count == 0)
            return -70;
        var gate = Level(loud.Average()) - 10;
        return Level(loud.Where(b => Level(b) > gate).Average());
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
