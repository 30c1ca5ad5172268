/*
 * Decodes font bytes into outlines, which Make wraps as a FontFile. Table sums are checked first,
 * since FontOutlines checks only table bounds.
 */
namespace Brenko.Engine;

internal sealed class FontImporter : ContentImporter
{
    public override Type AssetType => typeof(FontFile);

    public override object Decode(ContentFile file)
    {
        var data = file.ReadBytes();
        if (!FontTables.AreUndamaged(data, start: 0)) throw new InvalidDataException("This font is damaged.");
        return new FontOutlines(data);
    }

    public override EngineObject Make(object decoded) => new FontFile((FontOutlines)decoded);
}
