/*
 * Reads a content file's bytes into FontOutlines, whose constructor throws on unusable data, and
 * wraps them as a FontFile.
 */
namespace Brenko.Engine;

internal sealed class FontImporter : ContentImporter
{
    public override Type AssetType => typeof(FontFile);

    public override object Decode(ContentFile file) => new FontOutlines(file.ReadBytes());

    public override EngineObject Make(object decoded) => new FontFile((FontOutlines)decoded);
}
