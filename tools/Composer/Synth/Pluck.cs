/*
 * Plays a note as two noise-filled delay lines that are read round and round, each pass damping
 * and tuning what goes back in. Play calls String twice, with different seeds, opposite detuning
 * and mirrored left and right gains, which gives the width. String fills and shapes the line,
 * scales it to a fixed loudness, then runs the loop and adds the output to the shared buffer.
 */
namespace Composer;

/// <summary>A string that is plucked and rings: guitars, harps, muted basses.</summary>
public sealed class Pluck(Settings s) : Instrument
{
    private readonly double _ring = s["ring", 2.5];
    private readonly double _bright = s["tone", 0.6];
    private readonly double _place = s["place", 0.18];
    private readonly double _release = s["release", 120] / 1000;
    private readonly double _body = s["body", 0.3];
    private readonly double _mute = s["mute", 0];
    private readonly double _wide = s["spread", 0.5];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var place = PlaceOf(note) * _wide * 0.25;
        // With a spread of 1 and a centred note the gains are 1 and 0 here, 0 and 1 for the second
        // string; with a spread of 0 both sit at 0.5.
        String(note, into, brightness, seed * 2 + 1, 0.5 + _wide / 2 - place, 0.5 - _wide / 2 + place, -1.5);
        String(note, into, brightness, seed * 2 + 2, 0.5 - _wide / 2 - place, 0.5 + _wide / 2 + place, 1.5);
    }

    private void String(Note note, StereoBuffer into, Lane brightness, uint seed, double left, double right,
        double cents)
    {
        var chance = new Noise(seed + 2003);
        var period = StereoBuffer.Rate / Note.Frequency(note.Pitch + cents / 100);
        var soft = Clamp(1 - _bright * (0.55 + 0.6 * note.Velocity) * Pow(2, brightness.At(note.Time) * 0.5), 0.02,
            0.95);
        // The damping filter itself delays a little: the line is shorter by that much.
        var damp = 0.12 + 0.35 * (1 - _bright) + _mute * 0.35;
        // Line, allpass and damping filter together must delay by one period. At 440 Hz the period
        // is 109.09 samples; a damp of 0.26 leaves 108.83, so the line holds 108 and the allpass
        // supplies the remaining 0.83.
        var exact = period - damp - 0.0001;
        var length = (int)exact;
        var fraction = exact - length;
        var allpass = (1 - fraction) / (1 + fraction);
        var line = new double[length];
        double smooth = 0, mean = 0;
        for (var i = 0; i < length; i++)
        {
            smooth += (chance.Next() - smooth) * (1 - soft);
            line[i] = smooth;
            mean += smooth / length;
        }
        // Plucked at one place, the string lacks the tones that rest there.
        var shift = Max(1, (int)(length * _place));
        // The difference goes to a second array because the index wraps round and must still find
        // unshaped values.
        var shaped = new double[length];
        var energy = 0.0;
        for (var i = 0; i < length; i++)
        {
            shaped[i] = line[i] - line[(i + length - shift) % length];
            energy += shaped[i] * shaped[i];
        }
        // Brings the line to an RMS of 0.35 whatever the noise and the plucking place; the tiny
        // term prevents a division by zero.
        var scale = 0.35 / Sqrt(energy / length + 1e-9);
        for (var i = 0; i < length; i++)
            line[i] = shaped[i] * scale;

        var start = StereoBuffer.Frames(note.Time);
        var held = StereoBuffer.Frames(note.Length);
        // The loss applies once per round. After the ring time the rounds multiply to 0.001, and a
        // full mute shortens that time to a tenth.
        var loss = Pow(10, -3 * period / (_ring * (1 - 0.9 * _mute) * StereoBuffer.Rate));
        var release = Exp(-6.9 / (_release * StereoBuffer.Rate));
        double level = 0.25 + 0.75 * note.Velocity, last = 0, allX = 0, allY = 0;
        Filter body = default;
        body.Tune(210, 0.6);
        // Ends at the buffer's end, when the release has faded, or at 1.2 ring times, whichever
        // comes first.
        for (int i = 0, at = 0; start + i < into.Length && level > 0.0005 && i < _ring * 1.2 * StereoBuffer.Rate; i++)
        {
            var value = line[at];
            var damped = value * (1 - damp) + last * damp;
            last = value;
            var tuned = allpass * (damped - allY) + allX;
            (allX, allY) = (damped, tuned);
            line[at] = tuned * loss;
            if (++at == length)
                at = 0;
            if (i > held)
                level *= release;
            var x = (value + body.Band(value) * _body * 2) * level * Min(1, i / 12.0);
            into.Left[start + i] += (float)(x * left);
            into.Right[start + i] += (float)(x * right);
        }
    }
}
