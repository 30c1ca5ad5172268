/*
 * Starts loading the listed atlases, polls their handles on update and answers requests for them
 * by name. The constructor subscribes to SpriteAtlas.Requested and Shutdown unsubscribes, so
 * requests may come before the settings do. A request either finds its atlas among the loaded ones
 * or waits in a list, which Keep goes through whenever an atlas arrives.
 */
namespace Zelk.UI;

/// <summary>Loads the atlases of the interface and hands them to whoever has asked for one by name.</summary>
public sealed class SpriteAtlasLoadingSystem : GameSystem<SpriteAtlasLoadingSettings>
{
    private readonly record struct SpriteAtlasRequestCallback(string Tag, Action<SpriteAtlas> Callback);

    private readonly List<SpriteAtlasRequestCallback> _spriteAtlasRequestCallbacks = [];
    private readonly Dictionary<string, SpriteAtlas> _loadedSpriteAtlases = [];
    private readonly List<IAssetHandle> _loadingTransientAtlasHandles = [];
    private readonly List<PermanentHandle<SpriteAtlas>> _loadingPermanentAtlasHandles = [];

    public SpriteAtlasLoadingSystem() => SpriteAtlas.Requested += RequestAtlas;

    public override void InitSettings(SpriteAtlasLoadingSettings? gameSettings)
    {
        foreach (var reference in gameSettings?.permanentAtlasReferences ?? [])
            _loadingPermanentAtlasHandles.Add(reference.GetTypedHandle());
        foreach (var reference in gameSettings?.transientAtlasReferences ?? [])
        {
            // A transient atlas that is listed twice gets one handle. IsLoading knows only the
            // transient handles, so a permanent one of the same name that is still loading doesn't
            // count here.
            if (!_loadedSpriteAtlases.ContainsKey(reference.AssetName) && !IsLoading(reference.AssetName))
                Load(reference);
        }
    }

    public override void UpdateInitialised() => CheckForLoadedAtlases();

    public override void Shutdown() => SpriteAtlas.Requested -= RequestAtlas;

    /// <summary>Answers at once when the atlas is there, else when it comes.</summary>
    public void RequestAtlas(string tag, Action<SpriteAtlas> callback)
    {
        if (_loadedSpriteAtlases.TryGetValue(tag, out var atlas))
            callback(atlas);
        else
            _spriteAtlasRequestCallbacks.Add(new SpriteAtlasRequestCallback(tag, callback));
    }

    public void CheckForLoadedAtlases()
    {
        // Goes backwards because RemoveAt moves later entries down; going forwards would skip the
        // one after each removal.
        for (var i = _loadingPermanentAtlasHandles.Count - 1; i >= 0; i--)
        {
            if (!_loadingPermanentAtlasHandles[i].IsLoaded)
                continue;
            var atlas = _loadingPermanentAtlasHandles[i].Asset!;
            _loadingPermanentAtlasHandles.RemoveAt(i);
            Keep(atlas.Name, atlas);
        }

        for (var i = _loadingTransientAtlasHandles.Count - 1; i >= 0; i--)
        {
            var handle = _loadingTransientAtlasHandles[i];
            if (!handle.IsLoaded)
                continue;
            _loadingTransientAtlasHandles.RemoveAt(i);
            // Transient atlases are kept under the asset name of their reference, permanent ones
            // under their own name. The tag of a request has to match that name.
            Keep(handle.AssetReferenceKey.AssetName!, (SpriteAtlas)handle.Asset!);
        }
    }

    private void Load(AssetReference reference)
    {
        IAssetHandle? handle = null;
        // Without a loading system the handle stays null, and nothing is queued.
        AssetLoadingSystem.Instance?.ChangeHandle(ref handle, reference);
        if (handle != null)
            _loadingTransientAtlasHandles.Add(handle);
    }

    private bool IsLoading(string name) => _loadingTransientAtlasHandles.Exists(h => h.AssetReferenceKey.AssetName == name);

    /// <summary>Of two with the same name, the first one. It stays for the rest of the run.</summary>
    private void Keep(string name, SpriteAtlas atlas)
    {
        _loadedSpriteAtlases.TryAdd(name, atlas);
        for (var i = _spriteAtlasRequestCallbacks.Count - 1; i >= 0; i--)
        {
            // The atlas comes from the dictionary, not from the parameter, so under a duplicate
            // name the callback receives the one that was kept.
            var (tag, callback) = _spriteAtlasRequestCallbacks[i];
            if (!_loadedSpriteAtlases.TryGetValue(tag, out var found))
                continue;
            // Removed before the callback runs: a callback that requests another atlas can only
            // append, which leaves the lower indices still to be visited as they are.
            _spriteAtlasRequestCallbacks.RemoveAt(i);
            callback(found);
        }
    }
}
