namespace Zelk.Playback;

/// <summary>A file that is called Ogg Vorbis.</summary>
public sealed class VorbisAudioClip(string path) : ExternalAudioClipAsset(path)
{
    public const string OGG_VORBIS_FILE_EXTENSION = ".ogg";
}
