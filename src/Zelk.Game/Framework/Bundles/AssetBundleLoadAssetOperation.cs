namespace Zelk.Framework;

/// <summary>One asset on its way to its handle.</summary>
public abstract class LoadAssetOperation
{
    public abstract bool IsDone { get; }

    /// <summary>Once done. None when it could not be loaded.</summary>
    public abstract EngineObject? GetAsset();

    public virtual void Unload()
    {
    }
}
