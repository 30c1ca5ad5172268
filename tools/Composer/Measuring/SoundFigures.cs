using GameSystems.TrackPlayback;

namespace Composer.Measuring;

/// <summary>What can be measured of a record's sound, to compare it with others and with what it was.</summary>
/// <param name="Bass">Share of the energy below 120 Hz.</param>
/// <param name="Top">Share of the energy above 4 kHz.</param>
/// <param name="Width">The sides beside the middle.</param>
/// <param name="Range">Decibels between quiet and loud moments (EBU Tech 3342).</param>
/// <param name="StandsOut">Decibels by which the tune that hands play rises above what sounded just before, over 32 bands.</param>
public sealed record SoundFigures(double Bass, double Top, double Width, double Range, double StandsOut)
{
    private const int Window = 2048;
    private const int Bands = 32;

    public static SoundFigures Of(StereoBuffer sound, Song song)
    {
        var transform = new FourierTransform(Window);
        double all = 0, bass = 0, top = 0, middle = 0, sides = 0;
        var power = new double[Window / 2];
        for (var at = 0; at + Window <= sound.Length; at += Window / 2)
        {
            Measure(transform, sound, at, power);
            for (var k = 1; k < power.Length; k++)
            {
                var frequency = (double)k * StereoBuffer.Rate / Window;
                all += power[k];
                bass += frequency < 120 ? power[k] : 0;
                top += frequency > 4000 ? power[k] : 0;
            }
        }
        for (var i = 0; i < sound.Length; i++)
        {
            middle += Pow(sound.Left[i] + sound.Right[i], 2);
            sides += Pow(sound.Left[i] - sound.Right[i], 2);
        }
        return new SoundFigures(bass / all, top / all, Sqrt(sides / middle), Loudness.Range(sound), MeasureTune(transform, sound, song));
    }

    private static double MeasureTune(FourierTransform transform, StereoBuffer sound, Song song)
    {
        var times = song.Sections.SelectMany(static section => section.Chart.Where(static part => part.Role == ChartRole.Tune)
                .SelectMany(static part => part.Voices)
                .SelectMany(voice => voice.NotesBetween(section.Start, section.End)))
            .Select(static note => StereoBuffer.Frames(note.Time)).Distinct()
            .Where(at => at >= Window && at + Window <= sound.Length).ToList();
        double[] before = new double[Window / 2], after = new double[Window / 2];
        var sum = 0.0;
        foreach (var at in times)
        {
            Measure(transform, sound, at - Window, before);
            Measure(transform, sound, at, after);
            for (var band = 0; band < Bands; band++)
            {
                var (from, to) = (Bin(band), Max(Bin(band) + 1, Bin(band + 1)));
                var rise = 10 * Log10((after[from..to].Sum() + 1e-9) / (before[from..to].Sum() + 1e-9));
                sum += Max(0, rise) / Bands;
            }
        }
        return times.Count == 0 ? 0 : sum / times.Count;

        static int Bin(int band) => (int)Ceiling(60 * Pow(16000.0 / 60, (double)band / Bands) * Window / StereoBuffer.Rate);
    }

    private static void Measure(FourierTransform transform, StereoBuffer sound, int at, double[] power)
    {
        // Both sides at once, one as the real part and one as the imaginary: together they hold all of the energy.
        float[] real = new float[Window], imaginary = new float[Window];
        for (var i = 0; i < Window; i++)
        {
            var window = 0.5f - 0.5f * MathF.Cos(2 * MathF.PI * i / Window);
            (real[i], imaginary[i]) = (sound.Left[at + i] * window, sound.Right[at + i] * window);
        }
        transform.Forward(real, imaginary);
        for (var k = 1; k < power.Length; k++)
        {
            var mirror = Window - k;
            power[k] = real[k] * real[k] + imaginary[k] * imaginary[k] + real[mirror] * real[mirror] + imaginary[mirror] * imaginary[mirror];
        }
    }
}
