/*
 * Drives a falling sine through a soft clipper, adds a burst of filtered noise, and puts the same
 * signal on both sides. One seeded generator supplies the small changes of length and pitch first
 * and the click's noise afterwards, so reordering those draws changes the sound. The body level
 * ends the loop.
 */
namespace Composer;

/// <summary>A sine that falls into its pitch, with a click on top and some grit.</summary>
public sealed class Kick(Settings s) : Drum(s)
{
    private readonly double _low = s["low", 48];
    private readonly double _sweep = s["sweep", 5];
    private readonly double _sweepTime = s["sweeptime", 28] / 1000;
    private readonly double _length = s["length", 380] / 1000;
    private readonly double _click = s["click", 0.5];
    private readonly double _drive = s["drive", 1.5];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var chance = new Noise(seed);
        var start = StereoBuffer.Frames(note.Time);
        var body = 1.0;
        var fall = Exp(-1 / (_sweepTime * StereoBuffer.Rate));
        var decay = Decay(_length * Vary(ref chance, 0.04));
        var low = _low * Tune * Vary(ref chance, 0.012);
        var clickDecay = Decay(0.012);
        // Counts in multiples of the low pitch: at velocity 1 a sweep of 5 starts 48 Hz at six
        // times that, 288 Hz.
        double pitch = _sweep * (0.7 + 0.3 * note.Velocity), click = _click * note.Velocity, phase = 0;
        Filter clickTone = default;
        clickTone.Tune(1800 + 2000 * note.Velocity, 0.3);
        for (var i = 0; body > 0.0005; i++)
        {
            phase += low * (1 + pitch) / StereoBuffer.Rate;
            pitch *= fall;
            // The body holds for a moment before it dies: this is what makes it heavy.
            if (i > _length * 0.25 * StereoBuffer.Rate)
                body *= decay;
            // The divisor brings the peak of a full body to 1 at any drive; as the body fades, the
            // clipping eases too.
            var x = Tanh(Sin(2 * PI * phase) * body * _drive * 1.4) / Tanh(_drive * 1.4);
            x += clickTone.Band(chance.Next()) * click * 2.5;
            click *= clickDecay;
            x *= 0.3 + 0.7 * note.Velocity;
            // Fades in over 24 samples, as the noise would otherwise start with a jump.
            if (i < 24)
                x *= i / 24.0;
            Mix(into, start + i, x, x);
        }
    }
}
