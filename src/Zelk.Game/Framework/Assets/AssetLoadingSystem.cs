namespace Zelk.Framework;

/// <summary>Owns the handles of everything that is loaded, so that all who need an asset share it.</summary>
public sealed partial class AssetLoadingSystem : GameSystemSingletonNoSetting<AssetLoadingSystem>
{
    private readonly Dictionary<string, IPermanentHandle> _permanentHandlesLookup = [];
    private readonly List<IPermanentHandle> _loadingPermanentHandles = [];

    public PermanentHandle<T> GetPermanentHandle<T>(PermanentReference<T> reference) where T : EngineObject
    {
        var guid = reference.guid ?? "";
        if (_permanentHandlesLookup.TryGetValue(guid, out var known)) return (PermanentHandle<T>)known;
        var handle = new PermanentHandle<T>(reference);
        _permanentHandlesLookup.Add(guid, handle);
        if (!handle.IsLoaded && !handle.HasError) _loadingPermanentHandles.Add(handle);
        return handle;
    }

    public override void UpdateInitialising() => Update();

    public override void UpdateInitialised() => Update();

    private void Update()
    {
        for (var i = _loadingPermanentHandles.Count - 1; i >= 0; i--)
            if (_loadingPermanentHandles[i].UpdateHandle() || _loadingPermanentHandles[i].HasError)
                _loadingPermanentHandles.RemoveAt(i);
    }
}
