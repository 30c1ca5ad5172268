namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    private int savedAtUndoCount;

    public bool AnyCustomFileIsDirty
    {
        get
        {
            using var files = ListPool<IMultiAssetSaveFile>.GetBorrowBlock();
            GetCustomFiles(files.List);
            return files.List.Exists(static file => file.IsDirty);
        }
    }

    public bool HasUnsavedChanges() => savedAtUndoCount != undoRedoStore.undoRedoCount || AnyCustomFileIsDirty;

    /// <summary>The players' files in which the charts lie, each once.</summary>
    public void GetCustomFiles(List<IMultiAssetSaveFile> listForCustomsSaveFiles)
    {
        listForCustomsSaveFiles.Clear();
        foreach (var trackData in TrackDataList)
            if (trackData.CustomFile is { } file) listForCustomsSaveFiles.AddUnique(file);
    }

    /// <summary>Reads the players' files again, as they were before the edits.</summary>
    public void DiscardChanges()
    {
        using var files = ListPool<IMultiAssetSaveFile>.GetBorrowBlock();
        GetCustomFiles(files.List);
        foreach (var file in files.List)
        {
            file.ReadFromDisk();
            // It may be all that is left of the song.
            if (!file.HasFailedToRead) file.DeleteAutosave();
        }
    }

    private void NeedAutosave()
    {
        using var files = ListPool<IMultiAssetSaveFile>.GetBorrowBlock();
        GetCustomFiles(files.List);
        foreach (var file in files.List) file.NeedAutosave();
    }

    public void SaveChanges()
    {
        if (!HasUnsavedChanges())
        {
            CustomSongs.Tell(SongNotice.UpToDate);
            return;
        }

        if (!CanBeLoaded())
        {
            CustomSongs.Tell(SongNotice.NotPlayable);
            return;
        }

        var isSaved = TryWriteFiles();
        // What could not be written stays unsaved.
        if (isSaved)
        {
            savedAtUndoCount = undoRedoStore.undoRedoCount;
            // Without notes it is no song yet.
            if (NoteData.noteCount > 0) AchievementSystem.Instance?.ProcessCustomCreated();
        }
        else CustomSongs.Tell(SongNotice.NotSaved);
    }

    /// <summary>Nobody could open the song again, and all that was ever done on it would be lost.</summary>
    private bool CanBeLoaded()
    {
        using var files = ListPool<IMultiAssetSaveFile>.GetBorrowBlock();
        GetCustomFiles(files.List);
        foreach (var file in files.List)
            foreach (var asset in file.AllEngineObjects)
            {
                if (asset.ObjectType != typeof(TrackData) || asset.Value is not TrackData { HasHandleLoaded: true } chart) continue;
                chart.LoadAllNeededData();
                if (chart.HasError) return false;
            }
        return true;
    }

    /// <returns>Whether all is on disk. A chart that has no file is not.</returns>
    private bool TryWriteFiles()
    {
        using var files = ListPool<IMultiAssetSaveFile>.GetBorrowBlock();
        GetCustomFiles(files.List);
        var isWritten = files.List.Count > 0;
        foreach (var file in files.List) isWritten &= file is MultiAssetSaveFile song && CustomSongs.Save(song);
        foreach (var trackData in TrackDataList)
            if (trackData.CustomFile != null) trackData.SignalChange();
        return isWritten;
    }
}
