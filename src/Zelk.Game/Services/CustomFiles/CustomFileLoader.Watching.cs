/*
 * Keeps the list in step with the folder while somebody shows it. StartWatching and StopWatching
 * own the one watcher; its handlers touch no list, but put paths in two concurrent queues or set
 * the refresh flag. UpdateService later drains those queues and changes the lists on its own
 * thread.
 */
namespace Zelk.Services;

/// <summary>The watcher runs on threads of its own: here they only leave word.</summary>
public abstract partial class CustomFileLoader
{
    private FileSystemWatcher? customsFileWatcher;

    /// <summary>
    /// True only while a watcher exists. Setting true without one asks for a scan at the next
    /// UpdateService and starts no watcher.
    /// </summary>
    public bool FileWatchingEnabled
    {
        get => customsFileWatcher != null;
        set
        {
            if (value && customsFileWatcher == null) RequestFullRefresh();
        }
    }

    public void WatcherFile_Changed(object sender, FileSystemEventArgs e)
    {
        if (e.ChangeType == WatcherChangeTypes.Deleted) deletedFilesNames.Enqueue(e.FullPath);
        else if (e.ChangeType == WatcherChangeTypes.Created) createdFileNames.Enqueue(e.FullPath);
    }

    /// <summary>
    /// A rename counts as a deletion and a creation. UpdateService empties the deletions first, so
    /// the old name is gone before the new one is added.
    /// </summary>
    public void WatcherFile_Renamed(object sender, RenamedEventArgs e)
    {
        deletedFilesNames.Enqueue(e.OldFullPath);
        createdFileNames.Enqueue(e.FullPath);
    }

    /// <summary>
    /// The watcher raises this when its buffer overflows, for example, and events are then lost;
    /// only a whole scan can make up for them.
    /// </summary>
    public void WatcherFile_Error(object sender, ErrorEventArgs e) => RequestFullRefresh();

    /// <summary>Without a watcher the list is still made anew whenever somebody shows it.</summary>
    private void StartWatching()
    {
        try
        {
            Directory.CreateDirectory(GetSaveDataPath());
            var watcher = new FileSystemWatcher(GetSaveDataPath()) { NotifyFilter = NotifyFilters.FileName };
            watcher.Created += WatcherFile_Changed;
            watcher.Deleted += WatcherFile_Changed;
            watcher.Renamed += WatcherFile_Renamed;
            watcher.Error += WatcherFile_Error;
            // Raised only after all handlers are attached, so that no early event is missed. The
            // field is set last: after an exception it stays null, and the next registration tries
            // again.
            watcher.EnableRaisingEvents = true;
            customsFileWatcher = watcher;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PlatformNotSupportedException)
        {
            Log.Warning($"Changes in {GetSaveDataPath()} are not noticed: {e.Message}");
        }
    }

    private void StopWatching()
    {
        customsFileWatcher?.Dispose();
        customsFileWatcher = null;
    }
}
