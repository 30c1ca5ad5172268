namespace Brenko.Engine;

/// <summary>Makes clips of the sound files in the content's folders.</summary>
internal sealed class AudioClipImporter : ContentImporter
{
    public override Type AssetType => typeof(AudioClip);

    /// <summary>The clip reads it itself, later.</summary>
    public override object Decode(ContentFile file) => file;

    public override EngineObject Make(object decoded) => new AudioClip((ContentFile)decoded);
}
