/*
 * Holds the two channels that instruments add their samples to, with helpers to mix, scale and cut
 * them and to turn seconds into frames.
 */
namespace Composer;

/// <summary>Sound in memory: two channels at <see cref="Rate"/>.</summary>
public sealed class StereoBuffer(int length)
{
    public const int Rate = 48000;

    public readonly float[] Left = new float[length];
    public readonly float[] Right = new float[length];

    public int Length => Left.Length;

    public void Add(StereoBuffer other, float gain)
    {
        // Whatever the other buffer holds beyond this one's end is dropped.
        var count = Min(Length, other.Length);
        for (var i = 0; i < count; i++)
        {
            Left[i] += other.Left[i] * gain;
            Right[i] += other.Right[i] * gain;
        }
    }

    public void Scale(float gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }

    /// <summary>
    /// The start must lie within the buffer. A cut that reaches past the end keeps its full length,
    /// with silence at the back.
    /// </summary>
    public StereoBuffer Cut(int start, int length)
    {
        var part = new StereoBuffer(length);
        var count = Min(length, Length - start);
        Array.Copy(Left, start, part.Left, 0, count);
        Array.Copy(Right, start, part.Right, 0, count);
        return part;
    }

    /// <summary>
    /// Half a second gives 24000 frames.
    /// </summary>
    public static int Frames(double seconds) => (int)Round(seconds * Rate);
}
