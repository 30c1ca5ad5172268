/*
 * Adds a falling sine, a faster-dying overtone and a short burst of filtered noise, saturates the
 * sum and mixes it equally to both sides. Velocity sets the loudness, the noise colour and the
 * depth of the pitch drop.
 */
namespace Composer;

/// <summary>A pitched drum: toms, congas, wood blocks, log drums, depending on its settings.</summary>
public sealed class Tom(Settings s) : Drum(s)
{
    private readonly double _length = s["length", 320] / 1000;
    private readonly double _bend = s["bend", 0.5];
    private readonly double _skin = s["skin", 0.3];
    private readonly double _overtone = s["overtone", 0.25];
    private readonly double _overtoneRatio = s["ratio", 1.59];

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var chance = new Noise(seed + 511);
        var start = StereoBuffer.Frames(note.Time);
        double level = 1, decay = Decay(_length * Vary(ref chance, 0.05)), upper = _overtone, upperDecay = Decay(_length * 0.4);
        double hit = _skin, hitDecay = Decay(0.02), bend = _bend * note.Velocity, phase = 0, phase2 = 0;
        // The phase advance per sample at rest, in cycles; the bend raises it for the start of the
        // hit.
        var step = Note.Frequency(note.Pitch) * Tune * Vary(ref chance, 0.006) / StereoBuffer.Rate;
        Filter tone = default;
        tone.Tune(1000 + 1700 * note.Velocity, 0.2);
        // The main tone alone decides the end, not the note's length; the overtone dies sooner, at
        // 0.4 of the length.
        for (var i = 0; level > 0.0005; i++)
        {
            phase += step * (1 + bend);
            phase2 += step * _overtoneRatio * (1 + bend);
            // The bend halves about every 18 ms. At a bend of 0.5 and full velocity the drum
            // starts 1.5 times too high.
            bend *= 0.9992;
            var x = Sin(2 * PI * phase) * level + Sin(2 * PI * phase2) * upper + tone.Band(chance.Next()) * hit * 3;
            level *= decay;
            upper *= upperDecay;
            hit *= hitDecay;
            // The ramp over 16 samples avoids a click at the start.
            x = Tanh(x * 1.2) * note.Velocity * Min(1, i / 16.0);
            Mix(into, start + i, x, x);
        }
    }
}
