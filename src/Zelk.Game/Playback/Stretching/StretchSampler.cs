namespace GameSystems.TrackPlayback;

/// <summary>
/// A song that is played at another speed and keeps its pitch. Windows are cut out of it at one distance and laid down
/// at another, each around the moment that belongs there; in between, every band is turned so that it goes on where it
/// was.
/// </summary>
internal sealed partial class StretchSampler
{
    private const int Channels = TrackPlaybackSystem.ChannelCount;

    private readonly StretchChannel[] _channels = new StretchChannel[Channels];
    private readonly BandTransform _transform;
    private readonly float[] _piece;
    private readonly int _interval;

    // Relative to the next frame that is put out: where the next window begins. What lies before it is complete.
    private int _nextWindow;
    private long? _lastPiece;

    /// <param name="transform">All samplers take turns with it.</param>
    public StretchSampler(BandTransform transform, int interval)
    {
        _interval = interval;
        _transform = transform;
        _piece = new float[interval + transform.WindowSize];
        for (var c = 0; c < Channels; c++) _channels[c] = new StretchChannel(_transform.Bands);
    }

    /// <summary>Which stream it carries, and from where that goes on. Nothing before the first.</summary>
    public int? ClipKey { get; set; }

    public int ExpectedInputStart { get; set; }

    public long LastUse { get; set; }

    /// <summary>Forgets the last song. The first windows lie before the output, so that it begins at full strength.</summary>
    public void Restart()
    {
        foreach (var channel in _channels) channel.Clear();
        _nextWindow = _interval - _transform.WindowSize;
        _lastPiece = null;
    }

    /// <summary>Goes on as another one stood, or this one earlier.</summary>
    public void ContinueFrom(StretchMoment moment)
    {
        ReserveSound(0);
        foreach (var channel in _channels) channel.Clear();
        moment.GiveBack(_channels);
        (_nextWindow, _lastPiece) = (moment.NextWindow, moment.LastPiece);
    }

    public void KeepIn(ref StretchMoment? moment)
    {
        moment ??= new StretchMoment(Channels, _transform.Bands, _transform.WindowSize);
        moment.Keep(this, _nextWindow, _lastPiece, _channels);
    }

    /// <summary>Adds so many frames of the song, spread evenly over the output, with a gain that moves evenly.</summary>
    public void AddTo(Span<float> output, in SongView song, int start, int count, float startGain, float endGain)
    {
        var frames = output.Length / Channels;
        var speed = count / (double)frames;
        ReserveSound(frames);
        for (; _nextWindow < frames; _nextWindow += _interval)
        {
            var middle = start + (_nextWindow + _transform.WindowSize / 2) * speed;
            AddWindow(song, (long)Math.Round(middle) - _transform.WindowSize / 2, 1.0 / speed);
        }
        for (var c = 0; c < Channels; c++)
        {
            var sound = _channels[c].Sound.AsSpan(_transform.WindowSize, frames);
            for (var i = 0; i < frames; i++)
                output[i * Channels + c] += sound[i] * (startGain + (endGain - startGain) * i / frames);
        }
        MoveOn(frames);
    }

    private void AddWindow(in SongView song, long from, double stretch)
    {
        var step = from - _lastPiece;
        if (step != 0) ReadBands(song, from, keepsLast: step == _interval);
        _lastPiece = from;
        TurnBands((float)(step is { } apart ? _interval / (double)Math.Max(1, apart) : stretch));
        foreach (var channel in _channels)
            _transform.Synthesise(
                channel.Output, channel.Sound.AsSpan(_transform.WindowSize + _nextWindow, _transform.WindowSize));
    }

    /// <summary>The bands at a moment of the song, and one interval before it.</summary>
    private void ReadBands(in SongView song, long from, bool keepsLast)
    {
        for (var c = 0; c < Channels; c++)
        {
            var channel = _channels[c];
            song.ReadChannel(from - _interval, c, _piece);
            if (keepsLast) channel.Input.CopyTo(channel.EarlierInput, 0);
            else _transform.Analyse(_piece.AsSpan(0, _transform.WindowSize), channel.EarlierInput);
            _transform.Analyse(_piece.AsSpan(_interval), channel.Input);
        }
    }

    /// <summary>Room for a window before the output, the output, and what its last window leaves for the next.</summary>
    private void ReserveSound(int frames)
    {
        foreach (var channel in _channels)
            if (channel.Sound.Length < frames + 2 * _transform.WindowSize)
                Array.Resize(ref channel.Sound, frames + 2 * _transform.WindowSize);
    }

    private void MoveOn(int frames)
    {
        _nextWindow -= frames;
        foreach (var channel in _channels)
        {
            channel.Sound.AsSpan(frames).CopyTo(channel.Sound);
            channel.Sound.AsSpan(channel.Sound.Length - frames).Clear();
        }
    }
}
