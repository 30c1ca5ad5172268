/*
 * Builds one row of the song list: a root of fixed height with a body panel inside it. The root
 * carries the components that take the song's data, while the body carries the button and the
 * visible parts. Build calls Make first, then AddAbout for the cover and the two lines, then the
 * badges, and the star last because it hangs on the finished cover.
 */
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
        // -18 - 34 = -52 lies 38 from the rating's -14: one badge of 34 and a space of 4.
        SongBadges.AddMedal(body, -18f - Badge, Badge);
        AddStar(row, body);
        return view;
    }

    /// <summary>On a corner of the cover.</summary>
    private static void AddStar(RectTransform row, RectTransform body)
    {
        // Finds the cover by the name that AddCover gives it, so AddAbout has to run before this.
        var star = SongBadges.AddStar((RectTransform)body.FindChild("Cover")!, 18f);
        star.RectTransform.AnchorMin = star.RectTransform.AnchorMax = At.TopLeft;
        star.RectTransform.AnchoredPosition = new Vector2(5f, -5f);
        row.SceneObject.Add<ShownForFavourites>().shown = star.SceneObject;
    }

    /// <summary>The ground of a row, which is a button that steps pass by.</summary>
    public static RectTransform Make(Transform parent, string name, out RectTransform body)
    {
        var row = parent.Fill(name, Area.Middle(Height));
        // Half of Gap stays free above and below, which leaves 56 - 5 = 51 for the body, enough
        // for the cover's 42.
        body = row.Fill("Body", 0f, Gap / 2f, 0f, Gap / 2f).Panel(slant: 9f);
        var button = body.SceneObject.Add<ZuNavigableButton>();
        (button.TransitionType, button.SelectsOnPress) = (Selectable.Transition.None, false);
        body.LitByPointer();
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

    public static TranslatedText Line(RectTransform body, string name, float up, float size, float color)
    {
        // The insets follow the constants: 26 + 42 = 68 beside the cover, 26 + 2 * 34 = 94 beside
        // the two badges.
        var line = body.Fill(name, Area.Middle(20f, up, 26f + Cover, 26f + Badge * 2f));
        // What is still too long when it has become small ends there.
        var mask = line.SceneObject.Add<RectMask>();
        (mask.Softness, mask.Padding) = (new Vector2(6f, 0f), new Vector4(-6f, -4f, -6f, -4f));
        var text = line.Fill("Text");
        var words = text.Words(size, color);
        // Comes after Words, which makes the text component. A title of 17 may shrink to 11.05, an
        // artist of 12 to 7.8.
        text.SceneObject.Get<CustomUIText>()!.MinFontSize = size * 0.65f;
        return words;
    }

    /// <summary>A text that is the song's own, not the game's.</summary>
    public static TranslatedText Words(this RectTransform rect, float size, float color = MenuColor.White, TextAlignment alignment = TextAlignment.CaplineLeft)
    {
        var label = rect.Label("SongText", size, alignment, color);
        // The song's words arrive later as a string parameter, as LaunchedSong does with
        // SetStringParam.
        label.ParameterType = TranslatedText.ParamType.String;
        rect.Shrink(size);
        return label;
    }
}
