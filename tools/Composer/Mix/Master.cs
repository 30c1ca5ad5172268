namespace Composer;

/// <summary>The last stage: clean bottom, glue, warmth, the wanted loudness, and no peak above the ceiling.</summary>
public static class Master
{
    public const double UsualCeiling = -3;

    public static void Process(StereoBuffer sound, double loudness, double ceiling = UsualCeiling)
    {
        Clean(sound);
        Balance(sound);
        Compress(sound);
        for (var round = 0; round < 4; round++)
        {
            var missing = loudness - Loudness.Measure(sound);
            if (Abs(missing) < 0.1 && round > 0)
                break;
            sound.Scale((float)Pow(10, missing / 20));
            Limit(sound, (float)Pow(10, ceiling / 20));
        }
    }

    /// <summary>
    /// Cuts what no speaker plays and the hiss above all tones, puts the bass in the middle and the rest further out.
    /// </summary>
    private static void Clean(StereoBuffer sound)
    {
        Filter lowL = default, lowR = default, topL = default, topR = default, side = default;
        lowL.Tune(27, 0.3);
        lowR.Tune(27, 0.3);
        topL.Tune(17000, 0);
        topR.Tune(17000, 0);
        side.Tune(130, 0);
        for (var i = 0; i < sound.Length; i++)
        {
            double l = topL.Low(lowL.High(sound.Left[i])), r = topR.Low(lowR.High(sound.Right[i]));
            double mid = (l + r) / 2, wide = side.High((l - r) / 2) * 1.2;
            sound.Left[i] = (float)(mid + wide);
            sound.Right[i] = (float)(mid - wide);
        }
    }

    /// <summary>
    /// Leans the sum towards the balance that ears know from records: octave bands from 40 Hz, in decibels against
    /// each other. Only two thirds of what is missing is given, and never much, so that every song keeps its own colour.
    /// </summary>
    private static void Balance(StereoBuffer sound)
    {
        ReadOnlySpan<double> usual = [5.5, 6, 4, 1.8, 0, -1.8, -3.6, -5, -12];
        Span<double> found = stackalloc double[usual.Length];
        var offset = 0.0;
        for (var band = 0; band < usual.Length; band++)
        {
            found[band] = BandLevel(sound, 60 * Pow(2, band));
            offset += (usual[band] - found[band]) / usual.Length;
        }
        for (var band = 0; band < usual.Length; band++)
        {
            var gain = Pow(10, Clamp((usual[band] - found[band] - offset) * 0.65, -3.5, 3.5) / 20);
            Filter left = default, right = default;
            left.Tune(60 * Pow(2, band), 0.15);
            right.Tune(60 * Pow(2, band), 0.15);
            for (var i = 0; i < sound.Length; i++)
            {
                sound.Left[i] = (float)left.Peak(sound.Left[i], gain);
                sound.Right[i] = (float)right.Peak(sound.Right[i], gain);
            }
        }
    }

    private static double BandLevel(StereoBuffer sound, double frequency)
    {
        Filter first = default, second = default;
        first.Tune(frequency, 0.3);
        second.Tune(frequency, 0.3);
        double sum = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var x = second.Band(first.Band((sound.Left[i] + sound.Right[i]) / 2));
            sum += x * x;
        }
        return 10 * Log10(sum / sound.Length + 1e-12);
    }

    /// <summary>Slow and gentle: 2 to 1 above a level that follows from the song's own.</summary>
    private static void Compress(StereoBuffer sound)
    {
        sound.Scale((float)Pow(10, (-16 - Loudness.Measure(sound)) / 20));
        double level = 0, reduction = 0;
        Filter low = default;
        low.Tune(110, 0);
        double attack = 1 - Exp(-1 / (0.02 * StereoBuffer.Rate)), release = 1 - Exp(-1 / (0.18 * StereoBuffer.Rate));
        for (var i = 0; i < sound.Length; i++)
        {
            // The detector doesn't hear the deepest bass, so the kick doesn't pump everything.
            var x = low.High((sound.Left[i] + sound.Right[i]) / 2);
            level += (x * x - level) * 0.0008;
            var over = 10 * Log10(level + 1e-9) + 15;
            var wanted = over <= -4 ? 0 : over >= 4 ? over / 2 : (over + 4) * (over + 4) / 32;
            reduction += (wanted - reduction) * (wanted > reduction ? attack : release);
            var gain = Pow(10, -reduction / 20);
            sound.Left[i] = (float)Warm(sound.Left[i] * gain);
            sound.Right[i] = (float)Warm(sound.Right[i] * gain);
        }
    }

    private static double Warm(double x)
    {
        var size = Abs(x);
        return size < 0.35 ? x : Sign(x) * (0.35 + 0.33 * Tanh((size - 0.35) / 0.33));
    }

    /// <summary>Looks ahead for peaks and turns the volume down before they come.</summary>
    private static void Limit(StereoBuffer sound, float ceiling)
    {
        var left = Oversampling.Peaks(sound.Left);
        var right = Oversampling.Peaks(sound.Right);
        const int Ahead = 96;
        var needed = new float[sound.Length];
        for (var i = 0; i < needed.Length; i++)
            needed[i] = Min(1, ceiling / Max(Max(left[i], right[i]), 1e-6f));

        var window = new LinkedList<int>();
        var release = (float)(1 - Exp(-1 / (0.07 * StereoBuffer.Rate)));
        float held = 1, sum = Ahead;
        var recent = new float[Ahead];
        Array.Fill(recent, 1);
        for (var i = 0; i < sound.Length + Ahead; i++)
        {
            // The smallest gain of the coming moment...
            if (i < needed.Length)
            {
                while (window.Last is { } last && needed[last.Value] >= needed[i])
                    window.RemoveLast();
                window.AddLast(i);
            }
            while (window.First is { } first && first.Value < i - 2 * Ahead)
                window.RemoveFirst();
            var least = window.First is { } f ? needed[f.Value] : 1;
            held = least < held ? least : held + (least - held) * release;
            // ...reached in a smooth slope instead of a step.
            sum += held - recent[i % Ahead];
            recent[i % Ahead] = held;
            var at = i - Ahead;
            if (at < 0)
                continue;
            var gain = Min(sum / Ahead, 1);
            sound.Left[at] *= gain;
            sound.Right[at] *= gain;
        }
    }
}
