/*
 * Fits a group of controls to the chosen song. SetupListItem gets the item from a list display
 * above it or, where there is none, from OnEnable, which takes the menu's current target. In that
 * second case it also passes the item on to the other handlers below it.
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
        // Anything but a track gives null here, which leaves file null and hides the objects meant
        // for custom songs.
        _selectedTrack = (item.item as ITrackItem)?.Metadata;
        var isEditing = item.item is IPlayStateItem { PlayState.SetupParameters.editMode: true };
        var file = _selectedTrack?.TrackInfoRef.customFile;
        foreach (var o in ToEnableIfSelectedIsCustom) o.Alive()?.SetActiveIfNeeded(file != null);
        foreach (var o in ToDisableIfInEditMode) o.Alive()?.SetActiveIfNeeded(!isEditing);
        filename.SetStringParam(file?.FileNameNoExtension);
        if (_view.GetValue(this) == null) TellOthers(item);
    }

    /// <summary>Nothing to show yet.</summary>
    public void SetupDebugButtons(bool isCustom)
    {
    }

    protected override void OnEnable()
    {
        if (_view.GetValue(this) == null && _menu.GetValue(this)?.ActiveList.TargetItem is { } selected) SetupListItem(new ItemWithContext(selected));
    }

    /// <summary>Beside the list nobody else does.</summary>
    private void TellOthers(ItemWithContext item)
    {
        using var handlers = ListPool<ISelectionListItemHandler>.GetBorrowBlock();
        // Includes inactive objects, since the lines above may just have hidden some that hold
        // handlers.
        SceneObject.GetAllInDescendants(handlers.List, inactiveToo: true);
        // Skipping itself keeps SetupListItem from calling itself without end.
        foreach (var handler in handlers.List)
            if (handler != this) handler.SetupListItem(item);
    }
}
