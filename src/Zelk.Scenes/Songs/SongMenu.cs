/*
 * Assembles the song screen from code: heading with search, list, song panel, side panel with
 * tabs, buttons and results. Build makes the canvas and the menu component, then passes that menu
 * to helpers, which fill its fields and read those set before them. Rows and panels are built once
 * under a switched-off Templates object and given to the displays. Two timelines, whose curves
 * find parts by name, fade between choosing and results and between song and side panel. Most
 * places have a second area for upright windows.
 */
namespace Zelk.Scenes;

/// <summary>
/// The screen on which songs are chosen. The list runs through a frame of light that never moves; beside it the selected
/// song is seen, heard and played by itself.
/// </summary>
internal static class SongMenu
{
    /// <summary>
    /// The list ends at 26 + 372 = 398 and its window at 412, which leaves 12 before the panel.
    /// </summary>
    private const float ListLeft = 26f, ListWidth = 372f, PanelLeft = 424f, Margin = 24f, Top = 70f, Bottom = 62f;
    private const float ButtonHeight = 34f, EndlessWidth = 140f, LevelsWidth = 130f;
    private const int RowsAbove = 2;

    // In upright windows the song stands below the list, and all is larger.
    private const float UprightScale = 1.5f, UprightListWidth = 516f, UprightPanelHeight = 400f, UprightBottom = Bottom + ButtonHeight + 8f;
    /// <summary>
    /// Names of objects that the timelines look up as well. Object and curve use the same constant,
    /// so they can't drift apart.
    /// </summary>
    private const string Choosing = "Choosing", Right = "Right", Details = "Details", Side = "Side panel";

    /// <summary>
    /// The order of calls is bound by the menu's fields: AddList sets mainSelection, AddSidePanel
    /// sets tabGroup, and AddButtons needs that group.
    /// </summary>
    public static SceneObject Build()
    {
        var root = new SceneObject("Songs");
        var canvas = MenuParts.MenuCanvas("Song canvas", root.Transform);
        // Over the track that is shown.
        canvas.SceneObject.Layer = Layers.UITop;
        var body = canvas.Fill("Song menu");
        body.SceneObject.Add<CanvasGroup>();
        var menu = body.SceneObject.Add<ZuSelectionListMenu>();
        menu.cancelDoublesAsExitOnThisMenu = true;
        var templates = new SceneObject("Templates", root.Transform, typeof(RectTransform)) { Layer = Layers.UITop };
        // Switched off before anything is built inside. Otherwise OnEnable would run on components
        // whose fields are still empty, such as RoomForPlayers.
        templates.SetActive(false);

        // Lists of values open within the screen.
        body.SceneObject.Add<RectMask>();
        var choosing = body.Fill(Choosing).LargerUpright(UprightScale);
        choosing.SceneObject.Add<CanvasGroup>();
        AddHeading(choosing, menu);
        AddList(choosing, menu, templates.Transform);
        var right = body.Fill(Right, PanelLeft, Bottom, Margin, 18f);
        // Its middle is where the scale of the rest takes it.
        const float middle = UprightScale * (UprightBottom + UprightPanelHeight / 2f);
        // The scale works from the middle. UprightBottom is 62 + 34 + 8 = 104, so the middle lies
        // at 1.5 * (104 + 200) = 456 and the unscaled box starts at 256. Scaled, it is 600 high
        // and reaches from 156 to 756; 156 is 1.5 * 104, so it meets the layout of the scaled
        // list.
        right.Upright(Area.Box(UprightListWidth, UprightPanelHeight, 0f, middle - UprightPanelHeight / 2f, At.Bottom), UprightScale);
        right.SceneObject.Add<CanvasGroup>();
        AddPanel(right, templates.Transform);
        // The place for the levels tab belongs to the choosing part, not to the right one, so it
        // is made first and passed in.
        AddSidePanel(right, menu, templates.Transform, AddLevelsPlace(choosing));
        AddButtons(choosing, menu);
        choosing.BackButton(menu.BackButtonPressed);
        // The first words about this screen stand over the list, and leave the song that they speak of in the light.
        right.SceneObject.Add<NamedTransformLookup>().lookupName = "SongPanel";
        choosing.Box("Words", ListWidth, 0f, ListLeft, -90f, At.TopLeft).SceneObject.Add<NamedTransformLookup>().lookupName = "SongWords";
        ResultsScreen.Add(body, menu, templates.Transform);

        menu.menuStateDirector = body.ManualTimeline(MakeMenuStates());

        GameStateManager.GameState[] shownIn =
            [GameStateManager.GameState.LevelSelect, GameStateManager.GameState.PausedTrack, GameStateManager.GameState.LevelComplete];
        // One menu serves three states of the game. It isn't rebuilt for pause or results; its
        // timeline decides which parts are seen.
        foreach (var state in shownIn)
            MenuParts.MenuGroup(state, root.Transform).menus = [menu];
        return root;
    }

    /// <summary>
    /// The heading, the die and the search field share a line that ends with the list. They take 32
    /// to 206, 208 to 242 and 248 to 398; in upright windows 32 to 292, 302 to 336 and 342 to 542.
    /// A change of one width has to be carried into the others.
    /// </summary>
    private static void AddHeading(RectTransform body, ZuSelectionListMenu menu)
    {
        var heading = body.Box("Heading", 174f, 36f, ListLeft + 6f, -18f, At.TopLeft);
        heading.Upright(Area.Box(UprightListWidth - 256f, 36f, ListLeft + 6f, -18f, At.TopLeft));
        heading.Label("Songs_Heading", 24f);
        heading.Shrink(24f);
        var search = body.Box("Search", 150f, 32f, ListLeft + ListWidth - 150f, -20f, At.TopLeft);
        search.Upright(Area.Box(200f, 32f, ListLeft + UprightListWidth - 200f, -20f, At.TopLeft));
        search.Navigation(3);
        var field = search.SceneObject.Add<ZuNavigableInputField>();
        // The field's own tint is off, since LitGround supplies the look.
        field.TransitionType = Selectable.Transition.None;
        search.LitGround().SceneObject.Get<ZuNavigable>()!.triggerWithInput = ZelkCommands.SearchShortcut;
        field.stealFocusOnAnyAlphaNumericKey = true;
        var hint = search.Fill("Text", 16f, 0f, 10f);
        field.placeholder = hint.Label("Songs_Search", 14f, color: MenuColor.Soft).Get<CustomUIText>();
        hint.Shrink(14f);
        field.textViewport = search.Fill("Words", 16f, 0f, 10f);
        var text = field.textViewport.Fill("Typed").Text("", 15f);
        // What is typed stays literal: a tag such as <b> is seen as characters and not obeyed.
        text.RichText = false;
        field.textComponent = text;
        menu.searchInputField = field;
        HeadsetKeyboard.AddTo(field);
        AddDie(body);
    }

    /// <summary>Brings the list to any song.</summary>
    private static void AddDie(RectTransform body)
    {
        const float width = 34f, size = 19f, pip = 4f, apart = 5f;
        var button = body.Box("Random song", width, 32f, ListLeft + ListWidth - 156f - width, -20f, At.TopLeft);
        button.Upright(Area.Box(width, 32f, ListLeft + UprightListWidth - 206f - width, -20f, At.TopLeft));
        button.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(GlobalUIMethods.SelectRandomTrack);
        button.Navigation(8);
        button.NeverFirst();
        var die = button.Box("Die", size, size);
        die.Shape(MenuColor.White, 4f, 0f).RaycastTarget = false;
        // The five of a die. Pips lie 5 from the middle and have a radius of 2, so they reach 7 of
        // the 9.5 to the edge.
        foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (0, 0), (1, -1), (1, 1) })
            die.Box("Pip", pip, pip, x * apart, y * apart).Shape(MenuColor.Deep, pip / 2f, 0f).RaycastTarget = false;
    }

    /// <summary>
    /// Puts the window, the fixed frame and the moving list together. The frame is made before the
    /// list, so the rows are drawn over it.
    /// </summary>
    private static void AddList(RectTransform body, ZuSelectionListMenu menu, Transform templates)
    {
        var window = body.Fill("Window", Area.Left(ListLeft + ListWidth + 14f, 0f, Bottom, Top));
        // Ends 104 + 400 + 10 = 514 above the foot, which keeps the list 10 clear of the song
        // below it.
        window.Upright(Area.Left(ListLeft + UprightListWidth + 14f, 0f, UprightBottom + UprightPanelHeight + 10f, Top));
        window.SceneObject.Add<RectMask>().Softness = new Vector2(0f, 26f);
        // Each part of the screen has its own navigation number: list 0, song 1, side panel 2,
        // search 3, tabs 4, endless 6, levels 7, die 8. Some buttons refuse sideways steps from
        // another group, so sharing a number would change how steps go.
        window.Navigation(0);

        const float top = RowsAbove * SongRow.Height;
        // The frame is 4 higher than a row and starts 2 above it. Were a row 50 high, the list
        // would start 100 down and the frame would reach from 98 to 152, around the row from 100
        // to 150. Both use the same top, so they stay aligned.
        var place = window.Box("Frame", ListWidth, SongRow.Height + 4f, ListLeft, 2f - top, At.TopLeft);
        place.Upright(Area.Box(UprightListWidth, SongRow.Height + 4f, ListLeft, 2f - top, At.TopLeft));
        AddFrame(place, menu);

        var list = window.Box("List", 0f, 0f, anchor: At.TopLeft);
        list.Take(Area.Left(ListWidth, ListLeft, 0f, top));
        list.Upright(Area.Left(UprightListWidth, ListLeft, 0f, top));
        var display = list.SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FillViewportDown;
        (display.defaultHeight, display.orthogonalOffsetPerItem) = (SongRow.Height, 0f);
        // From -3 to 1: the two rows above the frame, and one more at each end for rows that are
        // sliding in.
        display.extendRange = new IntRange(-RowsAbove - 1, 1);
        display.templates = [NothingFound(templates), NewSongRow.Build(templates), SongRow.Build(templates), LockedSong.BuildRow(templates)];
        display.displayNothingIfUserInputIsDisabled = true;
        display.fillsFromMiddle = true;

        var drag = list.SceneObject.Add<ZuSelectionListDragHandler>();
        // AddFrame has set mainSelection by now and put the column on the same object, so it has
        // to be called before this.
        drag.column = menu.mainSelection!.SceneObject.Get<ZuSelectionListColumn>();
        drag.sensitivity = SongRow.Height;
        // A short list: thrown, it soon rests again.
        drag.m_DecelerationRate = 0.1f;
    }

    /// <summary>
    /// Builds the light around the selected row and makes its place the menu's main selection. Two
    /// animators work here: one for the beat, one for being selected.
    /// </summary>
    private static void AddFrame(RectTransform place, ZuSelectionListMenu menu)
    {
        // Negative insets let the light reach 7 beyond the row on the left and the right.
        var glow = place.Fill("Glow", -7f, 0f, -7f).Shape(MenuColor.Accent, slant: 9f, glow: 1.1f);
        glow.Color = glow.Color.WithAlpha(0.55f);
        glow.RaycastTarget = false;
        var rim = place.Fill("Rim", -7f, 0f, -7f);
        rim.Edge(MenuColor.White, slant: 9f, glow: 1.6f);
        // Changes the colour of the edge, while the animator on the place changes the alpha of the
        // rim's CanvasGroup. They touch different values, so neither overwrites the other.
        rim.SceneObject.Add<Animator>().Controller = MakePulse();
        rim.SceneObject.Add<TrackAnimator>().timeScaleType = TrackAnimationTimeScale.Beat;
        place.SceneObject.Add<ZuSelectionListColumn>();
        // It leads the eye, and the player, to what can be done with the song.
        rim.Arrow("Pointer", 9f, -90f, 11f, 0f, At.Right);
        menu.mainSelection = place.ButtonGround(hasText: false).SceneObject.Get<ZuNavigable>();
        // The rows cover the light of a button, so the frame itself says whether steps go through the list.
        foreach (var light in new[] { glow.RectTransform, rim }) light.SceneObject.Add<CanvasGroup>();
        // Comes after ButtonGround, because the animator fetched here must already exist.
        place.SceneObject.Get<Animator>()!.Controller = MakeFrameLight();
        menu.trackUnlockSequence = SongCelebration.Add(place);
    }

    /// <summary>
    /// Two still clips, one dim at 0.4 and one at full alpha. The change between them takes 0.1 s
    /// and blends, so halfway the light stands near 0.7. The paths are the names of the children in
    /// AddFrame.
    /// </summary>
    private static AnimatorController MakeFrameLight()
    {
        const float fade = 0.1f;
        var controller = new AnimatorController("Frame").Bool("Selected");
        var layer = controller.Layer("Base");
        var (resting, selected) = (layer.State("Resting", Look("Resting", 0.4f)), layer.State("Selected", Look("Selected", 1f)));
        resting.To(selected, fade).When("Selected");
        selected.To(resting, fade).WhenNot("Selected");
        return controller;

        static Clip Look(string name, float amount) => new Clip(name)
            .Curve<CanvasGroup>("Glow", static (group, x) => group.Alpha = x, Curve.Constant(amount))
            .Curve<CanvasGroup>("Rim", static (group, x) => group.Alpha = x, Curve.Constant(amount));
    }

    /// <summary>The rim lights up with every beat.</summary>
    private static AnimatorController MakePulse()
    {
        // The beat parameter sets the place within the clip, so the clip doesn't run by itself: at
        // 0 the edge has a brightness of 2.6, at 1 it has sunk to 1.1, and it jumps up again when
        // the value returns to 0.
        var controller = new AnimatorController("Pulse").Float("beat");
        controller.Layer("Light").State("Beat", new Clip("Beat").Curve<SlantedRectangle>(
            "Edge", static (edge, light) => edge.Color = new Color(light, light, light), new Curve(new(0f, 2.6f), new(1f, 1.1f)))).Follow("beat");
        return controller;
    }

    private static ZuSelectionListItemDisplay NothingFound(Transform parent)
    {
        var row = parent.Fill("Nothing found", Area.Middle(SongRow.Height));
        row.Fill("Text", 20f).Label("NoTracksFound", 17f);
        return row.SceneObject.Add<ZuSelectionListItemDisplay_NoTrackFound>();
    }

    private static void AddPanel(RectTransform right, Transform templates)
    {
        var panel = right.Fill(Details);
        panel.SceneObject.Add<CanvasGroup>();
        panel.Navigation(1);
        // Starts 244 above the foot, so its lowest 12 lie behind the song panel, which is 256
        // high. It is added before "Song" to be drawn beneath it.
        panel.Fill("Preview", 0f, 244f, 0f, -30f).SceneObject.Add<TrackPreviewRawImage>();
        var display = panel.Fill("Song").SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FullRectAlphaTransition;
        // The counterparts of the rows in AddList: a new song, a song and a locked one. A new kind
        // of row that can be selected needs its panel here.
        display.templates = [NewSong.Build(templates), SongDetails.Build(templates), LockedSong.BuildDetails(templates)];
        (display.displayNothingIfUserInputIsDisabled, display.framesLate) = (true, 1);
    }

    /// <summary>
    /// Builds the panel that takes the song's place when a tab is open. It fills menu.tabGroup, but
    /// the buttons for the tabs are added later by AddButtons.
    /// </summary>
    private static void AddSidePanel(RectTransform right, ZuSelectionListMenu menu, Transform templates, RectTransform levels)
    {
        var side = right.Fill(Side);
        side.SceneObject.Add<CanvasGroup>();
        var panel = side.Fill("Panel", 0f, 4f, 0f, 30f).Panel(MenuColor.Accent, 1.8f, slant: 3f).Patterned(slant: 3f);
        var tabs = right.SceneObject.Add<ZuTabPanelGroup>();
        tabs.childrenGroup = panel.Navigation(2);
        tabs.title = panel.Box("Title", 340f, 30f, 36f, -6f, At.TopLeft).Label("", 20f);
        var content = panel.Fill("Content", 28f, 10f, 28f, 50f).SceneObject.Add<ZuSelectionListDisplay>();
        content.displayType = ZuSelectionListDisplay.DisplayType.FullRectSingle;
        tabs.tabPanelDisplay = content;
        // The key under which the tab is kept in the player's settings.
        tabs.tabGroupSaveName.key = nameof(PlayerSettingsData.TrackListTab);
        // The tab of best plays is spread in as a list of one or none, so without kept plays it
        // leaves no gap. The levels tab names its own container, which puts its button in the
        // place passed in and not in the common row.
        tabs.tabs =
        [
            new ZuTabPanelGroup.TabConfig
            {
                name = ZuTabPanelGroup.TabNames.TrackFilter, shortcut = ZelkCommands.MenuTabRight, templates = [SongFilters.Build(templates)],
            },
            .. BestPlays.AreKept
                ? [new ZuTabPanelGroup.TabConfig { name = BestPlays.TabName, templates = [BestPlays.Build(templates)] }]
                : Array.Empty<ZuTabPanelGroup.TabConfig>(),
            new ZuTabPanelGroup.TabConfig
            {
                name = ZuTabPanelGroup.TabNames.TrackInfo, shortcut = ZelkCommands.Context, templates = [ChartPanel.Build(templates)],
            },
            new ZuTabPanelGroup.TabConfig
            {
                name = ZuTabPanelGroup.TabNames.LevelUnlocks, ownContainer = levels, templates = [LevelsTab.Build(templates)],
            },
        ];
        menu.tabGroup = tabs;

        menu.tabsStateDirector = right.ManualTimeline(MakeSidePanelStates());
    }

    /// <summary>At 0 s the song is seen, at 1 s the side panel.</summary>
    private static Timeline MakeSidePanelStates()
    {
        var timeline = new Timeline("Side panel");
        // The two never overlap: the song is gone by 0.5 s, and the side panel starts to appear
        // only then. At 0.75 s the panel is half visible.
        timeline.Clips().Add(new Clip("Change")
            .Curve<CanvasGroup>(Details, Show, new Curve(new(0f, 1f), new(0.5f, 0f), new(1f, 0f)))
            .Curve<CanvasGroup>(Side, Show, new Curve(new(0f, 0f), new(0.5f, 0f), new(1f, 1f))));
        return timeline;
    }

    /// <summary>At 1 s songs are chosen. At all other times the results of a play are shown: at 0 s in its pause.</summary>
    private static Timeline MakeMenuStates()
    {
        var timeline = new Timeline("Menu states");
        // List and right side share one curve that peaks at 1 s and is back at 0 by 2 s. The key
        // at 4 s keeps them hidden over the later times, which belong to the results.
        var states = new Clip("States");
        foreach (var part in new[] { Choosing, Right })
            states.Curve<CanvasGroup>(part, Show, new Curve(new(0f, 0f), new(1f, 1f), new(2f, 0f), new(4f, 0f)));
        // The results get the same Show, so they too take clicks only while they are visible.
        ResultsScreen.AddCurves(states, Show);
        timeline.Clips().Add(states);
        return timeline;
    }

    /// <summary>
    /// Alpha alone would leave an unseen part in the way of clicks. Above one half it can be used;
    /// at exactly 0.5 it can't, so two parts that cross at that value don't both react.
    /// </summary>
    private static void Show(CanvasGroup group, float alpha)
    {
        group.Alpha = alpha;
        group.Interactable = group.BlocksRaycasts = alpha > 0.5f;
    }

    /// <summary>The row of tabs is full. This one speaks of the player, not of songs, and stands above the panel.</summary>
    private static RectTransform AddLevelsPlace(RectTransform body)
    {
        // In upright windows it moves down to the foot, between the back button and the endless
        // button, where the row of tabs stands otherwise. The right inset is 24 + 140 + 12 = 176.
        var place = body.Box("Levels", LevelsWidth, 30f, -Margin, -12f, At.TopRight);
        place.Upright(Area.Bottom(ButtonHeight, 14f, ListLeft + 142f, Margin + EndlessWidth + 12f));
        place.Navigation(7);
        return place.FillWithRow();
    }

    private static RectTransform FillWithRow(this RectTransform row)
    {
        row.Row(12f).ExpandWidth = true;
        return row;
    }

    /// <summary>
    /// Adds the row of tab buttons and the endless button. Runs after AddSidePanel, since it writes
    /// into menu.tabGroup.
    /// </summary>
    private static void AddButtons(RectTransform body, ZuSelectionListMenu menu)
    {
        // Leaves 170 on the left for the back button and 176 on the right for the endless one. In
        // upright windows it lies from 56 to 90, above the endless button, which ends at 48, and
        // below the song, which starts at 104.
        var row = body.Fill("Buttons", Area.Bottom(ButtonHeight, 14f, ListLeft + 144f, Margin + EndlessWidth + 12f));
        // Upright windows have a line for them alone.
        row.Upright(Area.Bottom(ButtonHeight, UprightBottom - ButtonHeight - 14f, ListLeft, ListLeft));
        row.FillWithRow();
        menu.tabGroup!.buttonsGroup = row.Navigation(4);
        var tab = row.Box("Tab", 0f, ButtonHeight);
        tab.Button("", ZelkCommands.None);
        tab.FindChild("Key")!.SceneObject.Get<CommandHint>()!.isAboveUpright = true;
        tab.Box("IndicatorDot", 9f, 9f, -1f, -1f, At.TopRight).Polygon(4f, MenuColor.Fresh, 4.5f);
        // A pattern for the tab buttons and not a tab itself. Switched off, it takes no room in
        // the row.
        tab.SceneObject.SetActive(false);
        (menu.tabGroup.tabSelectorButtonTemplate, menu.tabGroup.tabSelectorButtonContainer) = (tab.SceneObject.Get<ZuNavigable>(), row);

        var endless = body.Box("Endless", EndlessWidth, ButtonHeight, -Margin, 14f, At.BottomRight);
        HeadsetGround.AddTo(endless, 0f);
        endless.Button("Practice_Endless", 15f).Does(GlobalUIMethods.PlayEndless);
        ((RectTransform)endless.FindChild("Text")!).Shrink(15f);
        endless.Navigation(6);
        endless.NeverFirst();
    }
}
