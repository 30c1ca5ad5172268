namespace AssetBundles;

/// <summary>
/// A pack that is fetched from the web. It counts only when it is whole and the very file that was announced; then it lies
/// beside the player's own packs, and the next start finds it there.
/// </summary>
public sealed class AssetBundleDownloadFromWebOperation(ExternalAssetBundleReference reference) : AssetBundleDownloadOperation
{
    private Task<ContentIndex>? _fetching;
    private AssetBundleLoadFromFileOperation? _opening;
    private float _progress;

    public override float Progress => IsDone ? 1f : Volatile.Read(ref _progress);

    public override void Update()
    {
        _fetching ??= Task.Run(() => PackFetching.Fetch(reference, progress => Volatile.Write(ref _progress, progress)));
        if (!_fetching.IsCompleted) return;
        if (_opening == null)
        {
            // Whoever is told of the pack asks for it at once.
            _opening = new AssetBundleLoadFromFileOperation(reference.bundleName);
            Error = _fetching.IsCompletedSuccessfully ? AssetBundleSystem.AddPack(_fetching.Result)?.ToString() ?? "" : _fetching.Exception!.GetBaseException().Message;
            if (Error != "") return;
        }
        _opening.Update();
        (Links, Error, AssetBundle) = (_opening.Links, _opening.Error, _opening.AssetBundle);
    }
}
