/*
 * Sums two falling sine modes with band-limited noise for the wires and a brief snap, then
 * saturates and mixes the hit frame by frame. Left and right have noise and filters of their own
 * but share the skin tone, so the drum stays centred while the rattle spreads. The note's length
 * is not read: the decays alone decide how long a hit lasts.
 */
namespace Composer;

/// <summary>Two tuned modes of the skin and the rattle of the wires below it.</summary>
public sealed class Snare(Settings s) : Drum(s)
{
    private readonly double _pitch = s["pitch", 185];
    private readonly double _body = s["body", 0.7];
    private readonly double _bodyTime = s["bodytime", 130] / 1000;
    private readonly double _wires = s["wires", 0.8];
    private readonly double _wiresTime = s["wirestime", 210] / 1000;
    private readonly double _tone = s["tone", 5200];
    private readonly double _snap = s["snap", 0.6];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var left = new Noise(seed * 2 + 11);
        var right = new Noise(seed * 2 + 12);
        var start = StereoBuffer.Frames(note.Time);
        double skin = _body, wires = _wires, snap = _snap, phase = 0, phase2 = 0, bend = 0.6;
        var pitch = _pitch * Tune * Vary(ref left, 0.015);
        double skinDecay = Decay(_bodyTime * Vary(ref left, 0.06)), wireDecay = Decay(_wiresTime * Vary(ref right, 0.06)), snapDecay = Decay(0.016);
        Filter l = default, r = default, lowL = default, lowR = default;
        var tone = _tone * (0.45 + 0.65 * note.Velocity) * Vary(ref right, 0.04);
        l.Tune(tone, 0.1);
        r.Tune(tone, 0.1);
        lowL.Tune(700, 0);
        lowR.Tune(700, 0);
        // Skin and wires must both have died away, so the slower of them sets the end.
        for (var i = 0; skin + wires > 0.0005; i++)
        {
            phase += pitch * (1 + bend) / StereoBuffer.Rate;
            phase2 += pitch * 1.72 * (1 + bend * 0.5) / StereoBuffer.Rate;
            // The pitch starts at 1.6 times its resting value and the bend halves about every 10
            // ms; the upper mode bends half as far.
            bend *= 0.9985;
            var x = (Sin(2 * PI * phase) + 0.45 * Sin(2 * PI * phase2)) * skin;
            double a = left.Next(), b = right.Next();
            // Mixing in noise common to both sides keeps the rattle from falling apart into two
            // separate sources.
            var common = (a + b) * 0.5;
            var rattle = wires + snap;
            var outL = x + lowL.High(l.Band(a * 0.5 + common * 0.7)) * rattle * 2.2 + common * snap * 0.35;
            var outR = x + lowR.High(r.Band(b * 0.5 + common * 0.7)) * rattle * 2.2 + common * snap * 0.35;
            skin *= skinDecay;
            wires *= wireDecay;
            snap *= snapDecay;
            // Applied after Tanh, so velocity doesn't alter the saturation. A velocity of 0.5
            // gives 0.2 + 0.1 = 0.3.
            var level = note.Velocity * note.Velocity * 0.8 + note.Velocity * 0.2;
            Mix(into, start + i, Tanh(outL * 1.3) * level, Tanh(outR * 1.3) * level);
        }
    }
}
