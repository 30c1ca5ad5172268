namespace Zelk.Framework;

/// <summary>
/// Told when a player's file has changed from which it uses something: first all forget what they know, then all load
/// again.
/// </summary>
public interface IUsesAssetReferences
{
    void ClearCachesBecauseAssetReferenceChanged();

    void ReloadDataBecauseAssetReferenceChanged();
}
