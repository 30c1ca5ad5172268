/*
 * Turns a time into the four numbers that ClipMixer blends and a channel writes, from the gradient
 * if there is one, otherwise from the curves.
 */
namespace Brenko.Engine;

/// <summary>One value of a clip over time: curves for its numbers, or a gradient.</summary>
internal sealed class ClipTrack(string path, Channel channel, Curve[] curves, Gradient? gradient = null, float length = 0f)
{
    public string Path { get; } = path;

    public Channel Channel { get; } = channel;

    public float Length
    {
        get
        {
            var longest = length;
            foreach (var curve in curves) longest = Math.Max(longest, curve.LastKeyTime);
            return longest;
        }
    }

    public Vector4 Sample(float time)
    {
        // The gradient takes a fraction of the length: 0.5 s of 2 s asks for 0.25.
        if (gradient is not null) return gradient.Evaluate(length > 0f ? time / length : 0f);
        if (curves.Length == 1) return new Vector4(curves[0].Evaluate(time));
        var value = Vector4.Zero;
        // Numbers without a curve stay 0.
        for (var i = 0; i < curves.Length; i++) value[i] = curves[i].Evaluate(time);
        return Channel.IsRotation ? Rotation.Euler(value.X, value.Y, value.Z).AsVector4() : value;
    }
}
