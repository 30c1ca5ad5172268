/*
 * Ties audio clips to their own handle, which tries a song file before the base class's way of
 * loading.
 */
namespace Zelk.Framework;

/// <summary>Names a song or a sound.</summary>
public class AudioClipAssetReference : AssetReference<AudioClip>
{
    public AudioClipAssetReference()
    {
    }

    public AudioClipAssetReference(AssetReference? other) : base(other)
    {
    }

    public override IAssetHandle CreateHandle() => new AudioClipAssetHandle(this);
}
