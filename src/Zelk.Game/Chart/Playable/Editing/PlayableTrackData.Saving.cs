namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    private const float NoticeSeconds = 3f;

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
        foreach (var trackData in TrackDataList) trackData.CustomFile?.ReadFromDisk();
    }

    public void SaveChanges()
    {
        if (!HasUnsavedChanges())
        {
            NotificationSystemGUI.AddMessage(Strings.FileUpToDate.Translation, NoticeSeconds, false);
            return;
        }

        var isSaved = true;
        foreach (var trackData in TrackDataList)
        {
            if (trackData.CustomFile is not { } file) continue;
            file.MarkDirty();
            isSaved &= file.WriteToDiskIfDirty(true);
            trackData.SignalChange();
        }

        // A file that could not be written leaves its changes unsaved.
        if (isSaved) savedAtUndoCount = undoRedoStore.undoRedoCount;
    }
}
