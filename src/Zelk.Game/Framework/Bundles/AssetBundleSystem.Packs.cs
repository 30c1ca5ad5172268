namespace Zelk.Framework;

/// <summary>
/// Packs are folders beside the program and in the player's data. Those that were there at the start stay for the run;
/// others come when they were fetched.
/// </summary>
public sealed partial class AssetBundleSystem
{
    private const float NoticeSeconds = 3f;

    private readonly List<DLCHandle> _packs = [], _arrivingPacks = [];
    private readonly List<ManagedAssetBundle> _fetchedPacks = [];
    private readonly List<ExternalAssetBundleReference> _renewedPacks = [];
    private float _noticedAt;
    private ExternalAssetBundleReference[] _webPacks = [];
    private Task<List<(ContentIndex? Pack, PackFault? Fault)>>? _search;

    /// <summary>There is another pack.</summary>
    public static event Action? OnLoadedDLCChanged;

    /// <summary>In the order in which they came. None ever goes.</summary>
    public static IReadOnlyList<DLCHandle> LoadedPacks => Instance?._packs ?? [];

    public string? GetDlcPathForFile(string bundleName, string fileName) =>
        AssetBundleManager.IsDlcBundle(bundleName) &&
        ContentStore.Find(Path.GetFileNameWithoutExtension(fileName)) is { } entry && entry.Bundle.Name == bundleName
            ? FileUtils.FindFile(Path.Combine(entry.Bundle.Folder, entry.Path), Path.GetExtension(fileName))
            : null;

    /// <summary>
    /// Brings the packs from the web that are not here yet, once in a run. Their songs come into the list with them. What is here
    /// in an older version stays for the run.
    /// </summary>
    public void FetchPacks()
    {
        foreach (var pack in _webPacks)
            if (ContentStore.FindBundle(pack.bundleName) is { } here) RenewForNextStart(pack, here.Folder);
            else if (AssetBundleManager.LoadAssetBundle(pack.bundleName) is { Error: "" } coming) _fetchedPacks.AddUnique(coming);
    }

    /// <summary>Takes a pack, whose folder was read by a job.</summary>
    /// <returns>Why it can't be taken.</returns>
    internal static PackFault? AddPack(ContentIndex pack)
    {
        if (Instance is not { } system) return new PackFault(Strings.Packs_Unusable, pack.Name, "the game has ended.");
        if (PackFolders.FindFault(pack) is { } fault) return fault;
        system._arrivingPacks.Add(new DLCHandle(ContentStore.AddFolder(pack, isForeign: true)));
        return null;
    }

    private ExternalAssetBundleReference? FindWebPack(string bundleName) => Array.Find(_webPacks, pack => pack.bundleName == bundleName);

    private void LookForPacks() => _search = !PackFolders.Exist ? null : Task.Run(() =>
    {
        PackFetching.ForgetOlder(_webPacks);
        return PackFolders.ReadAll(_webPacks);
    });

    private void RenewForNextStart(ExternalAssetBundleReference pack, string folder)
    {
        if (!PackFolders.IsOtherVersion(folder, pack) || _renewedPacks.Contains(pack)) return;
        _renewedPacks.Add(pack);
        _ = Task.Run(() => PackFetching.Renew(pack));
    }

    private void UpdatePacks()
    {
        if (_search is { IsCompleted: true } search)
        {
            _search = null;
            foreach (var (pack, fault) in search.Result)
                if ((pack == null ? fault : AddPack(pack)) is { } found) LeaveOut(found);
        }
        // One may wait for another that is still to be fetched.
        for (var i = 0; i < _arrivingPacks.Count;)
            if (_arrivingPacks[i].IsDone) TakePack(i);
            else i++;
    }

    private void TakePack(int index)
    {
        var pack = _arrivingPacks[index];
        _arrivingPacks.RemoveAt(index);
        if (pack.Config != null) _packs.Add(pack);
        else LeaveOut(new PackFault(Strings.Packs_NotDescribed, pack.FolderName, "what describes it can't be read."));
        OnLoadedDLCChanged?.Invoke();
    }

    private static void LeaveOut(PackFault fault)
    {
        Log.Warning($"A pack is left out. {fault}");
        PlayerWarnings.Add(fault.Notice, fault.Place);
    }

    private void TellOfFetchedPacks()
    {
        for (var i = _fetchedPacks.Count - 1; i >= 0; i--)
        {
            var pack = _fetchedPacks[i];
            pack.Update();
            if (pack.Error != "") Tell(Strings.Packs_NotFetched.Translation);
            if (pack.Error != "" || pack.CanRequestAssets) _fetchedPacks.RemoveAt(i);
        }
        if (_fetchedPacks.Count == 0 || Clock.UnscaledTime - _noticedAt < NoticeSeconds) return;
        _noticedAt = Clock.UnscaledTime;
        Tell($"{Strings.Packs_Coming.Translation} {_fetchedPacks.Average(static pack => pack.Progress):0 %}");
    }

    /// <summary>Nobody reads while playing.</summary>
    private static void Tell(string text)
    {
        if (!GameStates.PlayingTrack.IsActive()) NotificationSystemGUI.AddMessage(text, NoticeSeconds, false);
    }
}
