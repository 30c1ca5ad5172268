namespace Zelk.Playback;

/// <summary>
/// Shows the music to shaders: how much of each frequency sounds now, left and right, made as strong in quiet passages
/// as in loud ones. Music is only looked at while somebody asks for it.
/// </summary>
public sealed partial class SpectrumProcessor
{
    private const int FftWidth = TrackPlaybackSystem.FftWidth;
    private const int FramesToKeepWithoutRequest = 5;

    private static readonly int SpectrumBands = ShaderIds.Of("_SpectrumBands");
    private static SpectrumProcessor? _instance;

    private readonly Bands _left = new(), _right = new();
    private readonly GpuBuffer _buffer = new(stride: 8);
    private Vector2[] _levels = new Vector2[FftWidth], _blurred = new Vector2[FftWidth];
    private int _lastRequestedOnFrame = int.MinValue;

    static SpectrumProcessor() => StaticState.OnReset(static () => _instance = null);

    public static SpectrumProcessor Instance => _instance ??= new SpectrumProcessor();

    /// <summary>Left and right for each of the 256 frequencies, from 0 to 1, as shaders see them.</summary>
    public ReadOnlySpan<Vector2> Levels => _levels;

    /// <summary>What a channel holds, smoothed but not evened out. Asking keeps it up to date; empty while switched off.</summary>
    public float[] GetSmoothedBands(int channel)
    {
        if (!DebugOptions.EnableSpectrumProcessor) return [];
        RequestForThisFrame();
        return (channel == 0 ? _left : _right).Smoothed;
    }

    public void RequestForThisFrame() => _lastRequestedOnFrame = Clock.Frame;

    /// <summary>Once a frame, before anything is drawn.</summary>
    /// <param name="source">The music that is heard, if any.</param>
    public void Analyse(TrackPlaybackHandle? source, float deltaTime)
    {
        if (Clock.Frame <= (long)_lastRequestedOnFrame + FramesToKeepWithoutRequest)
        {
            _left.Fetch(source, 0);
            _right.Fetch(source, 1);
        }
        _left.FollowPeaks(deltaTime);
        _right.FollowPeaks(deltaTime);
        for (var i = 0; i < FftWidth; i++) _levels[i] = new Vector2(_left.GetLevel(i), _right.GetLevel(i));
        for (var pass = 0; pass < 3; pass++) Blur();
        Publish();
    }

    /// <summary>Shows shaders silence.</summary>
    public void Clear()
    {
        Array.Clear(_levels);
        Publish();
    }

    private void Publish()
    {
        _buffer.SetData<Vector2>(_levels);
        ShaderGlobals.SetBuffer(SpectrumBands, _buffer);
    }

    /// <summary>Leans towards the louder neighbour, so that peaks stay peaks.</summary>
    private void Blur()
    {
        for (var i = 0; i < FftWidth; i++)
        {
            var here = _levels[i];
            Vector2 below = _levels[Math.Max(i - 1, 0)], above = _levels[Math.Min(i + 1, FftWidth - 1)];
            _blurred[i] = (here + (Vector2.Max(here, below) + below) / 2f + (Vector2.Max(here, above) + above) / 2f) * 0.3333f;
        }
        (_levels, _blurred) = (_blurred, _levels);
    }
}
