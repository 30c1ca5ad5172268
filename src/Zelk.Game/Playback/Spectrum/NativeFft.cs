namespace GameSystems.TrackPlayback;

/// <summary>How much of each frequency a short piece of one channel holds.</summary>
public sealed class NativeFft(int width)
{
    private readonly FourierTransform _transform = new(width);
    private readonly float[] _real = new float[width], _imaginary = new float[width];

    /// <summary>One magnitude per bin; a full sine gives 1. The upper half mirrors the lower.</summary>
    public float[] Spectrum { get; } = new float[width];

    /// <param name="input">Left and right in turn.</param>
    /// <param name="startIndex">The first sample of the channel that is asked for.</param>
    public void Transform(ReadOnlySpan<float> input, int startIndex)
    {
        for (var i = 0; i < width; i++) _real[i] = input[startIndex + 2 * i];
        Array.Clear(_imaginary);
        _transform.Forward(_real, _imaginary);
        for (var i = 0; i < width; i++)
            Spectrum[i] = MathF.Sqrt(_real[i] * _real[i] + _imaginary[i] * _imaginary[i]) * 2f / width;
    }
}
