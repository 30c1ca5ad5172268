namespace Brenko.Engine;

/// <summary>An asset that code makes when it is first asked for.</summary>
internal sealed class MadeAssetSource(Type made, Func<EngineObject> make) : IContentSource
{
    public bool MayBe(Type type) => type.IsAssignableFrom(made);

    public ContentData? Read() => null;

    public void Make(ContentData? data, Action<EngineObject> announce) => announce(make());
}
