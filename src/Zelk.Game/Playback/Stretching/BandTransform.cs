namespace GameSystems.TrackPlayback;

/// <summary>
/// Takes a windowed piece of sound apart into bands and puts it together again. The bands lie half a step above those
/// of the plain transform, so that each has a neighbour on both sides, and their phases are those at the middle of the
/// window.
/// </summary>
internal sealed class BandTransform
{
    private readonly float[] _window;
    private readonly FourierTransform _transform;
    private readonly float[] _real, _imaginary;
    private readonly Phasor[] _halfStep, _middle;

    /// <param name="interval">From one window to the next; after that many steps they add up to the sound again.</param>
    public BandTransform(int windowSize, int interval)
    {
        WindowSize = windowSize;
        Size = GetFastSizeAbove(windowSize);
        Bands = Size / 2;
        _window = MakeWindow(windowSize, interval);
        _transform = new FourierTransform(Bands);
        _real = new float[Bands];
        _imaginary = new float[Bands];
        _halfStep = new Phasor[Bands];
        _middle = new Phasor[Bands];
        for (var i = 0; i < Bands; i++)
        {
            _halfStep[i] = Turn(-Math.PI * i / Size);
            _middle[i] = Turn(Math.PI * windowSize * (i + 0.5) / Size);
        }
    }

    public int WindowSize { get; }

    public int Size { get; }

    public int Bands { get; }

    public void Analyse(ReadOnlySpan<float> sound, Span<Phasor> bands)
    {
        for (var i = 0; i < Bands; i++)
        {
            var folded = new Phasor(Windowed(sound, i), -Windowed(sound, i + Bands)) * _halfStep[i];
            (_real[i], _imaginary[i]) = (folded.Real, folded.Imaginary);
        }
        _transform.Forward(_real, _imaginary);
        // One transform of half the size gives the even bands; an odd one is the mirror of an even one at the other end.
        for (var band = 0; band < Bands; band += 2)
        {
            int even = band / 2, mirrored = Bands - 1 - even;
            bands[band] = new Phasor(_real[even], _imaginary[even]) * _middle[band];
            bands[band + 1] = new Phasor(_real[mirrored], -_imaginary[mirrored]) * _middle[band + 1];
        }
    }

    /// <summary>Adds the sound of the bands.</summary>
    public void Synthesise(ReadOnlySpan<Phasor> bands, Span<float> sound)
    {
        for (var band = 0; band < Bands; band += 2)
        {
            int even = band / 2, mirrored = Bands - 1 - even;
            Phasor a = bands[band] * _middle[band].Conjugate, b = bands[band + 1] * _middle[band + 1].Conjugate;
            (_real[even], _imaginary[even]) = (a.Real, a.Imaginary);
            (_real[mirrored], _imaginary[mirrored]) = (b.Real, -b.Imaginary);
        }
        _transform.Backward(_real, _imaginary);
        var scale = 1f / Bands;
        for (var i = 0; i < Bands; i++)
        {
            var folded = new Phasor(_real[i], _imaginary[i]) * _halfStep[i].Conjugate;
            sound[i] += folded.Real * _window[i] * scale;
            if (i + Bands < WindowSize) sound[i + Bands] -= folded.Imaginary * _window[i + Bands] * scale;
        }
    }

    /// <summary>The smallest size from the wanted one on that falls into small factors.</summary>
    internal static int GetFastSizeAbove(int size)
    {
        var (rest, factor) = ((size + 1) / 2, 2);
        while (rest >= 32)
        {
            rest = (rest - 1) / 2 + 1;
            factor *= 2;
        }
        foreach (var fast in (ReadOnlySpan<int>)[1, 2, 3, 4, 6, 8, 9, 12, 16, 18, 24])
            if (fast >= rest) return factor * fast;
        return factor * 32;
    }

    private float Windowed(ReadOnlySpan<float> sound, int i) => i < WindowSize ? sound[i] * _window[i] : 0f;

    private static Phasor Turn(double angle) => new((float)Math.Cos(angle), (float)Math.Sin(angle));

    /// <summary>A Kaiser window, scaled so that its squares add up to 1 wherever windows overlap.</summary>
    private static float[] MakeWindow(int size, int interval)
    {
        var width = size / (double)interval;
        width += 8.0 / ((width + 3) * (width + 3)) + 0.25 * Math.Max(3 - width, 0.0);
        var beta = Math.PI * Math.Sqrt(Math.Max(width, 2.0) * Math.Max(width, 2.0) / 4 - 1);
        var window = new double[size];
        for (var i = 0; i < size; i++)
        {
            var at = (2 * i + 1.0) / size - 1;
            window[i] = Bessel(beta * Math.Sqrt(1 - at * at)) / Bessel(beta);
        }
        for (var i = 0; i < Math.Min(interval, size); i++)
        {
            var sum = 0.0;
            for (var k = i; k < size; k += interval) sum += window[k] * window[k];
            for (var k = i; k < size; k += interval) window[k] /= Math.Sqrt(sum);
        }
        return [.. window.Select(static w => (float)w)];
    }

    private static double Bessel(double x)
    {
        double sum = 0, term = 1;
        for (var m = 1; term > 0.0001; m++)
        {
            sum += term;
            term *= x * x / (4.0 * m * m);
        }
        return sum;
    }
}
