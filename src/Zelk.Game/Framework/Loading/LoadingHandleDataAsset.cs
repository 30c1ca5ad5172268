namespace Zelk.Framework;

/// <summary>
/// Content whose edits must reach what was made from it: who uses it compares the count of its changes.
/// </summary>
public abstract class LoadingHandleDataAsset : DataAsset, IStoredCallbacks
{
    public int ChangeCount { get; private set; }

    public bool HasBeenLoaded { get; private set; }

    /// <returns>False for an asset that is gone.</returns>
    public static bool SignalChange(LoadingHandleDataAsset? asset)
    {
        asset.Alive()?.SignalChange();
        return asset.IsAlive();
    }

    public virtual void SignalChange()
    {
        if (HasBeenLoaded) ChangeCount++;
    }

    public virtual void SetDirty() => SignalChange();

    public virtual void OnBeforeSerialize()
    {
    }

    public virtual void OnAfterDeserialize()
    {
        SignalChange();
        HasBeenLoaded = true;
    }

    protected override void OnEnable() => HasBeenLoaded = true;
}
