namespace AssetBundles;

/// <summary>One asset on its way to its handle.</summary>
public abstract class AssetBundleLoadAssetOperation
{
    /// <summary>Asked every frame while it loads.</summary>
    public abstract bool IsDone { get; }

    /// <summary>Why the folder that holds it could not be opened; empty when that is not the reason of a failure.</summary>
    public virtual string BundleError => "";

    /// <summary>Once done. None when it could not be loaded.</summary>
    public abstract EngineObject? GetAsset();

    public virtual void Unload()
    {
    }
}
