namespace Zelk.Framework;

/// <summary>Keeps the asset of a reference loaded and hands it over as soon as it is there.</summary>
public class AssetReferenceGetter<T, TAssetReference> where T : EngineObject where TAssetReference : AssetReference<T>
{
    private readonly AssetScope _assetScope = new();
    private TAssetReference? _assetReference;
    private T? _asset;

    public AssetReferenceGetter(TAssetReference? reference, Action<T>? onLoad = null)
    {
        OnLoad += onLoad;
        SetAssetReference(reference);
    }

    public event Action<T>? OnLoad;

    public T? Asset
    {
        get
        {
            TryLoad();
            return _asset;
        }
    }

    /// <summary>None lets go of the asset.</summary>
    public void SetAssetReference(TAssetReference? assetRef)
    {
        _assetScope.ChangeReference(assetRef);
        _asset = null;
        _assetReference = assetRef;
        TryLoad();
    }

    private void TryLoad()
    {
        if (!_asset.IsAlive() && _assetReference.TryGetLoadedAsset(out _asset)) OnLoad?.Invoke(_asset);
    }
}
