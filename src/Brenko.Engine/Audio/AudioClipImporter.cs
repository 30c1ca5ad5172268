namespace Brenko.Engine;

/// <summary>Makes clips of the sound files in the content's folders.</summary>
internal sealed class AudioClipImporter : ContentImporter
{
    public override Type AssetType => typeof(AudioClip);

    public override object Decode(ContentFile file)
    {
        using var decoder = AudioDecoder.Open(file.ReadBytes());
        return PcmAudio.ReadAll(decoder).Resample(AudioOutput.SampleRate);
    }

    public override EngineObject Make(object decoded) => new AudioClip("", (PcmAudio)decoded);
}
