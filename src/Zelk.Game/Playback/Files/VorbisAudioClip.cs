namespace Zelk.Playback;

/// <summary>An Ogg Vorbis file.</summary>
public sealed class VorbisAudioClip(string path) : ExternalAudioClipAsset(path)
{
    public const string OGG_VORBIS_FILE_EXTENSION = ".ogg";

    protected override IAudioDecoder OpenDecoder(byte[] data) => new VorbisDecoder(data);
}
