namespace Zelk.Playback;

/// <summary>An MP3 file.</summary>
public sealed class Mp3AudioClip(string path) : ExternalAudioClipAsset(path)
{
    public const string MP3_FILE_EXTENSION = ".mp3";

    protected override IAudioDecoder OpenDecoder(byte[] data) => new Mp3Decoder(data);
}
