/*
 * Builds the settings screen under one canvas with a ZuCustomiseMenu, to which the other methods
 * hand their parts. The body holds tabs, pages, preview and tips, and the foot holds the buttons
 * and the line about the end of a trial. A tab leads to a state below "CustomiseMenu", and the tab
 * handler gets the page and the mark that are to be enabled in it. Positions come from the
 * constants at the top, and several places have a second one for upright windows.
 */
namespace Zelk.Scenes;

/// <summary>A row of tabs, the page of the active one, and beside it the track that shows what the settings do.</summary>
internal static class SettingsScreen
{
    private const float Margin = 26f, Top = 16f, TabHeight = 34f, TabGap = 6f, TextMargin = 7f, Bottom = 62f;
    /// <summary>
    /// SettingTip takes its height from this too.
    /// </summary>
    public const float FootHeight = 38f;
    private const float PageWidth = 430f, PageTop = 66f, ButtonHeight = 34f, BackWidth = 160f, TryWidth = 176f;

    // In upright windows the track stands below the page, and all is larger.
    private const float UprightScale = 1.5f, UprightPreviewHeight = 360f;

    public static SceneObject Build()
    {
        var root = new SceneObject("Settings");
        var canvas = MenuParts.MenuCanvas("Settings canvas", root.Transform);
        // Over the track that is shown.
        canvas.SceneObject.Layer = Layers.UITop;
        var menu = canvas.Fill("Settings menu").SceneObject.Add<ZuCustomiseMenu>();
        menu.cancelDoublesAsExitOnThisMenu = true;
        // Lists of values open within the screen.
        menu.SceneObject.Add<RectMask>();
        menu.SceneObject.Add<CanvasGroup>();
        var body = menu.Fill("Body").LargerUpright(UprightScale);
        AddPages(body, menu);
        AddPreview(body, menu);
        AddTips(menu, body);
        var foot = menu.Fill("Foot").LargerUpright(UprightScale);
        AddButtons(foot, menu);
        // Body and foot get separate groups, so the buttons need not fade along with the pages.
        var fading = menu.SceneObject.Add<FadeGroupHandler>();
        (fading.mainCanvasGroup, fading.specialCanvasGroups) = (body.SceneObject.Add<CanvasGroup>(), [foot.SceneObject.Add<CanvasGroup>()]);
        return root;
    }

    private static void AddButtons(RectTransform foot, ZuCustomiseMenu menu)
    {
        foot.Navigation(5);
        var buttons = foot.Fill("Buttons");
        AddTrialEnd(foot, buttons);
        var back = buttons.Box("BackButton", BackWidth, ButtonHeight, Margin, 14f, At.BottomLeft);
        back.Button("Songs_Back", ZelkCommands.Cancel).Clicked.Add(menu.ExitButtonPressed);
        var play = buttons.Box("Try", TryWidth, ButtonHeight, -Margin, 14f, At.BottomRight);
        // No click is added here: the menu gets the button as activatePracticeButton, and its
        // timeline further down.
        play.Button("Settings_Try", ZelkCommands.Context);
        menu.activatePracticeButton = play.SceneObject.Get<ZuNavigable>();
        var leave = play.Fill("Leave", 18f, 0f, 46f);
        leave.Label("Settings_TryLeave", 15f);
        leave.Shrink(15f);
        // MakeTrial fades the two words by the names "Text" and "Leave", and its curves need a
        // CanvasGroup on each.
        foreach (var words in new[] { play.FindChild("Text")!, leave }) words.SceneObject.Add<CanvasGroup>();
        menu.practiceModeTimeline = play.ManualTimeline(MakeTrial());
        back.NeverFirst();
        play.NeverFirst();
    }

    private static void AddTrialEnd(RectTransform foot, RectTransform buttons)
    {
        const float size = 15f;
        // Below the bar that shows how early or late hits were.
        var line = foot.Fill("End of trial", Area.Bottom(22f, 3f, Margin, Margin));
        var end = foot.SceneObject.Add<TrialEnd>();
        (end.buttons, end.line) = (buttons.SceneObject.Add<CanvasGroup>(), line.SceneObject.Add<CanvasGroup>());
        end.text = line.Label("Settings_TryEnds", size, TextAlignment.Center);
        end.text.ParameterType = TranslatedText.ParamType.String;
        line.Shrink(size);
    }

    /// <summary>At 0 s the button offers the track, at 1 s the way back from it.</summary>
    private static Timeline MakeTrial()
    {
        var timeline = new Timeline("Trial");
        // At 0.5 s both words are at 0, so the first is gone before the second appears on the same
        // button.
        timeline.Clips().Add(new Clip("Words")
            .Curve<CanvasGroup>("Text", static (text, x) => text.Alpha = x, new Curve(new(0f, 1f), new(0.5f, 0f), new(1f, 0f)))
            .Curve<CanvasGroup>("Leave", static (text, x) => text.Alpha = x, new Curve(new(0f, 0f), new(0.5f, 0f), new(1f, 1f))));
        return timeline;
    }

    private static void AddTips(ZuCustomiseMenu menu, RectTransform body)
    {
        // Stands between the two buttons: 26 + 160 + 14 = 200 from the left and 26 + 176 + 14 =
        // 216 from the right.
        var foot = body.Fill("Tips", Area.Bottom(FootHeight, 12f, Margin + BackWidth + 14f, Margin + TryWidth + 14f));
        // Between the buttons there is no room then.
        foot.Upright(Area.Bottom(FootHeight, Bottom, Margin, Margin));
        var tips = menu.SceneObject.Add<ZuPopoutControlHandler>();
        // They fill their place, also in upright windows.
        (tips.container, tips.portraitXOffset) = (foot, float.MaxValue);
    }

    private static void AddPages(RectTransform body, ZuCustomiseMenu menu)
    {
        // Each tab keeps TabGap free on its right, so the row ends 6 nearer to the edge and the
        // last tab still stops at 26.
        var row = body.Fill("Tabs", Area.Top(TabHeight, Top, Margin, Margin - TabGap));
        row.Navigation(0);
        var place = body.Fill("Pages", Area.Left(PageWidth, Margin, Bottom, PageTop));
        // Upright, the preview takes the room below, 62 + 360 = 422, and the second row of tabs
        // the room above, 66 + 34 + 6 = 106.
        place.Upright(Area.Inside(Margin, Bottom + UprightPreviewHeight, Margin, PageTop + TabHeight + TabGap));
        HeadsetGround.AddTo(place, 10f);
        AddLight(place, place.Navigation(1), menu);

        var tabs = row.SceneObject.Add<GameStateTabNavigationHandler>();
        tabs.rootState = "CustomiseMenu";
        // All is read afresh here, in the loop and in AddTab, so the counts agree as long as
        // Xr.Runtime does not come or go meanwhile.
        tabs.gameStates = new GameStateTabNavigationHandler.GameStateObjects[SettingsPages.All.Length];
        for (var i = 0; i < SettingsPages.All.Length; i++)
        {
            var page = SettingsPages.All[i];
            var view = place.Fill(page.State);
            page.Build(view.ScrollingColumn(6f).content!);
            var tab = AddTab(row, page, i);
            // This tab does more than lead to its page: the menu holds its label and hears of its
            // clicks. The label is looked for among inactive objects too.
            if (page.State == ZuCustomiseMenu.StateNames.CustomiseWheelSkin)
            {
                menu.skinsTabLabel = tab.SceneObject.FindInDescendants<TranslatedText>(inactiveToo: true);
                tab.SceneObject.Get<ZuNavigableButton>()!.Clicked.Add(menu.CycleActiveMenuPlayerIfAlreadyOnSkinsTab);
            }
            tabs.gameStates[i] = new GameStateTabNavigationHandler.GameStateObjects
            {
                stateName = page.State,
                toEnable = [view.SceneObject, AddMark(tab.RectTransform)],
                navigableTabButton = tab,
            };
        }
    }

    /// <summary>Soft light behind the page while the player is on it.</summary>
    private static void AddLight(RectTransform pages, ZuNavigableGroup group, ZelkMenu menu)
    {
        // The light takes back the upright insets of the pages, with -422 below and -106 above. In
        // wide windows, where those insets are smaller, it reaches past the edge, and the RectMask
        // of the menu cuts it off.
        const float left = Margin, right = 80f;
        // From edge to edge of the window.
        var light = pages.Fill("Light", Area.Inside(bottom: -Bottom - UprightPreviewHeight, top: -PageTop - TabHeight - TabGap).Across(0.5f, 0.5f));
        var shape = light.Shape(MenuColor.Accent, 0f, 0f);
        (shape.RaycastTarget, shape.Color) = (false, Color.White.WithAlpha(0.06f));
        var gradient = light.SceneObject.Add<FourPointGradientMeshEffect>();
        (gradient.Point0, gradient.Point1, gradient.Point2, gradient.Point3) = (new(0f, 1f, 0f), new(0f, 1f, 1f), new(1f, 1f, 1f), new(1f, 1f, 0f));
        group.navigableGroupHighlightSettings = new() { targetTransform = pages, leftWidth = left, rightWidth = right };
        menu.navigableGroupHighlights =
            [new() { friction = 0.85f, canvasGroup = light.SceneObject.Add<CanvasGroup>(), mainTransform = light, gradientEffect = gradient }];
    }

    /// <summary>In upright windows the tabs stand in two rows.</summary>
    private static ZuNavigable AddTab(RectTransform row, SettingsPage page, int index)
    {
        var count = SettingsPages.All.Length;
        var place = Area.Inside(right: TabGap);
        var tab = row.Fill($"Tab {page.State}", place.Across((float)index / count, (index + 1f) / count));
        // Rounded up, so that the first row takes the odd tab: 8 tabs give 4 columns, 9 give 5.
        // With 8, index 5 stands in column 1 of the second row, 40 further down.
        var columns = (count + 1) / 2;
        var (column, down) = (index % columns, index / columns * (TabHeight + TabGap));
        tab.Upright(place.Across((float)column / columns, (column + 1f) / columns).Moved(0f, -down));
        tab.Button(page.Title, 15f, TextAlignment.Center).To(page.State);
        var text = (RectTransform)tab.FindChild("Text")!;
        text.Take(Area.Inside(TextMargin, right: TextMargin));
        text.Shrink(15f);
        return tab.SceneObject.Get<ZuNavigable>()!;
    }

    /// <summary>Tells which page is open, also while the player is somewhere on it.</summary>
    private static SceneObject AddMark(RectTransform tab)
    {
        var mark = tab.Fill("Open");
        var ground = mark.Shape(MenuColor.Accent, 6f);
        (ground.Color, ground.RaycastTarget) = (new Color(0.45f, 0.45f, 0.45f, 0.9f), false);
        mark.Edge(MenuColor.White, 6f);
        // First among its siblings, so that it is drawn behind the words of the tab.
        mark.SiblingIndex = 0;
        return mark.SceneObject;
    }

    private static void AddPreview(RectTransform body, ZuCustomiseMenu menu)
    {
        // Begins a margin to the right of the page, at 26 + 430 + 26 = 482.
        var preview = body.Fill("Preview", Margin + PageWidth + Margin, Bottom, Margin, PageTop);
        // Upright it reaches from 62 to 62 + 334 = 396, which leaves a margin of 26 to the page,
        // whose lower end is at 422.
        preview.Upright(Area.Bottom(UprightPreviewHeight - Margin, Bottom, Margin, Margin));
        menu.previewRenderer = preview.SceneObject.Add<TrackPreviewRawImage>();
        var touch = preview.Fill("Touch");
        // Takes the pointer without drawing over the track.
        touch.SceneObject.Add<NonDrawingGraphic>();
        var down = new EventTrigger.Entry { eventID = EventTriggerType.PointerDown };
        down.callback!.Add(menu.OnPointerDownTrackPreview);
        touch.SceneObject.Add<EventTrigger>().triggers = [down];
        DressingPlace.Add(preview);
        DelaysPage.AddRunDisplay(preview, menu);
    }
}
