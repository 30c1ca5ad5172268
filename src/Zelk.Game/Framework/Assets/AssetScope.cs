namespace Zelk.Framework;

/// <summary>Keeps one asset loaded. It lets go only when it is pointed at no reference.</summary>
public class AssetScope : IUsesAssetReferences
{
    private IAssetHandle? _handle;
    private AssetReference? _assetReference;

    /// <summary>The player's file that the asset comes from has changed.</summary>
    public event Action? OnShouldClearCache;

    /// <summary>Everybody has forgotten what came from the changed file, and can load it again.</summary>
    public event Action? OnShouldReloadData;

    /// <returns>Whether it names another asset than before.</returns>
    public bool ChangeReference(AssetReference? assetReference)
    {
        var isOther = !AssetReference.Equals(assetReference, _assetReference);
        var system = AssetLoadingSystem.Instance;
        if (isOther)
        {
            system?.UnbindObjectFromAssetRef(this, _assetReference);
            system?.BindObjectToAssetRef(this, assetReference);
            _assetReference = assetReference;
        }
        // The same reference may name something else by now.
        system?.ChangeHandle(ref _handle, assetReference);
        return isOther;
    }

    public void ClearCachesBecauseAssetReferenceChanged() => OnShouldClearCache?.Invoke();

    public void ReloadDataBecauseAssetReferenceChanged() => OnShouldReloadData?.Invoke();
}
