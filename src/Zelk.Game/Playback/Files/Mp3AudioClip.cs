namespace Zelk.Playback;

/// <summary>A file that is called MP3.</summary>
public sealed class Mp3AudioClip(string path) : ExternalAudioClipAsset(path)
{
    public const string MP3_FILE_EXTENSION = ".mp3";
}
