using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>What can be done with a song that the player has made, beside its cover.</summary>
internal static class OwnSongPanel
{
    private const float Height = 30f, FilesHeight = 44f;

    /// <param name="left">Where the cover ends.</param>
    public static void AddTo(RectTransform root, RectTransform info, float left)
    {
        var own = root.SceneObject.Add<ManageCustomTracksHandler>();
        var place = info.Box("Own song", 0f, 0f, anchor: At.TopLeft);
        place.Take(Area.Top(Height, -6f - Height, left));
        // While several play their rows stand here, and nobody changes files.
        var alone = place.Fill("Alone");
        var room = root.SceneObject.Get<RoomForPlayers>()!;
        room.alone = [.. room.alone, alone.SceneObject];
        var ground = alone.Fill("Ground", 2f, Height + 2f, 0f, -FilesHeight).Shape(MenuColor.Deep, 4f, 4f);
        ground.Color = Color.White.WithAlpha(0.8f);
        ground.RaycastTarget = false;
        var file = ground.Fill("File", 8f, 0f, 8f);
        own.filename = file.Words(12f, MenuColor.Soft);
        var text = file.SceneObject.Get<CustomUIText>()!;
        // Three names of files are too much for one line.
        text.RichText = false;
        text.Wraps = true;
        text.MinFontSize = 8f;

        var row = alone.Fill("Ways");
        row.Row(5f);
        var edit = AddWay(row, "Edit", "CustomMenu_EditMode", own.EditTrack);
        AddWay(row, "Folder", "Own_Folder", own.ShowInFolder);
        AddWay(row, "Delete", "Own_Delete", own.DeleteTrack);
        own.ToEnableIfSelectedIsCustom = [place.SceneObject];
        own.ToDisableIfInEditMode = [edit];
    }

    private static SceneObject AddWay(RectTransform row, string name, string key, Action does)
    {
        var way = row.Share(name, 1f);
        way.Button(key, 14f, TextAlignment.Center).Does(does);
        // From the list the player comes to the button that plays.
        way.SceneObject.Get<ZuNavigable>()!.disableHorizontalNavigabilityFromDifferentGroup = true;
        // Between the slanted sides: three stand beside the cover.
        var text = (RectTransform)way.FindChild("Text")!;
        text.Take(Area.Inside(7f, right: 5f));
        text.Shrink(14f);
        return way.SceneObject;
    }
}
