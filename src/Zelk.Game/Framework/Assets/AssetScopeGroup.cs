namespace Zelk.Framework;

/// <summary>Keeps the assets of a list of references loaded.</summary>
public class AssetScopeGroup : IUsesAssetReferences
{
    // With copies, so that a reference that was changed since is seen as another one.
    private readonly List<(IAssetHandle? handle, AssetReference reference)> _handles = [];

    /// <summary>A player's file that one of the assets comes from has changed.</summary>
    public event Action? OnShouldClearCache;

    /// <summary>Everybody has forgotten what came from the changed file, and can load it again.</summary>
    public event Action? OnShouldReloadData;

    public bool AreAllLoaded
    {
        get
        {
            foreach (var (handle, reference) in _handles)
                if (handle is not { IsLoaded: true } && reference.HasAsset()) return false;
            return true;
        }
    }

    public void ChangeReferences<T>(IReadOnlyList<T>? assetReferences) where T : AssetReference
    {
        var count = assetReferences?.Count ?? 0;
        while (_handles.Count > count)
        {
            Change(_handles.Count - 1, null);
            _handles.RemoveAt(_handles.Count - 1);
        }
        for (var i = 0; i < count; i++)
        {
            if (i == _handles.Count) _handles.Add((null, new AssetReference()));
            else if (AssetReference.Equals(_handles[i].reference, assetReferences![i])) continue;
            Change(i, assetReferences![i]);
        }
    }

    /// <summary>Lets go of everything.</summary>
    public void ChangeReferences() => ChangeReferences<AssetReference>(null);

    public void ClearCachesBecauseAssetReferenceChanged() => OnShouldClearCache?.Invoke();

    public void ReloadDataBecauseAssetReferenceChanged() => OnShouldReloadData?.Invoke();

    private void Change(int index, AssetReference? reference)
    {
        var (handle, old) = _handles[index];
        var system = AssetLoadingSystem.Instance;
        system?.UnbindObjectFromAssetRef(this, old);
        system?.BindObjectToAssetRef(this, reference);
        system?.ChangeHandle(ref handle, reference);
        _handles[index] = (handle, new AssetReference(reference));
    }
}
