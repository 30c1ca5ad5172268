namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputStream
{
    private const int FftWidth = TrackPlaybackSystem.FftWidth;
    private const int BlocksPerChunk = TrackPlaybackSystem.ChunkSize / FftWidth;

    private readonly FftFrame[] _fftFrames = [new(), new(), new(), new()];

    /// <summary>A spectrum that is kept while others ask for it.</summary>
    private sealed class FftFrame
    {
        public readonly NativeFft Fft = new(FftWidth);
        public long FftFrameIndex = None;
    }

    /// <summary>The spectrum of one channel in the block of 256 frames that holds the output frame.</summary>
    public float[] GetFftAtSample(long outputFrame, int channel)
    {
        if (outputFrame < 0) return TrackPlaybackSystem.EmptyFftArray;
        var floats = GetLoadedFloatsForChunk(outputFrame / TrackPlaybackSystem.ChunkSize);
        if (floats.IsEmpty) return TrackPlaybackSystem.EmptyFftArray;

        var block = outputFrame / FftWidth;
        var key = channel + block * 2;
        var frame = _fftFrames[key % _fftFrames.Length];
        if (frame.FftFrameIndex == key) return frame.Fft.Spectrum;
        frame.FftFrameIndex = key;
        frame.Fft.Transform(floats, channel + (int)(block % BlocksPerChunk) * FftWidth * 2);
        return frame.Fft.Spectrum;
    }
}
