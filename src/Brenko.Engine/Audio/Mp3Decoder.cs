using NLayer;

namespace Brenko.Engine;

/// <summary>
/// Decodes MP3. The silence that an encoder puts before and after the sound is left out, so that a sound starts where
/// it started before it was encoded. What is damaged is silent.
/// </summary>
public sealed class Mp3Decoder : IAudioDecoder
{
    // A frame may take part of its data from the ones before it, and overlaps with them.
    private const int WarmUpFrames = 12;
    private const int DecoderDelay = 529;

    private readonly byte[] _file;
    private readonly Mp3Frame _frame;
    private readonly List<int> _offsets = [];
    private readonly MpegFrameDecoder _decoder = new();
    private readonly float[] _decoded;
    private readonly int _framesEach;
    private int _delay, _padding;
    private int _next, _used, _available;
    private long _position;

    /// <exception cref="InvalidDataException">The file is damaged or holds no MP3 sound.</exception>
    public Mp3Decoder(byte[] file)
    {
        _file = file;
        _frame = new Mp3Frame(file);
        FindFrames();
        if (_offsets.Count == 0) throw new InvalidDataException("There is no MP3 sound in the file.");
        _frame.TryMoveTo(_offsets[0]);
        _framesEach = _frame.SampleCount;
        _decoded = new float[_framesEach * 2];
        Frames = Math.Max(0, _offsets.Count * (long)_framesEach - _delay - _padding);
        Seek(0);
    }

    public int SampleRate { get; private set; }

    public int Channels { get; private set; }

    public long Frames { get; }

    public void Seek(long frame)
    {
        _position = Numbers.Clamp(frame, 0, Frames);
        var target = _position + _delay;
        _next = (int)Math.Max(0, target / _framesEach - WarmUpFrames);
        var skipped = target - _next * (long)_framesEach;
        _decoder.Reset();
        _available = 0;
        while (skipped >= _framesEach && DecodeNext()) skipped -= _framesEach;
        if (DecodeNext()) _used = (int)skipped * Channels;
    }

    public int Read(Span<float> interleaved)
    {
        var wanted = (int)Math.Min(interleaved.Length / Channels, Frames - _position) * Channels;
        var read = 0;
        while (read < wanted && (_used < _available || DecodeNext()))
        {
            var count = Math.Min(wanted - read, _available - _used);
            _decoded.AsSpan(_used, count).CopyTo(interleaved[read..]);
            _used += count;
            read += count;
        }
        _position += read / Channels;
        return read / Channels;
    }

    public void Dispose() { }

    private bool DecodeNext()
    {
        if (_next >= _offsets.Count) return false;
        _frame.TryMoveTo(_offsets[_next++]);
        _used = 0;
        _available = _framesEach * Channels;
        if (!TryDecode()) _decoded.AsSpan().Clear();
        return true;
    }

    private bool TryDecode()
    {
        try
        {
            return _decoder.DecodeFrame(_frame, _decoded.AsSpan()) >= _available;
        }
        catch (Exception)
        {
            // The library reads past its tables when a frame holds nonsense.
            _decoder.Reset();
            return false;
        }
    }

    private void FindFrames()
    {
        var at = SizeOfTag();
        while (at < _file.Length)
        {
            if (!IsFrame(at))
            {
                at++;
                continue;
            }
            if (_offsets.Count > 0 || !ReadEncoderInfo()) _offsets.Add(at);
            (SampleRate, Channels) = (_frame.SampleRate, _frame.Channels);
            at += _frame.FrameLength;
        }
    }

    /// <summary>Any bytes may look like a frame: at first another one has to follow, later it must be like the others.</summary>
    private bool IsFrame(int at)
    {
        if (!_frame.TryMoveTo(at)) return false;
        var (rate, channels, end) = (_frame.SampleRate, _frame.Channels, at + _frame.FrameLength);
        if (SampleRate > 0) return rate == SampleRate && channels == Channels;
        var isFollowed = end == _file.Length || (_frame.TryMoveTo(end) && _frame.SampleRate == rate);
        return isFollowed && _frame.TryMoveTo(at);
    }

    /// <summary>Title, artist and pictures may stand before the sound.</summary>
    private int SizeOfTag()
    {
        if (_file.Length < 10 || !_file.AsSpan().StartsWith("ID3"u8)) return 0;
        return 10 + (_file[6] << 21 | _file[7] << 14 | _file[8] << 7 | _file[9]);
    }

    /// <summary>The first frame may hold numbers instead of sound, among them how much silence the encoder added.</summary>
    private bool ReadEncoderInfo()
    {
        var start = Math.Min(4 + _frame.SideInfoBytes, _frame.FrameLength);
        var info = _file.AsSpan(_frame.Offset, _frame.FrameLength)[start..];
        if (!info.StartsWith("Xing"u8) && !info.StartsWith("Info"u8)) return info.StartsWith("VBRI"u8);
        var fields = info[7];
        var size = 8 + (fields & 1) * 4 + (fields >> 1 & 1) * 4 + (fields >> 2 & 1) * 100 + (fields >> 3 & 1) * 4;
        if (info.Length < size + 24) return true;
        var silence = info[(size + 21)..];
        int before = silence[0] << 4 | silence[1] >> 4, after = (silence[1] & 15) << 8 | silence[2];
        if (before == 0 && after == 0) return true;
        _delay = before + DecoderDelay;
        _padding = Math.Max(0, after - DecoderDelay);
        return true;
    }
}
