namespace Zelk.UI;

/// <summary>For buttons that stand in the row of an item, and speak of it.</summary>
public static partial class GlobalUIMethods
{
    public static void SelectItem(SceneObject o) => FindView(o)?.SelectItem();

    public static void ScrollToTrack(SceneObject o)
    {
        if (FindSong(o) is { } song) ZuSelectionListMenu.Instance?.ScrollToTrack(song);
    }

    /// <summary>Outside of any row it is what the list has come to.</summary>
    public static void SubmitItem(SceneObject o) =>
        (FindView(o) is { } view ? view.Item.item : o.FindInAncestors<ZuSelectionListDisplay>()?.CurrentList.TargetItem)?.OnItemSubmit();

    public static void SetDefaultsOnParentOptionGroup(SceneObject o) => o.FindInAncestors<ZuOptionValueResetGroup>()?.SetToDefaults();

    public static void ToggleFavourite(SceneObject o)
    {
        if (FindSong(o) is not { Stats: { } stats }) return;
        stats.IsFavourite = !stats.IsFavourite;
        o.FindInAncestors<ZuSelectionListMenuBase>()?.UpdateItemHandlers();
    }

    /// <summary>Shows how a song opens that the player has earned, or what is still missing for it.</summary>
    public static void TriggerUnlockSequence(SceneObject o)
    {
        if (FindSong(o) is not { } song) return;
        if (!song.IsUnlocked) GameStates.TrackUnlocksMenu.BecomeActive();
        else if (song.IsUnseenUnlock()) ZuSelectionListMenu.Instance?.TriggerUnlockOnTrack(song);
    }

    private static ZuSelectionListItemDisplay? FindView(SceneObject o) => o.FindInAncestors<ZuSelectionListItemDisplay>();

    private static MetadataHandle? FindSong(SceneObject o) => FindView(o)?.Item.GetMetadata();
}
