/*
 * Runs noise through a band filter and a pair of saw tones through a low filter while the cutoff,
 * tone pitch and loudness travel from their start to their end values over the note. Play does all
 * of it in one loop, retuning the filters every 32 samples and choosing the saw table every 256 to
 * save work. Left and right differ in noise, cutoff and tone detuning, and the result is added to
 * the shared buffer.
 */
namespace Composer;

/// <summary>Noise and tone that rise or fall through the whole note: risers, down-lifters, swells into a hit.</summary>
public sealed class Sweep(Settings s) : Instrument
{
    private readonly double _from = s["from", 300];
    private readonly double _to = s["to", 9000];
    private readonly double _noise = s["noise", 0.7];
    private readonly double _tone = s["tone", 0.15];
    private readonly double _toneFrom = s["tonefrom", 0];
    private readonly double _toneTo = s["toneto", 24];
    private readonly double _resonance = s["res", 0.5];
    private readonly double _shape = s["shape", 2];
    private readonly double _flutter = s["flutter", 0];
    /// <summary>
    /// Reverses the loudness curve alone; the cutoff and tone still go from their "from" to their
    /// "to" values.
    /// </summary>
    private readonly bool _falls = s["fall", 0] > 0;

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var left = new Noise(seed * 2 + 711);
        var right = new Noise(seed * 2 + 712);
        var start = StereoBuffer.Frames(note.Time);
        var count = StereoBuffer.Frames(note.Length);
        Filter l = default, r = default;
        double phase = 0, phase2 = 0, flutterPhase = 0;
        // Merely fills the variable: when tone is on, the first pass replaces it, as 0 % 256 is 0.
        var table = WaveTable.Saw.For(1000);
        for (var i = 0; i < count && start + i < into.Length; i++)
        {
            var t = (double)i / count;
            if (i % 32 == 0)
            {
                // Moves by equal ratios, not equal steps: from 300 to 9000 Hz the middle is about
                // 1643 Hz.
                var frequency = _from * Pow(_to / _from, t);
                l.Tune(frequency, _resonance);
                r.Tune(frequency * 1.08, _resonance);
            }
            // With a shape of 2, a quarter of the way in gives 0.0625 when rising and 0.5625 when
            // falling.
            var level = _falls ? Pow(1 - t, _shape) : Pow(t, _shape);
            // The last few milliseconds close without a click.
            level *= Min(1, (count - i) / 240.0) * Min(1, i / 240.0) * note.Velocity;
            if (_flutter > 0)
            {
                // The flutter speeds up to four times its initial rate by the end, and swings the
                // level between 0.2 and 1.
                flutterPhase += _flutter * (1 + 3 * t) / StereoBuffer.Rate;
                level *= 0.6 + 0.4 * Sin(2 * PI * flutterPhase);
            }
            double a = left.Next(), b = right.Next(), common = (a + b) * 0.5;
            var pitch = note.Pitch + _toneFrom + (_toneTo - _toneFrom) * t;
            var step = Note.Frequency(pitch) / StereoBuffer.Rate;
            // The two saws lie about 5 cents above and below the pitch.
            phase += step * 1.003;
            phase2 += step / 1.003;
            // Dropping the whole part keeps the phase below 1, as WaveTable.Read needs.
            phase -= (int)phase;
            phase2 -= (int)phase2;
            double toneL = 0, toneR = 0;
            if (_tone > 0)
            {
                if (i % 256 == 0)
                    table = WaveTable.Saw.For(Note.Frequency(pitch));
                toneL = WaveTable.Read(table, phase) * _tone;
                toneR = WaveTable.Read(table, phase2) * _tone;
            }
            into.Left[start + i] += (float)((l.Band((a * 0.6 + common * 0.6) * _noise) * 2 + l.Low(toneL)) * level);
            into.Right[start + i] += (float)((r.Band((b * 0.6 + common * 0.6) * _noise) * 2 + r.Low(toneR)) * level);
        }
    }
}
