/*
 * Sums the input to mono and bounces it between two delay lines of one gap each; only the repeats
 * are returned, so the caller adds the dry sound.
 */
namespace Composer;

/// <summary>Repeats that go from side to side and get duller.</summary>
public sealed class Echo(double seconds, double feedback)
{
    public StereoBuffer Process(StereoBuffer input)
    {
        var output = new StereoBuffer(input.Length);
        var gap = Max(1, StereoBuffer.Frames(seconds));
        var left = new float[gap];
        var right = new float[gap];
        Filter lowL = default, lowR = default, highL = default, highR = default;
        lowL.Tune(4200, 0);
        lowR.Tune(4200, 0);
        highL.Tune(260, 0);
        highR.Tune(260, 0);
        for (int i = 0, at = 0; i < input.Length; i++)
        {
            float a = left[at], b = right[at];
            output.Left[i] = a;
            output.Right[i] = b;
            // Only the left line takes input: at feedback 0.45, a 1 returns left as 1, then right
            // as 0.9, then left as 0.405, before filtering.
            left[at] = (float)(highL.High(lowL.Low(b)) * feedback) + (input.Left[i] + input.Right[i]) * 0.5f;
            right[at] = (float)highR.High(lowR.Low(a)) * 0.9f;
            if (++at == gap)
                at = 0;
        }
        return output;
    }
}
