/*
 * Loads one asset by GUID and has no way to let it go. The constructor starts the operation and
 * polls it once; after that UpdateHandle must be called until the asset or a FailState is there.
 */
namespace Zelk.Framework;

public sealed class PermanentHandle<T> : IPermanentHandle where T : EngineObject
{
    private readonly string _guid;
    private AssetBundleLoadAssetOperation? _loadOperation;

    /// <summary>Begins to load at once.</summary>
    public PermanentHandle(PermanentReference reference)
    {
        _guid = reference.guid ?? "";
        _loadOperation = AssetBundleManager.LoadAssetAsync(_guid, typeof(T));
        if (_loadOperation == null) FailState = _guid == "" ? HandleFailState.NothingToLoad : HandleFailState.AssetNotFound;
        UpdateHandle();
    }

    public bool IsLoaded => Asset.IsAlive();

    public bool HasError => FailState != HandleFailState.None;

    public HandleFailState FailState { get; private set; }

    public T? Asset { get; private set; }

    EngineObject? IPermanentHandle.Asset => Asset;

    public bool UpdateHandle()
    {
        // Without an operation, because it never started or has finished, this only reports the
        // state.
        if (_loadOperation is not { IsDone: true } operation) return IsLoaded;
        Asset = operation.GetAsset() as T;
        // An asset of another type than T also ends as AssetNotFound, unless the bundle reported
        // an error.
        if (Asset == null) FailState = operation.BundleError != "" ? HandleFailState.Bundle : HandleFailState.AssetNotFound;
        _loadOperation = null;
        return IsLoaded;
    }

    public override string ToString() => $"{typeof(T).Name} {_guid}";
}
