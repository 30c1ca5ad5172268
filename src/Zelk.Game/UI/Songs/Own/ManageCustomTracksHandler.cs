/*
 * Holds the selected song and offers to edit, show or delete it. SetupListItem is the way in: it
 * stores the song, switches the objects and describes its files. Inside a list entry the item is
 * handed in from outside; elsewhere there is no such entry, so OnEnable fetches the menu's target
 * itself, and SetupListItem passes it on to the handlers below. The buttons then act on the song
 * stored last.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>What can be done with a song that the player has made.</summary>
public sealed class ManageCustomTracksHandler : Behaviour, ISelectionListItemHandler
{
    public SceneObject[] ToEnableIfSelectedIsCustom = [], ToDisableIfInEditMode = [];
    public TranslatedText? filename;

    [NotStored] private MetadataHandle? _selectedTrack;
    [NotStored] private ParentComponentGetter<ZuSelectionListItemDisplay> _view;
    [NotStored] private ParentComponentGetter<ZuSelectionListMenu> _menu;

    public void SetupListItem(ItemWithContext item)
    {
        // Null for an item that is no song; File is then null too, and the objects for own songs
        // are hidden.
        _selectedTrack = (item.item as ITrackItem)?.Metadata;
        var isEditing = item.item is IPlayStateItem { PlayState.SetupParameters.editMode: true };
        var file = File;
        foreach (var o in ToEnableIfSelectedIsCustom) o.Alive()?.SetActiveIfNeeded(file != null);
        foreach (var o in ToDisableIfInEditMode) o.Alive()?.SetActiveIfNeeded(!isEditing);
        if (file != null) ShowFiles(_selectedTrack!);
        if (_view.GetValue(this) == null) TellOthers(item);
    }

    public void EditTrack() => SongOpener.Edit(_selectedTrack, Difficulty, TrackEditorGUI.EditorMode.NoteEditor);

    public void ShowInFolder()
    {
        if (File != null) GlobalUIMethods.ShowFolder(File.FilePath);
    }

    public void DeleteTrack()
    {
        // The dialog answers later, so the song is held in a local: Yes deletes the one that was
        // named, even if the selection has moved on.
        if (_selectedTrack is not { } song) return;
        ModalMessageDialog.Instance?.AddMessage(
            $"{Strings.ConfirmDeleteTrack.Translation}\n{song.Title}", Strings.DeleteSong, () => Delete(song), Strings.UI_Yes,
            ModalMessageDialog.EmptyCallback, Strings.UI_No, ModalMessageDialog.ModalMessage.ButtonTypes.Cancel);
    }

    protected override void OnEnable()
    {
        if (_view.GetValue(this) == null && _menu.GetValue(this)?.ActiveList.TargetItem is { } selected) SetupListItem(new ItemWithContext(selected));
    }

    /// <summary>
    /// Null for a song without a custom file, which is how this class tells the player's own songs
    /// from others.
    /// </summary>
    private IMultiAssetSaveFile? File => _selectedTrack?.TrackInfoRef.customFile;

    private TrackData.DifficultyType Difficulty =>
        _selectedTrack.GetClosestDifficulty(DifficultySelectMultiOptionHandler.GetCurrentChosenDifficulty(), default);

    /// <summary>The list is elsewhere before the song is gone.</summary>
    private static void Delete(MetadataHandle song)
    {
        ZuSelectionListMenu.Instance?.WillDeleteTrack(song);
        CustomSongs.Delete(song);
    }

    /// <summary>Without its music nobody can play the song: that file has to come first.</summary>
    private void ShowFiles(MetadataHandle song)
    {
        var missing = CustomSongs.FindMissingMusic(song);
        filename.SetTranslationKey(missing == null ? "Own_Files" : "Own_FileMissing");
        filename.SetStringParam(missing == null ? Describe(song) : $"{ExternalAudioClipAsset.CustomAudioClipFolderName}/{missing}");
    }

    /// <summary>Each file with its folder, where another player has to put it, and how large they are together.</summary>
    private static string Describe(MetadataHandle song)
    {
        string[] files = [.. CustomSongs.FindFilesOf(song)];
        // Files that do not exist count as 0, as asking for their length would throw. Files of
        // 1000 and 536 bytes make 1536, shown as 1.50KB in the number format of the culture.
        var size = files.Sum(static path => new FileInfo(path) is { Exists: true } file ? file.Length : 0);
        return string.Join(" + ", files.Select(FileUtils.GetParentDirectoryAndFile)) + MobileCustomSetter.FormatBytes(size);
    }

    /// <summary>Beside the list nobody else does.</summary>
    private void TellOthers(ItemWithContext item)
    {
        // The list is borrowed from a pool and goes back at the end of the method, so it must not
        // be kept.
        using var handlers = ListPool<ISelectionListItemHandler>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(handlers.List, inactiveToo: true);
        foreach (var handler in handlers.List)
            if (handler != this) handler.SetupListItem(item);
    }
}
