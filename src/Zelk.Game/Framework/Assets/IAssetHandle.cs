namespace Zelk.Framework;

/// <summary>Loads one asset for all who need it, and lets go of it when nobody does.</summary>
public interface IAssetHandle
{
    bool IsUnloaded { get; }

    bool IsLoaded { get; }

    /// <summary>It will not load any more for those who hold it now.</summary>
    bool HasError { get; }

    EngineObject? Asset { get; }

    AssetReferenceKey AssetReferenceKey { get; }

    /// <summary>One more holder. Loading begins at once.</summary>
    void IncreaseCounter();

    /// <summary>One holder less. The asset goes with the next update, unless somebody comes before it.</summary>
    void DecreaseCounter();

    /// <returns>Whether it has come to rest.</returns>
    bool UpdateHandle();
}
