/*
 * Adds up square tones and noise, thins them with two high-passes in a row per side, and fades the
 * result with a decay set by length and velocity. The metal is the same on both sides, while the
 * noise is partly separate and gives the width. A sine, the ping, joins after the filters with a
 * shorter decay of its own. The main level alone ends the loop.
 */
namespace Composer;

/// <summary>Metal: six unrelated square tones and noise above a high-pass. Hats, rides, crashes, shakers.</summary>
public sealed class Cymbal(Settings s) : Drum(s)
{
    private static readonly double[] Partials = [205.3, 304.4, 369.6, 522.7, 540, 800];

    private readonly double _length = s["length", 60] / 1000;
    private readonly double _metal = s["metal", 0.6];
    private readonly double _hiss = s["hiss", 0.5];
    private readonly double _floor = s["floor", 7000];
    private readonly double _ping = s["ping", 0];
    private readonly double _attack = s["attack", 0.2] / 1000;

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var left = new Noise(seed * 2 + 911);
        var right = new Noise(seed * 2 + 912);
        var start = StereoBuffer.Frames(note.Time);
        Filter l = default, r = default, l2 = default, r2 = default;
        // Read once, at the start of the stroke: a brightness of 1 lifts 7000 Hz to 14000.
        var floor = _floor * Pow(2, brightness.At(note.Time));
        l.Tune(floor, 0.2);
        r.Tune(floor, 0.2);
        l2.Tune(floor * 0.8, 0);
        r2.Tune(floor * 0.8, 0);
        // A softer stroke also rings shorter.
        double decay = Decay(_length * (0.5 + 0.5 * note.Velocity)), level = 1, ping = _ping,
            pingDecay = Decay(_length * 0.5);
        Span<double> phases = stackalloc double[Partials.Length];
        for (var i = 0; level > 0.0008; i++)
        {
            double metal = 0;
            for (var p = 0; p < phases.Length; p++)
            {
                phases[p] += Partials[p] * 1.9 * Tune / StereoBuffer.Rate;
                phases[p] -= (int)phases[p];
                // The first half of the cycle counts as 1, the second as -1, which makes a square
                // wave of the phase.
                metal += phases[p] < 0.5 ? 1 : -1;
            }
            // Six tones reach 6 at most, so the default metal of 0.6 peaks at about 0.8.
            metal *= _metal * 0.22;
            // Mixed in behind the high-passes, because its 3140 Hz lie below the default floor and
            // would be mostly lost in them.
            var bell = ping * Sin(2 * PI * 3140 * Tune * i / StereoBuffer.Rate) * 0.3;
            ping *= pingDecay;
            double a = left.Next(), b = right.Next(), common = (a + b) * 0.5;
            var rise = Min(1, i / (_attack * StereoBuffer.Rate));
            var volume = level * rise * note.Velocity;
            Mix(into, start + i,
                (l2.High(l.High(metal + (a * 0.6 + common * 0.5) * _hiss)) + bell) * volume,
                (r2.High(r.High(metal + (b * 0.6 + common * 0.5) * _hiss)) + bell) * volume);
            level *= decay;
        }
    }
}
