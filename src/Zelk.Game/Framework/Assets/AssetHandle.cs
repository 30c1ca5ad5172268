/*
 * Loads one asset while somebody counts on it and unloads it afterwards. Holders raise and lower
 * the counter, but the state moves only in UpdateHandle: from Unloaded through Loading to Loaded,
 * or to Failed. AssetLoadingSystem keeps calling UpdateHandle until it returns true, then stops
 * and forgets the handle if it is unloaded. Assets that implement IAssetFromReference are told
 * when they are loaded and before they are unloaded.
 */
namespace Zelk.Framework;

public class AssetHandle<T> : IAssetHandle where T : EngineObject
{
    private readonly AssetReference _reference;
    private State _state;
    private int _counter;
    private bool _isChanging;

    /// <param name="reference">The handle keeps a copy: the original may name something else later.</param>
    public AssetHandle(AssetReference reference)
    {
        _reference = new AssetReference(reference);
        // Taken from the original because the key holds the reference's type, which the plain copy
        // above does not keep.
        AssetReferenceKey = reference.GetReferenceKey();
    }

    public AssetReferenceKey AssetReferenceKey { get; }

    public IMultiAssetSaveFile? CustomFile => _reference.customFile;

    public bool IsUnloaded => _state == State.Unloaded;

    public bool IsLoaded => _state == State.Loaded;

    public bool HasError => _state == State.Failed;

    /// <summary>
    /// Says something only while HasError is true: a retry does not reset it.
    /// </summary>
    public HandleFailState FailState { get; private set; }

    public T? Asset { get; private set; }

    EngineObject? IAssetHandle.Asset => Asset;

    /// <summary>What has failed may be there for the next one who wants it.</summary>
    protected virtual bool CanAppear => false;

    protected AssetBundleLoadAssetOperation? LoadOperation { get; private set; }

    // A load that has begun always runs to its end.
    private bool IsSettled => _state switch
    {
        State.Unloaded => _counter == 0,
        State.Loaded => _counter > 0,
        State.Failed => true,
        _ => false,
    };

    public void IncreaseCounter()
    {
        // Only the first holder, going from 0 to 1, triggers a retry of a failed load, and only
        // where CanAppear allows it.
        if (_counter++ == 0 && HasError && CanAppear) _state = State.Unloaded;
        UpdateHandle();
    }

    /// <summary>
    /// Unloads nothing itself; that waits for the next UpdateHandle, so an asset released and
    /// wanted again before then stays loaded.
    /// </summary>
    public void DecreaseCounter() => _counter = Math.Max(0, _counter - 1);

    public bool UpdateHandle()
    {
        // The asset may ask for others, and for this one, while it is told that it has loaded.
        if (_isChanging) return IsSettled;
        _isChanging = true;
        try
        {
            // The order lets one call do several steps. If the operation is done at once, Unloaded
            // becomes Loaded here; if the last holder left during loading, the asset is loaded and
            // unloaded in the same call.
            if (_state == State.Unloaded && _counter > 0) StartLoading();
            if (_state == State.Loading) TryFinish();
            if (_state == State.Loaded && _counter == 0) Unload();
        }
        finally
        {
            _isChanging = false;
        }
        return IsSettled;
    }

    /// <summary>Null when nobody knows such an asset.</summary>
    protected virtual AssetBundleLoadAssetOperation? CreateOperation(AssetReference reference) =>
        reference.customFile is { } file
            ? new CustomFileLoadAssetOperation(file, reference.assetName, typeof(T))
            : AssetBundleManager.LoadAssetAsync(reference.Guid, typeof(T));

    private void StartLoading()
    {
        LoadOperation = CreateOperation(_reference);
        if (LoadOperation != null) _state = State.Loading;
        else Fail(_reference.HasAsset() ? HandleFailState.AssetNotFound : HandleFailState.NothingToLoad);
    }

    private void TryFinish()
    {
        if (!LoadOperation!.IsDone) return;
        // An object that is dead or of another type becomes null and counts as a failure.
        Asset = LoadOperation.GetAsset().Alive() as T;
        if (Asset == null)
        {
            Fail(LoadOperation.BundleError != "" ? HandleFailState.Bundle : HandleFailState.AssetNotFound);
            return;
        }
        // Set before OnLoaded, so that an asset asking for itself there already finds it loaded.
        _state = State.Loaded;
        OnLoaded();
    }

    private void Fail(HandleFailState reason)
    {
        (_state, FailState) = (State.Failed, reason);
        Log.Warning($"There is no {typeof(T).Name} for {_reference}: {reason}.");
    }

    /// <summary>The asset is there.</summary>
    protected virtual void OnLoaded()
    {
        if (Asset is not IAssetFromReference told) return;
        // Flag and file come before the call, since a change the asset signals is heeded only when
        // both are set.
        told.HasHandleLoaded = true;
        told.CustomFile = CustomFile;
        told.OnHandleLoaded();
    }

    /// <summary>The asset is still there, for the last time.</summary>
    protected virtual void OnUnloaded()
    {
        if (Asset is not IAssetFromReference told) return;
        told.OnHandleUnloaded();
        told.CustomFile = null;
        told.HasHandleLoaded = false;
    }

    private void Unload()
    {
        // Must come first: the asset is told while it, its file and its operation are still there.
        OnUnloaded();
        LoadOperation!.Unload();
        LoadOperation = null;
        Asset = null;
        _state = State.Unloaded;
    }

    private enum State { Unloaded, Loading, Loaded, Failed }
}
