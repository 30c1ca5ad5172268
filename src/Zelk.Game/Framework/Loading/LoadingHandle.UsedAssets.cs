namespace Zelk.Framework;

public abstract partial class LoadingHandle
{
    /// <summary>In the order in which they were first needed.</summary>
    public readonly List<UsedAssetReference> usedAssetReferences = [];

    /// <summary>Notes, while it loads, that it needs an asset.</summary>
    /// <param name="loadNow">Loads it too, and keeps it as long as the handle lives.</param>
    public void AddUsedAssetReference(AssetReference? assetReference, bool loadNow)
    {
        if (State != HandleState.Loading || !assetReference.HasAsset()) return;
        foreach (var known in usedAssetReferences)
            if (AssetReference.Equals(known.AssetReference, assetReference)) return;
        var used = new UsedAssetReference(assetReference);
        if (loadNow) used.NeedsToBeLoaded(true);
        usedAssetReferences.Add(used);
        AssetLoadingSystem.Instance?.BindObjectToAssetRef(this, assetReference);
    }

    public void SetAssetReferenceNeedsToBeLoaded(AssetReference? assetReference, bool needsToBeLoaded)
    {
        foreach (var used in usedAssetReferences)
            if (AssetReference.Equals(used.AssetReference, assetReference)) used.NeedsToBeLoaded(needsToBeLoaded);
    }

    public void ClearUsedAssetReference(AssetReference? assetReferenceToRemove)
    {
        for (var i = usedAssetReferences.Count - 1; i >= 0; i--)
        {
            if (!AssetReference.Equals(usedAssetReferences[i].AssetReference, assetReferenceToRemove)) continue;
            LetGoOf(usedAssetReferences[i]);
            usedAssetReferences.RemoveAt(i);
        }
    }

    public void ClearAllUsedAssetReferences()
    {
        foreach (var used in usedAssetReferences) LetGoOf(used);
        usedAssetReferences.Clear();
    }

    public bool IsUsingCustomFile(ISaveDataFile saveDataFile)
    {
        foreach (var used in usedAssetReferences)
            if (ReferenceEquals(used.AssetReference.customFile, saveDataFile)) return true;
        return false;
    }

    protected abstract void ClearUsedAssetReferencesWhenReloading();

    /// <summary>One of the used assets is there for the first time.</summary>
    protected virtual void FirstLoadedAssetReference(AssetReference assetReference)
    {
    }

    /// <summary>What is wrong with the handle when this asset can't be loaded.</summary>
    protected abstract HandleIssue GetIssueTypeForAssetReference(AssetReference assetReference);

    private void LetGoOf(UsedAssetReference used)
    {
        used.NeedsToBeLoaded(false);
        AssetLoadingSystem.Instance?.UnbindObjectFromAssetRef(this, used.AssetReference);
    }

    public sealed class UsedAssetReference(AssetReference assetReference)
    {
        private readonly AssetScope _assetScope = new();

        /// <summary>The handle has seen it load or fail.</summary>
        public bool isDoneLoading;

        public AssetReference AssetReference { get; } = assetReference;

        public void NeedsToBeLoaded(bool isNeeded) => _assetScope.ChangeReference(isNeeded ? AssetReference : null);
    }
}
