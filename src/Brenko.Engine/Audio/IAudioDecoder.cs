namespace Brenko.Engine;

/// <summary>A compressed sound, decoded piece by piece. One thread at a time.</summary>
public interface IAudioDecoder : IDisposable
{
    int SampleRate { get; }

    int Channels { get; }

    /// <summary>Exact, for every channel.</summary>
    long Frames { get; }

    /// <summary>The next read starts at exactly this frame.</summary>
    void Seek(long frame);

    /// <summary>Fills the buffer, the channels of each frame together, and tells how many frames there were.</summary>
    int Read(Span<float> interleaved);
}
