namespace Composer;

/// <summary>
/// All drums together, pressed until each stroke is as loud as the last: mixed in below the drums themselves, this lets the
/// soft strokes and the room be heard, and makes one kit of them.
/// </summary>
public static class Press
{
    private const double Ratio = 8;

    /// <summary>The pressed copy, so many times as loud as the drums are.</summary>
    public static StereoBuffer Process(StereoBuffer drums, double amount)
    {
        var copy = new StereoBuffer(drums.Length);
        var loudness = Loudness.Measure(drums);
        if (loudness <= -70 || amount <= 0)
            return copy;
        var threshold = Pow(10, (loudness - 10) / 20);
        double attack = 1 - Exp(-1 / (0.003 * StereoBuffer.Rate)), release = 1 - Exp(-1 / (0.12 * StereoBuffer.Rate)), level = 0;
        Filter left = default, right = default;
        // The deepest bass would press all that sounds with it.
        left.Tune(110, 0);
        right.Tune(110, 0);
        for (var i = 0; i < drums.Length; i++)
        {
            double l = left.High(drums.Left[i]), r = right.High(drums.Right[i]);
            var peak = Max(Abs(l), Abs(r));
            level += (peak - level) * (peak > level ? attack : release);
            var gain = level > threshold ? Pow(level / threshold, 1 / Ratio - 1) : 1;
            copy.Left[i] = (float)(l * gain);
            copy.Right[i] = (float)(r * gain);
        }
        copy.Scale((float)(amount * Pow(10, (loudness - Loudness.Measure(copy)) / 20)));
        return copy;
    }
}
