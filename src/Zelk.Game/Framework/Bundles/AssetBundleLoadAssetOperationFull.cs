namespace AssetBundles;

/// <summary>An asset of the game or of a pack: its folder comes first, with all that this needs.</summary>
internal sealed class AssetBundleLoadAssetOperationFull(string bundleName, string guid, Type type) : AssetBundleLoadAssetOperation
{
    private readonly ManagedAssetBundle _bundle = AssetBundleManager.LoadAssetBundle(bundleName);
    private ContentLoad? _request;

    public override bool IsDone
    {
        get
        {
            if (_request == null)
            {
                _bundle.Update();
                if (_bundle.CanRequestAssets) _request = _bundle.AssetLoadRequest(guid, type);
            }
            return _request?.IsDone ?? BundleError != "";
        }
    }

    public override string BundleError => _bundle.Error;

    public override EngineObject? GetAsset() => _request?.Main;

    public override void Unload() => _request?.GiveBack();
}
