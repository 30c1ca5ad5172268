namespace AssetBundles;

/// <summary>A folder that is there already. A job finds out what it refers to.</summary>
public sealed class AssetBundleLoadFromFileOperation(string assetBundleName) : AssetBundleDownloadOperation
{
    private ContentBundle? _found;
    private Task<IReadOnlyCollection<string>>? _reading;

    public override float Progress => IsDone ? 1f : 0f;

    public override void Update()
    {
        _found ??= ContentStore.FindBundle(assetBundleName);
        _reading ??= _found?.FindLinksAsync();
        if (_reading == null) Error = $"Failed to load {assetBundleName}";
        else if (_reading.IsCompleted) (Links, AssetBundle) = (_reading.Result, _found);
    }
}
