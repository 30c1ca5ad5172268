/*
 * Shapes noise into three quick bursts over one slower room decay, and sends it through a resonant
 * band and a fixed higher one. Each side has its own noise and filters but shares a common part,
 * which keeps the clap wide yet centred. The held length of the note plays no role; the room level
 * alone ends the loop.
 */
namespace Composer;

/// <summary>Several hands that don't quite meet, then the room.</summary>
public sealed class Clap(Settings s) : Drum(s)
{
    private readonly double _tone = s["tone", 1250];
    private readonly double _length = s["length", 190] / 1000;
    private readonly double _gap = s["gap", 9] / 1000;

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var left = new Noise(seed * 2 + 311);
        var right = new Noise(seed * 2 + 312);
        var start = StereoBuffer.Frames(note.Time);
        Filter l = default, r = default, topL = default, topR = default;
        l.Tune(_tone * Tune, 0.45);
        // Slightly higher than the left, so that the two sides also differ in colour.
        r.Tune(_tone * Tune * 1.07, 0.45);
        topL.Tune(4200, 0.1);
        topR.Tune(4200, 0.1);
        var gap = StereoBuffer.Frames(_gap);
        double burstDecay = Decay(0.022), roomDecay = Decay(_length);
        double level = 1.4, room = 0.55;
        // From 0.55 down to 0.0005 takes just over the time given to Decay: about 193 ms for a
        // length of 190.
        for (var i = 0; room > 0.0005; i++)
        {
            // The first hand is the loudest: the ear puts the clap there.
            if (i == gap || i == gap * 2)
                level = 0.9;
            double a = left.Next(), b = right.Next();
            var common = (a + b) * 0.6;
            a = a * 0.5 + common;
            b = b * 0.5 + common;
            var volume = (level + room) * note.Velocity;
            Mix(into, start + i,
                (l.Band(a) * 2.2 + topL.Band(a) * 0.5) * volume,
                (r.Band(b) * 2.2 + topR.Band(b) * 0.5) * volume);
            level *= burstDecay;
            room *= roomDecay;
        }
    }
}
