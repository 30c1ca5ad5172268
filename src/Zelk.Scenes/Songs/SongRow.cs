namespace Zelk.Scenes;

/// <summary>A song in the list: its cover, who made it, how hard it is and the best medal so far.</summary>
internal static class SongRow
{
    public const float Height = 56f;

    private const float Gap = 5f, Cover = 42f, Badge = 34f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var row = Make(parent, "Song", out var body);
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_Track>();
        body.SceneObject.Get<ZuNavigableButton>()!.Clicked.Add(view.SelectOrPlay);
        AddAbout(row, body);
        SongBadges.AddRating(body, -14f, Badge);
        SongBadges.AddMedal(body, -18f - Badge, Badge);
        AddStar(row, body);
        return view;
    }

    /// <summary>On a corner of the cover.</summary>
    private static void AddStar(RectTransform row, RectTransform body)
    {
        var star = SongBadges.AddStar((RectTransform)body.FindChild("Cover")!, 18f);
        (star.RectTransform.AnchorMin, star.RectTransform.AnchorMax, star.RectTransform.AnchoredPosition) =
            (Vector2.UnitY, Vector2.UnitY, new Vector2(5f, -5f));
        row.SceneObject.Add<ShownForFavourites>().shown = star.SceneObject;
    }

    /// <summary>The ground of a row, which is a button that steps pass by.</summary>
    public static RectTransform Make(Transform parent, string name, out RectTransform body)
    {
        var row = parent.Box(name, 0f, Height);
        (row.AnchorMin, row.AnchorMax, row.SizeDelta) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f), new Vector2(0f, Height));
        body = row.Fill("Body", 0f, Gap / 2f, 0f, Gap / 2f).Panel(slant: 9f);
        var button = body.SceneObject.Add<ZuNavigableButton>();
        (button.TransitionType, button.SelectsOnPress) = (Selectable.Transition.None, false);
        return row;
    }

    public static void AddAbout(RectTransform row, RectTransform body)
    {
        AddCover(row, body).title = Line(body, "Title", 9f, 17f, MenuColor.White);
        var about = row.SceneObject.Add<TrackMetadataHandler>();
        about.artist = Line(body, "Artist", -10f, 12f, MenuColor.Soft);
    }

    public static SelectionItemBasicHandler AddCover(RectTransform row, RectTransform body)
    {
        var art = body.Box("Cover", Cover, Cover, 12f, 0f, At.Left).Shape(MenuColor.White, 4f, 7f);
        art.RaycastTarget = false;
        var basics = row.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (art, true);
        return basics;
    }

    public static TranslatedText Line(RectTransform body, string name, float y, float size, float color)
    {
        var line = body.Fill(name, 26f + Cover, 0f, 26f + Badge * 2f);
        (line.AnchorMin, line.AnchorMax) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f));
        (line.OffsetMin, line.OffsetMax) = (new Vector2(26f + Cover, y - 10f), new Vector2(-26f - Badge * 2f, y + 10f));
        // What is still too long when it has become small ends there.
        var mask = line.SceneObject.Add<RectMask>();
        (mask.Softness, mask.Padding) = (new Vector2(6f, 0f), new Vector4(-6f, -4f, -6f, -4f));
        var text = line.Fill("Text");
        var words = text.Words(size, color);
        text.SceneObject.Get<CustomUIText>()!.MinFontSize = size * 0.65f;
        return words;
    }

    /// <summary>A text that is the song's own, not the game's.</summary>
    public static TranslatedText Words(this RectTransform rect, float size, float color = MenuColor.White, TextAlignment alignment = TextAlignment.CaplineLeft)
    {
        var label = rect.Label("SongText", size, alignment, color);
        label.ParameterType = TranslatedText.ParamType.String;
        rect.Shrink(size);
        return label;
    }
}
