using System.Collections.Concurrent;

namespace Zelk.Services;

/// <summary>
/// Lists what the player can pick of one kind: what the game brings, and the files in a folder of the player's own. As long
/// as somebody shows the list, it follows the folder.
/// </summary>
public abstract partial class CustomFileLoader : ICustomFileDataService
{
    private static readonly string[] extensionsToIgnore = [".DS_Store", ".ini", ".db", ".xmp"];
    private static readonly Comparison<AssetReference> _sortFileAssetReferenceDelegate = SortFileAssetReference;

    // Filled by the watcher's threads.
    private readonly ConcurrentQueue<string> deletedFilesNames = new(), createdFileNames = new();
    private int requiresFullRefresh = 1;

    private Action<List<AssetReference>>? updatedFileListCallbacks;
    private bool hasLoadedInbuiltList;

    public List<AssetReference> CustomFiles { get; set; } = [];

    public List<AssetReference> InBuiltFiles { get; set; } = [];

    /// <summary>In the order of their names.</summary>
    public List<AssetReference> AllFiles { get; set; } = [];

    public string? _serviceName { get; set; }

    public bool IsInitialised { get; set; }

    public virtual int Priority => -10000;

    public bool RequiresDataStore => true;

    public virtual bool DataServiceInitialized => true;

    protected virtual string CustomFilterSearchPattern => "*";

    /// <summary>The folder with the player's files.</summary>
    public abstract string GetSaveDataPath();

    public virtual void ResetData()
    {
    }

    public virtual bool InitService()
    {
        IsInitialised = true;
        UpdateService();
        return true;
    }

    public virtual void ShutdownService() => StopWatching();

    public void ShowInExplorer() => GlobalUIMethods.ShowFolder(GetSaveDataPath());

    /// <summary>The callback gets the list now, and whenever it has changed.</summary>
    public void RegisterFileChangeCallback(Action<List<AssetReference>> callbackToReceiveUpdatedFileList)
    {
        updatedFileListCallbacks += callbackToReceiveUpdatedFileList;
        callbackToReceiveUpdatedFileList(AllFiles);
        if (customsFileWatcher != null) return;
        RequestFullRefresh();
        StartWatching();
    }

    public void UnRegisterFileChangeCallback(Action<List<AssetReference>> callbackToReceiveUpdatedFileList)
    {
        updatedFileListCallbacks -= callbackToReceiveUpdatedFileList;
        if (updatedFileListCallbacks == null) StopWatching();
    }

    public virtual void UpdateService()
    {
        using var profiler = ProfilerBlock.Start("CustomFileLoader.Update");
        var hasChanged = TakeInbuiltFiles();
        for (; deletedFilesNames.TryDequeue(out var path); hasChanged = true) DeleteCustomFileAtPath(path);
        for (; createdFileNames.TryDequeue(out var path); hasChanged = true) AddCustomFileAtPath(path);
        if (Interlocked.CompareExchange(ref requiresFullRefresh, 0, 1) == 1)
        {
            ScanFolder();
            hasChanged = true;
        }
        if (!hasChanged) return;
        AllFiles.Sort(_sortFileAssetReferenceDelegate);
        updatedFileListCallbacks?.Invoke(AllFiles);
    }

    public void AddCustomFileAtPath(string path)
    {
        using var profiler = ProfilerBlock.Start("CustomFileLoader.Add");
        if (ShouldIgnoreExtension(Path.GetExtension(path)) || AddCustomFile(path) is not { } file) return;
        CustomFiles.Add(file);
        AllFiles.Add(file);
    }

    public void DeleteCustomFileAtPath(string path)
    {
        var name = FileUtils.GetTypedName(Path.GetFileNameWithoutExtension(path));
        CustomFiles.RemoveAll(file => file.AssetName == name);
        AllFiles.RemoveAll(file => file.Bundle == "" && file.AssetName == name);
        // The same name with another ending may stand for another file now.
        if (CustomFileExists(name)) RequestFullRefresh();
    }

    public static bool ShouldIgnoreExtension(string extension) =>
        Array.Exists(extensionsToIgnore, ignored => ignored.Equals(extension, StringComparison.OrdinalIgnoreCase));

    public static int SortFileAssetReference(AssetReference? refA, AssetReference? refB) => ReferenceEquals(refA, refB)
        ? 0
        : string.Compare(refA?.AssetName, refB?.AssetName, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>Fills the list of what the game brings.</summary>
    /// <returns>False while it is not known yet.</returns>
    protected virtual bool LoadInbuiltFileList() => true;

    /// <summary>The file as what charts and songs refer to; none when it can't be used.</summary>
    protected abstract AssetReference? AddCustomFile(string filePath);

    /// <summary>A reference of that name would find a file.</summary>
    protected abstract bool CustomFileExists(string name);

    /// <summary>What was found under the name of a file is that file, and not one with another ending.</summary>
    protected static bool IsFoundAs(string filePath, string? found) =>
        Path.GetExtension(filePath).Equals(Path.GetExtension(found), StringComparison.OrdinalIgnoreCase);

    private void RequestFullRefresh() => Interlocked.Exchange(ref requiresFullRefresh, 1);

    private bool TakeInbuiltFiles()
    {
        if (hasLoadedInbuiltList) return false;
        hasLoadedInbuiltList = LoadInbuiltFileList();
        if (hasLoadedInbuiltList) AllFiles.AddRange(InBuiltFiles);
        return hasLoadedInbuiltList;
    }

    private void ScanFolder()
    {
        CustomFiles.Clear();
        AllFiles.Clear();
        if (hasLoadedInbuiltList) AllFiles.AddRange(InBuiltFiles);
        try
        {
            // What lies deeper can be named by no reference.
            if (!Directory.Exists(GetSaveDataPath())) return;
            foreach (var path in Directory.EnumerateFiles(GetSaveDataPath(), CustomFilterSearchPattern)) AddCustomFileAtPath(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Not all files in {GetSaveDataPath()} can be listed: {e.Message}");
        }
    }
}
