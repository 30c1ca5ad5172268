namespace Brenko.Engine;

/// <summary>A picture, a sound or another file that an importer turns into an asset.</summary>
internal sealed class RawFileSource(string file, ContentImporter importer) : IContentSource
{
    public bool MayBe(Type type) => type.IsAssignableFrom(importer.AssetType);

    public ContentData Read() => new(importer.Decode(new ContentFile(file)));

    public void Make(ContentData? data, Action<EngineObject> announce) => announce(importer.Make(data!.Decoded!));
}
