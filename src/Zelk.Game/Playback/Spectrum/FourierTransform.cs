namespace GameSystems.TrackPlayback;

/// <summary>
/// The discrete Fourier transform of complex numbers, for sizes made of the factors 2 and 3. Real and imaginary parts
/// lie apart, so that several are worked on at once. One thread at a time.
/// </summary>
public sealed partial class FourierTransform
{
    private readonly List<Pass> _passes = [];
    private readonly float[] _otherReal, _otherImaginary;

    public FourierTransform(int size)
    {
        Size = size;
        _otherReal = new float[size];
        _otherImaginary = new float[size];
        for (int length = size, stride = 1; length > 1;)
        {
            var pass = new Pass(length, stride);
            _passes.Add(pass);
            length = pass.Blocks;
            stride *= pass.Radix;
        }
    }

    public int Size { get; }

    /// <summary>In place and without a scale: there and back multiplies by the size.</summary>
    public void Forward(Span<float> real, Span<float> imaginary)
    {
        for (var i = 0; i < _passes.Count; i++)
            if (i % 2 == 0) _passes[i].Run(real, imaginary, _otherReal, _otherImaginary);
            else _passes[i].Run(_otherReal, _otherImaginary, real, imaginary);
        if (_passes.Count % 2 == 0) return;
        _otherReal.CopyTo(real);
        _otherImaginary.CopyTo(imaginary);
    }

    /// <summary>Backwards is forwards with the two parts exchanged.</summary>
    public void Backward(Span<float> real, Span<float> imaginary) => Forward(imaginary, real);
}
