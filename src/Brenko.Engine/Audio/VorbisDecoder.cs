using NVorbis;

namespace Brenko.Engine;

/// <summary>
/// Decodes Ogg Vorbis. Every frame can be reached, and is the same as when the file is read from its start. What is
/// damaged is silent, and told once.
/// </summary>
public sealed class VorbisDecoder : IAudioDecoder
{
    private readonly StreamDecoder _decoder;
    private long _position;
    private bool _isElsewhere, _isDamaged;

    /// <param name="file">The decoder's from now on.</param>
    /// <exception cref="InvalidDataException">The file is damaged or holds no Vorbis sound.</exception>
    public VorbisDecoder(byte[] file)
    {
        var packets = new OggPackets(file);
        try
        {
            _decoder = new StreamDecoder(packets) { ClipSamples = false };
            // Counts the frames of all packets.
            _decoder.SeekTo(0);
        }
        catch (Exception e)
        {
            throw new InvalidDataException($"The Vorbis sound can't be read: {e.Message}", e);
        }
        Frames = packets.GetGranuleCount();
    }

    public int SampleRate => _decoder.SampleRate;

    public int Channels => _decoder.Channels;

    public long Frames { get; }

    public void Seek(long frame)
    {
        _position = Numbers.Clamp(frame, 0, Frames);
        _isElsewhere = true;
    }

    public int Read(Span<float> interleaved)
    {
        var wanted = (int)Math.Min(interleaved.Length / Channels, Frames - _position) * Channels;
        if (wanted <= 0) return 0;
        var read = 0;
        try
        {
            if (_isElsewhere) _decoder.SeekTo(_position);
            _isElsewhere = false;
            for (int count; read < wanted && (count = _decoder.Read(interleaved, read, wanted - read)) > 0;) read += count;
        }
        catch (Exception e)
        {
            if (!_isDamaged) Log.Warning($"A part of a song is damaged and silent: {e.Message}");
            _isDamaged = _isElsewhere = true;
            interleaved[read..wanted].Clear();
            read = wanted;
        }
        _position += read / Channels;
        return read / Channels;
    }

    public void Dispose() => _decoder.Dispose();
}
