/*
 * Loads built-in content by GUID from the bundle that holds it.
 */
namespace Zelk.Framework;

/// <summary>An asset that came with the game.</summary>
internal sealed class ContentLoadAssetOperation : LoadAssetOperation
{
    private readonly ContentLoad? _load;

    public ContentLoadAssetOperation(string guid, Type type) =>
        _load = ContentStore.Find(guid)?.Bundle.LoadAsync(guid, type);

    /// <summary>
    /// An unknown GUID is done at once with a null asset, so waiting for it ends.
    /// </summary>
    public override bool IsDone => _load?.IsDone ?? true;

    public override EngineObject? GetAsset() => _load?.Main;

    public override void Unload() => _load?.GiveBack();
}
