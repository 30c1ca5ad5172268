/*
 * Turns a stereo sound into its reverberation alone. Each channel is delayed, cut below 180 Hz and
 * smeared by four Diffuse stages in series, then fed into eight delay lines, left into the even
 * ones and right into the odd. For each sample the lines are read, dulled, scaled and tapped for
 * the output, then mixed by Spread and written back. All changing state is local to Process, so
 * each call starts from silence.
 */
namespace Composer;

/// <summary>A room of eight delay lines that feed each other, after a short cloud of first reflections.</summary>
public sealed class Reverb(double seconds, double damping, double preDelay)
{
    private static readonly int[] Lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];
    private static readonly int[] Diffusers = [142, 379, 107, 277];

    /// <summary>The room's answer to the sound, without the sound itself.</summary>
    public StereoBuffer Process(StereoBuffer input)
    {
        var output = new StereoBuffer(input.Length);
        var lines = Array.ConvertAll(Lengths, static n => new float[(int)(n * 1.25)]);
        var positions = new int[8];
        // Longer lines lose more per pass, so that all fall by 60 dB in the same time: at 2.4 s
        // and 48 kHz, the 1433 line gets about 0.898.
        var gains = Array.ConvertAll(Lengths, n => (float)Pow(10, -3 * n * 1.25 / (seconds * StereoBuffer.Rate)));
        var dull = new float[8];
        var soft = (float)damping;
        var diffuse = new float[8][];
        // The right channel's stages are 31 samples longer, so equal input still gives different
        // reflections on each side.
        for (var i = 0; i < 8; i++)
            diffuse[i] = new float[Diffusers[i % 4] * 3 + (i < 4 ? 0 : 31)];
        var diffusePositions = new int[8];
        var lead = StereoBuffer.Frames(preDelay);
        var values = new float[8];
        Filter lowL = default, lowR = default;
        lowL.Tune(180, 0);
        lowR.Tune(180, 0);

        // Output is as long as the input, so the caller must leave silence at the end for the
        // tail.
        for (var i = lead; i < input.Length; i++)
        {
            var left = (float)lowL.High(input.Left[i - lead]);
            var right = (float)lowR.High(input.Right[i - lead]);
            for (var d = 0; d < 4; d++)
            {
                left = Diffuse(diffuse[d], ref diffusePositions[d], left);
                right = Diffuse(diffuse[d + 4], ref diffusePositions[d + 4], right);
            }
            for (var n = 0; n < 8; n++)
            {
                var value = lines[n][positions[n]];
                dull[n] = value + (dull[n] - value) * soft;
                values[n] = dull[n] * gains[n];
            }
            output.Left[i] = values[0] + values[2] * 0.8f - values[4] + values[6] * 0.7f;
            output.Right[i] = values[1] + values[3] * 0.8f - values[5] + values[7] * 0.7f;
            Spread(values);
            for (var n = 0; n < 8; n++)
            {
                lines[n][positions[n]] = values[n] + (n % 2 == 0 ? left : right) * 0.5f;
                if (++positions[n] == lines[n].Length)
                    positions[n] = 0;
            }
        }
        return output;
    }

    private static float Diffuse(float[] line, ref int position, float input)
    {
        // An all-pass: it spreads a stroke in time but keeps the level of each frequency. A 1
        // comes out as 0.6 at once, then 0.64 and -0.384, one line length apart.
        var old = line[position];
        var value = input - 0.6f * old;
        line[position] = value;
        if (++position == line.Length)
            position = 0;
        return old + 0.6f * value;
    }

    /// <summary>A Hadamard turn: every line hears all others, and no energy is gained.</summary>
    private static void Spread(float[] v)
    {
        for (var half = 1; half < 8; half *= 2)
            for (var i = 0; i < 8; i += half * 2)
                for (var j = i; j < i + half; j++)
                    (v[j], v[j + half]) = (v[j] + v[j + half], v[j] - v[j + half]);
        // The factor is 1/√8. Without it each pass would multiply the energy by eight and the
        // feedback would run away.
        for (var i = 0; i < 8; i++)
            v[i] *= 0.35355339f;
    }
}
