namespace Zelk.Framework;

/// <summary>
/// Owns the handles of everything that is loaded, so that all who need an asset share it, and tells those who use a
/// player's file when it has changed.
/// </summary>
public sealed partial class AssetLoadingSystem : GameSystemSingletonNoSetting<AssetLoadingSystem>
{
    private readonly Dictionary<AssetReferenceKey, IAssetHandle> _assetHandlesLookup = [];
    private readonly List<IAssetHandle> _updatingAssetHandles = [];
    private readonly Dictionary<(string Guid, Type Type), IPermanentHandle> _permanentHandlesLookup = [];
    private readonly List<IPermanentHandle> _loadingPermanentHandles = [];

    public override void UpdateInitialising() => Update();

    public override void UpdateInitialised() => Update();

    public IAssetHandle? GetAssetHandle(AssetReference assetReference) =>
        _assetHandlesLookup.GetValueOrDefault(assetReference.GetReferenceKey());

    /// <summary>
    /// Lets a holder's variable point at the handle of a reference, or at none: the old asset has one holder less, the
    /// new one has one more and begins to load.
    /// </summary>
    /// <returns>Whether the variable has changed.</returns>
    public bool ChangeHandle<THandle>(ref THandle? assetHandle, AssetReference? assetReference)
        where THandle : class, IAssetHandle
    {
        var key = assetReference?.GetReferenceKey();
        if (assetHandle?.AssetReferenceKey == key) return false;
        Release(ref assetHandle);
        if (assetReference == null) return true;
        if (!_assetHandlesLookup.TryGetValue(key!.Value, out var handle))
            _assetHandlesLookup.Add(key.Value, handle = assetReference.CreateHandle());
        assetHandle = handle as THandle;
        if (assetHandle == null) return false;
        assetHandle.IncreaseCounter();
        _updatingAssetHandles.AddUnique(assetHandle);
        return true;
    }

    public PermanentHandle<T> GetPermanentHandle<T>(PermanentReference<T> permanentReference) where T : EngineObject
    {
        // A pack may call anything its colours: as those it fails, and whoever uses it as what it is keeps it.
        var key = (permanentReference.guid ?? "", typeof(T));
        if (_permanentHandlesLookup.TryGetValue(key, out var known)) return (PermanentHandle<T>)known;
        var handle = new PermanentHandle<T>(permanentReference);
        _permanentHandlesLookup.Add(key, handle);
        if (!handle.IsLoaded && !handle.HasError) _loadingPermanentHandles.Add(handle);
        return handle;
    }

    public void Update()
    {
        for (var i = _loadingPermanentHandles.Count - 1; i >= 0; i--)
            if (_loadingPermanentHandles[i].UpdateHandle() || _loadingPermanentHandles[i].HasError)
                _loadingPermanentHandles.RemoveAt(i);
        for (var i = _updatingAssetHandles.Count - 1; i >= 0; i--)
        {
            var handle = _updatingAssetHandles[i];
            if (!handle.UpdateHandle()) continue;
            if (handle.IsUnloaded) _assetHandlesLookup.Remove(handle.AssetReferenceKey);
            _updatingAssetHandles.Remove(handle);
        }
        TellWhoUsesChangedFiles();
    }

    protected override void Init_Internal() => AssetHandleHelper.OnAssetChanged += HandleOnAssetChanged;

    protected override void Shutdown_Internal() => AssetHandleHelper.OnAssetChanged -= HandleOnAssetChanged;

    private void Release<THandle>(ref THandle? assetHandle) where THandle : class, IAssetHandle
    {
        if (assetHandle == null) return;
        assetHandle.DecreaseCounter();
        _updatingAssetHandles.AddUnique(assetHandle);
        assetHandle = null;
    }
}
