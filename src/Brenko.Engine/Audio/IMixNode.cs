namespace Brenko.Engine;

/// <summary>
/// A sound made block by block. The mix is called on the audio thread: it must not allocate, lock, wait or log.
/// </summary>
public interface IMixNode
{
    /// <summary>Called once, before the first block.</summary>
    void Setup(int channels, int sampleRate);

    /// <summary>Writes every sample; the frames of each channel lie together, one channel after the other.</summary>
    void Mix(Span<float> planar, int frames);
}
