namespace GameSystems.TrackPlayback;

public sealed partial class LoadedClipHandle
{
    // What lies between two frames needs the next one, and both ends of a chunk are rounded.
    private const int SpareFrames = 6;

    // Nothing is recorded at a higher one. A damaged file may claim any, and the buffer grows with it.
    private const int HighestSampleRate = 768_000;

    private float[] _resampleTempBuffer = [];
    private long _bufferStart;
    private int _bufferedFrames;
    private long _currentSamplePosition;

    private bool IsStoredAsPlayed =>
        FileInfo is { sampleRate: TrackPlaybackSystem.OutputFrequency, channels: TrackPlaybackSystem.ChannelCount };

    /// <summary>Decodes a chunk of the song into the output, after what was asked for before.</summary>
    public JobHandle ScheduleChunkStream(int clipChunkIndex, ArraySegment<float> outputData)
    {
        if (FileInfo.samples < 1) return _jobHandle;
        return _jobHandle = Jobs.Schedule(
            new StreamJob { Clip = this, Chunk = clipChunkIndex, Output = outputData }, _jobHandle);
    }

    private void Open(byte[] file)
    {
        try
        {
            var info = FileInfo;
            _decoder = AudioDecoder.Open(file);
            info.audioFileType = _decoder is Mp3Decoder ? AudioFileType.Mp3 : AudioFileType.Ogg;
            (info.sampleRate, info.channels, info.samples) = (_decoder.SampleRate, _decoder.Channels, _decoder.Frames);
            _resampleTempBuffer = IsPlayable(info) ? MakeBuffer(info) : [];
            FileInfo = IsPlayable(info) ? info : default;
            _currentSamplePosition = 0;
            _bufferedFrames = 0;
        }
        catch (InvalidDataException)
        {
            FileInfo = default;
        }
    }

    private void Stream(int chunk, Span<float> output)
    {
        if (IsStoredAsPlayed)
        {
            var read = Decode(chunk * (long)TrackPlaybackSystem.ChunkSize, output);
            output[(read * TrackPlaybackSystem.ChannelCount)..].Clear();
            return;
        }
        double start = FileInfo.GetSampleForChunk(chunk), end = FileInfo.GetSampleForChunk(chunk + 1);
        FillBuffer((long)start, (int)((long)end + SpareFrames - 1 - (long)start));
        Resample(
            _resampleTempBuffer, _bufferedFrames, start - _bufferStart, (end - start) / TrackPlaybackSystem.ChunkSize, output);
    }

    /// <summary>The last frames of one chunk are the first of the next: they stay, so that no decoder goes back for them.</summary>
    private void FillBuffer(long from, int frames)
    {
        var channels = FileInfo.channels;
        var skipped = from - _bufferStart;
        var kept = skipped >= 0 && skipped < _bufferedFrames ? _bufferedFrames - (int)skipped : 0;
        if (kept > 0) _resampleTempBuffer.AsSpan((int)skipped * channels, kept * channels).CopyTo(_resampleTempBuffer);
        kept = Math.Min(kept, frames);
        _bufferStart = from;
        _bufferedFrames = kept + Decode(from + kept, _resampleTempBuffer.AsSpan(kept * channels, (frames - kept) * channels));
    }

    /// <summary>Reading on from where the last chunk ended needs no seek.</summary>
    private int Decode(long from, Span<float> into)
    {
        if (from != _currentSamplePosition) _decoder!.Seek(from);
        var read = _decoder!.Read(into);
        _currentSamplePosition = from + read;
        return read;
    }

    /// <summary>Spreads what was decoded over the output; one channel goes to both sides.</summary>
    private void Resample(float[] source, int frames, double at, double step, Span<float> output)
    {
        if (frames < 1)
        {
            output.Clear();
            return;
        }
        int channels = FileInfo.channels, right = channels > 1 ? 1 : 0;
        for (var i = 0; i < output.Length; i += TrackPlaybackSystem.ChannelCount)
        {
            var position = at + step * (i / TrackPlaybackSystem.ChannelCount);
            var here = Math.Min((int)position, frames - 1) * channels;
            var next = Math.Min((int)position + 1, frames - 1) * channels;
            var part = (float)(position - Math.Floor(position));
            output[i] = source[here] + (source[next] - source[here]) * part;
            output[i + 1] = source[here + right] + (source[next + right] - source[here + right]) * part;
        }
    }

    private static bool IsPlayable(in AudioFileInfo info) =>
        info is { sampleRate: > 0 and <= HighestSampleRate, channels: > 0, samples: > 0 };

    private static float[] MakeBuffer(in AudioFileInfo info)
    {
        var frames = (int)((long)info.sampleRate * TrackPlaybackSystem.ChunkSize / TrackPlaybackSystem.OutputFrequency);
        return new float[(frames + 1 + SpareFrames) * info.channels];
    }

    private struct OpenJob : IJob
    {
        public LoadedClipHandle Clip;
        public byte[] File;

        public readonly void Run() => Clip.Open(File);
    }

    private struct StreamJob : IJob
    {
        public LoadedClipHandle Clip;
        public int Chunk;
        public ArraySegment<float> Output;

        public readonly void Run() => Clip.Stream(Chunk, Output);
    }
}
