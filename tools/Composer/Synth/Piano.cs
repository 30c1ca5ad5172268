/*
 * Builds a struck note by adding decaying sine partials, two detuned strings to each, into a left
 * and a right work array. Play first derives the number of partials, the decay and the dullness
 * from pitch, velocity and the brightness lane. It then shapes the summed tone with a short rise,
 * a filtered hammer noise and a release, and adds the result to the shared buffer, so that notes
 * can overlap.
 */
namespace Composer;

/// <summary>
/// Struck strings: many slightly stretched tones, the high ones dying first, and the felt of the hammer. Two ears hear them,
/// one a little nearer to the low strings.
/// </summary>
public sealed class Piano(Settings s) : Instrument
{
    private readonly double _length = s["length", 6];
    private readonly double _soft = s["soft", 0.5];
    private readonly double _release = s["release", 180] / 1000;
    private readonly double _hammer = s["hammer", 0.25];
    private readonly double _stretch = s["stretch", 0.0004];
    private readonly double _spread = s["spread", 0.5];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var chance = new Noise(seed + 31);
        var start = StereoBuffer.Frames(note.Time);
        var held = StereoBuffer.Frames(note.Length);
        var frequency = Note.Frequency(note.Pitch);
        // Lower notes get more partials: 440 Hz gives 9000 / 440 = 20, while 100 Hz would give 90
        // and is held to 28.
        var count = (int)Clamp(9000 / frequency, 3, 28);
        // Pitch 57 rings for the full length setting, pitch 72 for half of it and pitch 42 for
        // twice as long.
        var decay = _length * Pow(2, (57 - note.Pitch) / 15);
        // At 1.2 release times the level has fallen to about 0.00025, so little is cut off. A note
        // that starts beyond the buffer gives a total of zero or less and is dropped.
        var total = Min(into.Length - start, held + StereoBuffer.Frames(_release * 1.2));
        if (total <= 0)
            return;
        var dull = (0.16 + 0.5 * _soft) * (1.5 - note.Velocity) * Pow(2, -brightness.At(note.Time));
        var place = PlaceOf(note) * _spread * 0.3;
        var left = new double[total];
        var right = new double[total];
        for (var n = 1; n <= count; n++)
        {
            // Stiffness sharpens the upper partials: with a stretch of 0.0004 the tenth lies at 10
            // * Sqrt(1.04), about 2% above the pure harmonic.
            var tone = frequency * n * Sqrt(1 + _stretch * n * n);
            var strength = Exp(-(n - 1) * dull) / Sqrt(n) * Abs(Sin(PI * n * 0.123)) * 2.2;
            // This must skip and not stop: the sine factor nearly silences partial 8 (about 0.05),
            // yet the ones after it are stronger again.
            if (strength < 0.002 || tone > 16000)
                continue;
            // Two strings a hair apart: they beat, and the sound first falls fast, then lingers.
            for (var pair = 0; pair < 2; pair++)
            {
                var beat = tone * (1 + (pair == 0 ? -0.0002 : 0.00025) * (1 + 0.3 * chance.Next()));
                // Exp(-6.9) is about 0.001, so a partial falls by 60 dB in its decay time.
                var fade = Exp(-6.9 / (decay / (1 + 0.28 * (n - 1)) * (pair == 0 ? 1 : 0.45) * StereoBuffer.Rate));
                // Multiplying (x, y) by (c, d) turns the wave by one sample and shrinks it by
                // fade, which saves a sine per sample.
                double c = Cos(2 * PI * beat / StereoBuffer.Rate) * fade,
                    d = Sin(2 * PI * beat / StereoBuffer.Rate) * fade;
                double x = strength * 0.5, y = 0;
                var side = place + (pair == 0 ? -0.2 : 0.2);
                // The higher a tone, the more its waves differ from ear to ear.
                var apart = chance.Next() * _spread * Min(3.2, tone / 250);
                double same = Cos(apart) * (1 + side), turned = Sin(apart) * (1 + side);
                for (var i = 0; i < total; i++)
                {
                    left[i] += y * (1 - side);
                    right[i] += y * same + x * turned;
                    (x, y) = (x * c - y * d, x * d + y * c);
                }
            }
        }
        double level = 0.12 + 0.88 * note.Velocity * note.Velocity,
            release = Exp(-6.9 / (_release * StereoBuffer.Rate));
        double felt = _hammer * note.Velocity, feltDecay = Exp(-6.9 / (0.035 * StereoBuffer.Rate));
        Filter thump = default;
        thump.Tune(900 + 1600 * note.Velocity, 0.1);
        for (var i = 0; i < total; i++)
        {
            if (i > held)
                level *= release;
            var knock = thump.Low(chance.Next()) * felt;
            felt *= feltDecay;
            var rise = Min(1, i / 40.0);
            into.Left[start + i] += (float)((left[i] * rise + knock) * level * 0.5);
            into.Right[start + i] += (float)((right[i] * rise + knock) * level * 0.5);
        }
    }
}
