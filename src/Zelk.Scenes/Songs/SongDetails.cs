/*
 * Builds the panel of the selected song: cover, texts, difficulty, results and the row of buttons.
 * Build makes the root with its view and lets each helper add a handler to that root and the
 * visible parts to the info panel inside it. Later helpers fetch handlers and children that
 * earlier ones made, so the order of calls in Build matters. Several helpers are public, so that
 * other panels can share the frame, the cover and the button row.
 */
namespace Zelk.Scenes;

/// <summary>All about the selected song, and what can be done with it.</summary>
internal static class SongDetails
{
    /// <summary>
    /// Counted from the foot, the rows fill the height closely: buttons 14 to 60, numbers 63 to 83,
    /// parts 89 to 107, difficulty 110 to 152. Whoever makes one taller has to move its neighbours.
    /// </summary>
    private const float Art = 132f, Margin = 16f, Height = 256f, NumberWidth = 104f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("Song");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_Track>();

        var info = AddPanel(root, Height);
        AddArt(root, info);
        AddTexts(root, info);
        // AddDifficulty runs first, as an argument, and its row is handed over to be hidden while
        // several play. That row is 42 high, so the panel then shrinks from 256 to 214. The left
        // edge is 16 + 132 + 18 = 166, just past the cover.
        SharedSong.AddTo(root, info, AddDifficulty(info), Margin + Art + 18f, Height);
        AddParts(root, info);
        AddNumbers(root, info);
        // Has to follow SharedSong, which adds the RoomForPlayers that this call looks up and
        // extends.
        OwnSongPanel.AddTo(root, info, Margin + Art + 18f);
        var ways = AddWays(info);
        var play = PracticeWays.Share(ways, root);
        // Needs the TrackMetadataHandler from AddTexts.
        AddFavourite(root, ways);
        play.Button("PlaySong", 22f, TextAlignment.Center).Clicked.Add(view.PlayOnCurrentDifficulty);
        play.Hint(ZelkCommands.Submit).shownWhileSelected = play.SceneObject.Get<ZuNavigable>();
        play.Primary();
        WhoChooses.AddTo(play, 17f);
        return view;
    }

    /// <summary>
    /// The frame at the foot of the root, over its full width. Build passes its own height, 24 more
    /// than the default.
    /// </summary>
    public static RectTransform AddPanel(RectTransform root, float height = 232f)
    {
        var info = root.Fill("About", Area.Bottom(height));
        return info.Panel(MenuColor.Accent, 1.8f, slant: 3f).Patterned(slant: 3f);
    }

    /// <summary>A row for buttons at the foot.</summary>
    public static RectTransform AddWays(RectTransform info)
    {
        var ways = info.Box("Ways", 0f, 0f, anchor: At.Bottom);
        ways.Take(Area.Bottom(46f, 14f, Margin, Margin));
        ways.Row(8f);
        return ways;
    }

    /// <summary>
    /// Adds the cover and the title together, because one SelectionItemBasicHandler on the root
    /// fills both.
    /// </summary>
    public static void AddArt(RectTransform root, RectTransform info)
    {
        // A positive offset from the top goes upwards, so the cover rises 40 above the panel and
        // 92 of its 132 lie over it.
        var cover = info.Box("Cover", Art, Art, Margin + 6f, 40f, At.TopLeft);
        cover.Pivot = At.TopLeft;
        var art = cover.Shape(MenuColor.White, 6f, 5f);
        art.RaycastTarget = false;
        cover.Edge(MenuColor.White, 6f, 5f, 1.8f);
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (art, true);
        basics.title = Line(info, "Title", 10f, 30f, 25f, MenuColor.White);
    }

    /// <summary>
    /// Creates the TrackMetadataHandler that AddFavourite and AddNumbers later fetch from the root,
    /// so it has to run before them.
    /// </summary>
    private static void AddTexts(RectTransform root, RectTransform info)
    {
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        about.artist = Line(info, "Artist", 40f, 22f, 16f, MenuColor.Soft);
        about.length = Line(info, "Length", 66f, 18f, 14f, MenuColor.Soft);
        about.length.Translation = "HudTime";
        about.length.ParameterType = TranslatedText.ParamType.IntInt;
        // Shares a line with the length: that starts at 172 and this at 234, so a length wider
        // than 62 would run into the tempo.
        var tempo = info.Box("Tempo", 120f, 18f, Margin * 2f + Art + 70f, -66f, At.TopLeft);
        about.bpm = tempo.Words(14f, MenuColor.Soft);
        about.bpm.Translation = "Songs_Tempo";
        // The right inset of 16 + 104 + 6 = 126 keeps a long name clear of the song number, which
        // stands at the same height.
        about.charter = Line(info, "Charter", 84f, 16f, 12f, MenuColor.Soft, right: Margin + NumberWidth + 6f);
        about.charter.Translation = "Songs_ChartBy";
        var number = info.Box("Song number", NumberWidth, 16f, -Margin, -84f, At.TopRight);
        about.trackIndex = number.Label("TrackNumberFormat", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
        about.trackIndex.ParameterType = TranslatedText.ParamType.Int;
        number.Shrink(12f);
        AddVolume(info);
    }

    /// <summary>Marks the song as one that the player likes, or no longer.</summary>
    private static void AddFavourite(RectTransform root, RectTransform ways)
    {
        const float width = 46f, size = 24f;
        var button = ways.Box("Favourite", 0f, 0f);
        var room = button.SceneObject.Add<LayoutElement>();
        (room.MinWidth, room.PreferredWidth) = (width, width);
        button.ButtonGround(hasText: false);
        button.SceneObject.Add<FavouriteButton>();
        button.SceneObject.Get<ZuNavigable>()!.triggerWithInput = ZelkCommands.LikeShortcut;
        // Fills a field of the handler that AddTexts made; without it the lookup gives null and
        // building fails here.
        root.SceneObject.Get<TrackMetadataHandler>()!.favourite = SongBadges.AddStar(button, size);
    }

    /// <summary>How each part went in the best play.</summary>
    private static void AddParts(RectTransform root, RectTransform info)
    {
        // AddNumbers finds this place by the name "Parts" to hide it with the numbers, so a new
        // name has to be changed there too.
        var place = info.Fill("Parts", Area.Bottom(18f, 89f, Margin + 10f, Margin + 8f));
        var graph = place.SceneObject.Add<PerformanceGraph>();
        graph.spacing = 2f;
        graph.paletteSelectionRemap = [(int)MenuColor.Accent];
        graph.RaycastTarget = false;
        graph.Material = ContentStore.Load<Material>(ResultReport.BarMaterial);
        root.SceneObject.Add<ZuSelectionItemPerformanceGraphHandler>().performanceGraph = graph;
    }

    /// <summary>How loud the song is heard here. Steps pass it by: the settings have the same.</summary>
    private static void AddVolume(RectTransform info)
    {
        const float size = 26f;
        var button = info.Box("Volume", size + 10f, size, -Margin, -57f, At.TopRight);
        var volume = button.ButtonGround(hasText: false).SceneObject.Add<ToggleMusicPreviewButton>();
        button.SceneObject.Get<ZuNavigableButton>()!.Does(volume.Toggle);
        button.SceneObject.Get<ZuNavigable>()!.navigable = false;
        var icon = button.Box("Sign", size - 8f, size - 8f);
        icon.SceneObject.Add<HdrMeshEffect>().ColorIndex = MenuColor.Soft;
        volume.icon = icon.SceneObject.Add<Image>();
        volume.icon.RaycastTarget = false;
        var signs = ContentStore.Load<SpriteAsset>("glyphs", "VolumeSigns")!;
        // Takes the whole table in its own order. Moving or adding signs in VolumeSigns therefore
        // changes the array that the toggle gets.
        volume.sprites = [.. signs.spriteCharacterTable.Select(sign => new Sprite(signs.spriteSheet!, sign.glyphRect, At.Middle))];
    }

    /// <summary>
    /// A line of text beside the cover. It starts at 32 + 132 + 8 = 172, which is 18 past the
    /// cover's right edge at 154, and runs to the given inset from the right.
    /// </summary>
    private static TranslatedText Line(RectTransform info, string name, float top, float height, float size, float color, float right = Margin)
    {
        var line = info.Box(name, 0f, 0f, anchor: At.TopLeft);
        line.Take(Area.Top(height, top, Margin * 2f + Art + 8f, right));
        return line.Moving(size, color);
    }

    /// <summary>
    /// Builds the choice that one player alone has and returns its box, since SharedSong measures
    /// the box and hides it.
    /// </summary>
    private static RectTransform AddDifficulty(RectTransform info)
    {
        var box = info.Box("Difficulty", 0f, 0f, anchor: At.TopLeft);
        box.Take(Area.Top(42f, 104f, Margin, Margin));
        var choice = box.SceneObject.Add<DifficultySelectMultiOptionHandler>();
        choice.multiChoice = box.Option("Difficulty", 232f, 88f);
        choice.multiChoice.stepsBeforeMovingOn = true;
        choice.iconsContainer = box.Box("Shapes", 124f, 22f, 108f, 0f, At.Left);
        choice.iconsContainer.Row(0f).ChildAlignment = Alignment.MiddleLeft;
        // From the list the player comes to the button that plays.
        box.SceneObject.Get<ZuNavigable>()!.disableHorizontalNavigabilityFromDifferentGroup = true;
        return box;
    }

    /// <summary>
    /// Best score and longest combo, each in one half of the same line.
    /// </summary>
    private static void AddNumbers(RectTransform root, RectTransform info)
    {
        var numbers = root.SceneObject.Add<TrackResultNumbers>();
        numbers.scoreText = Number("Score", "Songs_BestScore", 0f, 0.5f);
        numbers.streakText = Number("Combo", "Songs_LongestCombo", 0.5f, 1f);
        // These are hidden together for a song without a play. Both the handler and "Parts" must
        // exist by now, so AddTexts and AddParts come first.
        root.SceneObject.Get<TrackMetadataHandler>()!.disableIfNotPlayed =
            [numbers.scoreText.SceneObject, numbers.streakText.SceneObject, info.FindChild("Parts")!.SceneObject];

        TranslatedText Number(string name, string key, float from, float to) =>
            info.Fill(name, Area.Bottom(20f, 63f, Margin + 12f, Margin).Across(from, to)).Label(key, 11f, color: MenuColor.Soft);
    }
}
