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
        about.SceneObject.Add<CanvasGroup>().Alpha = 0.45f;
        SongRow.AddAbout(row, about);
        body.AddPadlock(26f, -24f, 0f, new Vector2(1f, 0.5f), MenuColor.Warm);
        return view;
    }

    public static ZuSelectionListItemDisplay BuildDetails(Transform parent)
    {
        var root = parent.Fill("Locked song");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_LockedItem>();
        var info = root.Fill("About");
        (info.AnchorMin, info.AnchorMax) = (Vector2.Zero, new Vector2(1f, 0f));
        (info.OffsetMin, info.OffsetMax) = (Vector2.Zero, new Vector2(0f, 232f));
        info.Panel(MenuColor.Warm, 1.8f, slant: 3f).Patterned(slant: 3f);
        AddArt(root, info);
        var words = info.Fill("Words", Margin, 70f, Margin);
        (words.AnchorMax, words.OffsetMax) = (new Vector2(1f, 0f), new Vector2(-Margin, 118f));
        words.SceneObject.Add<KeyHint>().text = words.Label("Songs_Locked", 14f, TextAlignment.Center, MenuColor.Soft);
        var open = info.Fill("Unlock", 16f, 14f, 16f);
        (open.AnchorMax, open.OffsetMax) = (new Vector2(1f, 0f), new Vector2(-16f, 60f));
        open.Button("Songs_ToLocked", 20f, TextAlignment.Center).Clicked.Add(view.Open);
        open.Primary();
        return view;
    }

    private static void AddArt(RectTransform root, RectTransform info)
    {
        var cover = info.Box("Cover", Art, Art, Margin, 40f, At.TopLeft);
        cover.Pivot = At.TopLeft;
        var art = cover.Shape(MenuColor.White, 6f, 5f);
        (art.RaycastTarget, art.Color) = (false, new Color(0.35f, 0.35f, 0.35f));
        cover.Edge(MenuColor.Warm, 6f, 5f, 1.8f);
        cover.AddPadlock(56f);
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (art, true);
        basics.title = Line("Title", -10f, 30f, 25f, MenuColor.White);
        root.SceneObject.Add<TrackMetadataHandler>().artist = Line("Artist", -40f, 22f, 16f, MenuColor.Soft);

        TranslatedText Line(string name, float y, float height, float size, float color)
        {
            var line = info.Fill(name);
            (line.AnchorMin, line.OffsetMin, line.OffsetMax) = (new Vector2(0f, 1f), new Vector2(Margin * 2f + Art, y - height), new Vector2(-Margin, y));
            return line.Moving(size, color);
        }
    }
}
