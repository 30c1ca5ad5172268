/*
 * Renders each note from two carriers, one leaning to each side, whose phases are pushed by a
 * modulator and by a short second one, the strike. Separate envelopes drive the loudness and the
 * two depths, so the tone can lose its overtones before it fades. Pitch shortens decays and dulls
 * the sound, velocity and brightness sharpen it. Where a note sits between left and right comes
 * from PlaceOf, which relies on the average pitch found by the public Play.
 */
namespace Composer;

/// <summary>Two pairs of sine tones that bend each other: electric pianos, bells, mallets, hollow basses.</summary>
public sealed class FmSynth(Settings s) : Instrument
{
    private readonly double _ratio = s["ratio", 1];
    private readonly double _index = s["index", 1.5];
    private readonly double _indexDecay = s["idecay", 500] / 1000;
    private readonly double _indexRest = s["irest", 0.2];
    private readonly double _ratio2 = s["ratio2", 14];
    private readonly double _index2 = s["index2", 0];
    private readonly double _index2Decay = s["idecay2", 60] / 1000;
    private readonly double _carrier2 = s["carrier2", 1];
    private readonly double _feedback = s["feedback", 0];
    private readonly double _attack = s["attack", 1] / 1000;
    private readonly double _decay = s["decay", 2500] / 1000;
    private readonly double _sustain = s["sustain", 0];
    private readonly double _release = s["release", 300] / 1000;
    private readonly double _detune = s["detune", 4];
    private readonly double _tremolo = s["tremolo", 0];
    private readonly double _tremoloRate = s["tremrate", 4.5];
    private readonly double _touch = s["touch", 1];
    private readonly double _spread = s["spread", 0.5];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var start = StereoBuffer.Frames(note.Time);
        var held = StereoBuffer.Frames(note.Length);
        // High notes die sooner and are duller, as strings and bars do.
        var height = Pow(2, (60 - note.Pitch) / 24);
        // Pitch 84 has a height of 0.5 and decays in half the time; the clamp keeps extreme notes
        // between 0.3 and 2 times the setting.
        var amp = new Envelope(_attack, _decay * Clamp(height, 0.3, 2), _sustain, _release);
        var bend = new Envelope(0.0005, _indexDecay * Clamp(height, 0.3, 2), _indexRest, _release * 2);
        var bend2 = new Envelope(0.0005, _index2Decay, 0, 0.05);
        // Scales both modulation depths: velocity 0.75 is neutral, a brightness of 1 doubles them,
        // and low notes gain 1.3 times at most.
        var hardness = Pow(note.Velocity / 0.75, _touch) * Min(1.3, Sqrt(height)) * Pow(2, brightness.At(note.Time));
        var step = Note.Frequency(note.Pitch) / StereoBuffer.Rate;
        double a = 0, b = 0, m = 0, m2 = 0, last = 0;
        // One carrier goes down and the other up by this factor, so 4 cents put them 8 apart.
        var wide = Pow(2, _detune / 1200);
        var level = 0.2 + 0.8 * note.Velocity;
        var place = PlaceOf(note) * _spread * 0.5;
        // The overtones reach the other ear later, the tone itself does not.
        var apart = _spread * 0.3;

        for (var i = 0; start + i < into.Length; i++)
        {
            var volume = amp.Next(i < held);
            // The first test ends a released note; the second, rarer one also ends a note that is
            // still held but has already died away, as happens with a sustain of 0.
            if ((i & 63) == 0 && i > held && volume < 0.0005 || (i & 1023) == 1023 && volume < 0.0001)
                break;
            // Phases count in cycles, so a feedback of 0.1 shifts this sine by up to a tenth of a
            // cycle. The depths below are in radians.
            var modulator = Sin(2 * PI * (m + _feedback * last));
            var other = _spread == 0 ? modulator : Sin(2 * PI * (m + apart + _feedback * last));
            last = modulator;
            var depth = _index * hardness * bend.Next(i < held);
            var strike = Sin(2 * PI * m2) * _index2 * hardness * bend2.Next(i < held);
            var left = Sin(2 * PI * a + modulator * depth + strike);
            // The phases are not wrapped to one cycle: with a _carrier2 that isn't whole, a
            // wrapped b would jump here.
            var right = Sin(2 * PI * b * _carrier2 + other * depth + strike);
            m += step * _ratio;
            m2 += step * _ratio2;
            a += step / wide;
            b += step * wide;
            volume *= level;
            var sway = _tremolo == 0 ? 0 : _tremolo
                * Sin(2 * PI * _tremoloRate * (note.Time + (double)i / StereoBuffer.Rate));
            // Each side keeps 30% of the other carrier. The sway moves the sides in opposite
            // directions and follows song time, so overlapping notes swing together.
            into.Left[start + i] += (float)((left * 0.7 + right * 0.3) * volume * (1 + sway - place));
            into.Right[start + i] += (float)((right * 0.7 + left * 0.3) * volume * (1 - sway + place));
        }
    }
}
