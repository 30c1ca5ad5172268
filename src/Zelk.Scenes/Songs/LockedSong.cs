/*
 * Builds the two views of a locked song: a row for the list and the details beside it. Both carry
 * a ZuSelectionListItemDisplay_LockedItem that their buttons call, the row with SelectOrOpen and
 * the details with Open. The components for title, artist and picture sit on the root of each
 * view's details, while what they fill lies deeper.
 */
namespace Zelk.Scenes;

/// <summary>A song in the list that a key opens, and what stands beside the list while it is chosen.</summary>
internal static class LockedSong
{
    private const float Art = 132f, Margin = 22f;

    public static ZuSelectionListItemDisplay BuildRow(Transform parent)
    {
        var row = SongRow.Make(parent, "Locked song", out var body);
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_LockedItem>();
        body.SceneObject.Get<ZuNavigableButton>()!.Clicked.Add(view.SelectOrOpen);
        var about = body.Fill("About");
        // Dims the words only. The padlock is added to the body, outside this group, and keeps its
        // full colour.
        about.SceneObject.Add<CanvasGroup>().Alpha = 0.45f;
        SongRow.AddAbout(row, about);
        body.AddPadlock(26f, -24f, 0f, At.Right, MenuColor.Warm);
        return view;
    }

    public static ZuSelectionListItemDisplay BuildDetails(Transform parent)
    {
        var root = parent.Fill("Locked song");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_LockedItem>();
        var info = root.Fill("About", Area.Bottom(232f));
        info.Panel(MenuColor.Warm, 1.8f, slant: 3f).Patterned(slant: 3f);
        AddArt(root, info);
        var words = info.Fill("Words", Area.Bottom(48f, 70f, Margin, Margin));
        // The key given here is just a start: KeyHint sets text and number anew on each update,
        // depending on whether the player has keys.
        words.SceneObject.Add<KeyHint>().text = words.Label("Songs_Locked", 14f, TextAlignment.Center, MenuColor.Soft);
        var open = info.Fill("Unlock", Area.Bottom(46f, 14f, 16f, 16f));
        open.Button("Songs_ToLocked", 20f, TextAlignment.Center).Clicked.Add(view.Open);
        open.Primary();
        return view;
    }

    private static void AddArt(RectTransform root, RectTransform info)
    {
        // With the pivot at its top left corner, the cover rises 40 above the panel, and 92 of its
        // 132 lie inside.
        var cover = info.Box("Cover", Art, Art, Margin, 40f, At.TopLeft);
        cover.Pivot = At.TopLeft;
        var art = cover.Shape(MenuColor.White, 6f, 5f);
        (art.RaycastTarget, art.Color) = (false, new Color(0.35f, 0.35f, 0.35f));
        cover.Edge(MenuColor.Warm, 6f, 5f, 1.8f);
        cover.AddPadlock(56f);
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (art, true);
        basics.title = Line("Title", 10f, 30f, 25f, MenuColor.White);
        root.SceneObject.Add<TrackMetadataHandler>().artist = Line("Artist", 40f, 22f, 16f, MenuColor.Soft);

        // The left inset is 22 + 132 + 22 = 176, which keeps the lines clear of the cover.
        TranslatedText Line(string name, float top, float height, float size, float color) =>
            info.Fill(name, Area.Top(height, top, Margin * 2f + Art, Margin)).Moving(size, color);
    }
}
