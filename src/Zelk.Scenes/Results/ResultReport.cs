/*
 * Builds the last step of the results, the view for a play that is over. Build places the shared
 * numbers at the side and a details panel beside them, with the graph at the top, the kinds of
 * notes below it and the timing at the bottom. The displays are wired here to their texts and
 * shapes and get the names of the statistics they stand for; they fill in the values later.
 * Experience that waits can be claimed at the lower right, and that button sends the selection on
 * to the next step.
 */
using ZuMenuPlay.Achievements;

namespace Zelk.Scenes;

/// <summary>All about a play that is over: how the song went, each kind of note, and how exactly they were hit.</summary>
internal static class ResultReport
{
    public const string BarMaterial = "b0053aa19c0ed6518d339ae37723b33a";

    private const float GraphHeight = 72f, KindsHeight = 42f, ShareHeight = 20f, AdviceHeight = 46f, ClaimHeight = 30f, Glow = 1.5f, AdviceSize = 12.5f;

    /// <summary>Steps from the buttons below lead there, too.</summary>
    public const int ClaimOrder = 12;

    /// <summary>Where the columns below the kinds of notes end and begin.</summary>
    private const float Left = 0.57f, Right = 0.6f;

    /// <summary>
    /// Taken with nameof, since the displays receive a statistic by its name as text: renaming a
    /// field then carries over. The order here is the order of the cells from left to right.
    /// </summary>
    private static readonly string[] Kinds =
    [
        nameof(PlayStateStats.match), nameof(PlayStateStats.tap), nameof(PlayStateStats.release), nameof(PlayStateStats.beat),
        nameof(PlayStateStats.hold), nameof(PlayStateStats.spin), nameof(PlayStateStats.scratch),
    ];

    public static ZuSelectionListItemDisplay Build(Transform templates)
    {
        var root = templates.Fill("Report");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_LevelComplete_Menu>();
        ResultNumbers.Add(root);
        AddFullCombo(root);
        // Where a full combo would stand: nobody has both.
        ResultNumbers.AddScoreAtFailure(root, ResultNumbers.AddNote(root, "After failure"));
        var panel = ResultNumbers.AddBeside(root, "Details", 0f, 430f).Panel(slant: 3f);
        view.performanceGraph = AddGraph(panel);
        // The graph lies 16 to 88 below the top of the panel, and the statistics start at 72 + 24
        // = 96, which leaves a gap of 8.
        var stats = panel.Fill("Statistics", 18f, 14f, 18f, GraphHeight + 24f);
        view.extendedStats = stats.SceneObject.Add<ExtendedStats>();
        AddKinds(stats, onlyThoseThere: true);
        AddTiming(stats);
        return view;
    }

    private static void AddFullCombo(RectTransform root)
    {
        var name = ResultNumbers.AddNote(root, "Full combo").Fill("Text", Area.Top(24f));
        root.SceneObject.Add<FullComboName>().text = name.Label("Results_FullCombo", 17f, color: MenuColor.Warm);
        name.Shrink(17f);
        // Set after Label, on the text itself: channels of 1.5 lie above plain white and make the
        // words glow.
        name.SceneObject.Get<CustomUIText>()!.Color = new Color(Glow, Glow, Glow);
    }

    private static PerformanceGraph AddGraph(RectTransform panel)
    {
        var place = panel.Fill("Graph", Area.Top(GraphHeight, 16f, 22f, 22f));
        var graph = place.SceneObject.Add<PerformanceGraph>();
        graph.spacing = 3f;
        graph.paletteSelectionRemap = [(int)MenuColor.Accent];
        graph.Material = ContentStore.Load<Material>(BarMaterial);
        var end = place.Box("Failed here", 2f, GraphHeight, 0f, 0f, At.Left).Shape(MenuColor.Alarm, 1f, 0f, 2f);
        end.RaycastTarget = false;
        graph.diedAtOnTimelineMarker = end;
        graph.practiceIndicator = place.Box("Practise here", 2f, GraphHeight + 6f);
        graph.practiceIndicator.Shape(MenuColor.White, 1f, 0f, 2f);
        graph.practiceIndicator.Box("Hint", 150f, 16f, 0f, 8f, At.Top).Label("Results_Practise", 12f, TextAlignment.Center);
        return graph;
    }

    /// <param name="onlyThoseThere">Leaves out those that did not come in the play.</param>
    public static void AddKinds(RectTransform stats, bool onlyThoseThere = false)
    {
        // The cells are made with no size, as the row lays them out. The strip is 42 high: the
        // share takes 2 to 22 from below, the name 22 to 40.
        var row = stats.Fill("Kinds", Area.Top(KindsHeight));
        row.Navigation(8);
        row.Row(2f);
        foreach (var kind in Kinds)
        {
            var cell = row.Box(kind, 0f, 0f);
            // The Selectable lets a cell be stepped to; it has no look of its own for that,
            // because LitGround draws the ground.
            cell.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
            // Cells can be reached by stepping, but the selection does not begin at one of them.
            cell.LitGround(hasText: false).SceneObject.Get<ZuNavigable>()!.canBeDefaultNavigable = false;
            cell.SceneObject.Add<EventTrigger>();
            var display = cell.SceneObject.Add<ExtendedStatPercentageDisplay>();
            (display.statName, display.isHiddenWhereMissing) = (kind, onlyThoseThere);
            // Between the slanted sides.
            var name = cell.Fill("Name", 5f, ShareHeight + 2f, 3f, 2f);
            display.label = name.Label("", 12f, TextAlignment.Center, MenuColor.Soft);
            name.Shrink(12f);
            var share = cell.Fill("Share", Area.Bottom(ShareHeight, 2f, 3f, 5f));
            // Where missing kinds are left out, there is more room for a cell, so the share is
            // written larger.
            display.percentageText = share.Words(onlyThoseThere ? 16f : 13f, alignment: TextAlignment.Center);
            // Gets both texts of the cell, so it has to come after name and share were labelled.
            var width = cell.SceneObject.Add<WidthOfKind>();
            (width.kind, width.share) = (name.SceneObject.Get<CustomUIText>(), share.SceneObject.Get<CustomUIText>());
        }
    }

    /// <summary>Where a hit is exact, and what lies on both sides of it.</summary>
    private static void AddMiddle(RectTransform bands)
    {
        const float Overhang = 4f, Words = 14f;
        var line = bands.Fill("Middle", Area.Inside(-0.75f, -Overhang, -0.75f, -Overhang).Across(0.5f, 0.5f));
        line.Shape(MenuColor.White, 0f, 0f).RaycastTarget = false;
        var ground = bands.Fill("Ground", Area.Bottom(1.5f, -1.5f));
        ground.Shape(MenuColor.Edge, 0f, 0f).RaycastTarget = false;
        // The words are 14 high and begin 3 below the bands, 17 in total. AddTiming keeps 24 free
        // below the bands for them.
        bands.Box("Early", 90f, Words, 0f, -Words - 3f, At.BottomLeft).Label("NoteHitEarly", 12f, color: MenuColor.Soft);
        bands.Box("Late", 90f, Words, 0f, -Words - 3f, At.BottomRight).Label("NoteHitLate", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
    }

    /// <summary>
    /// Splits the room below the kinds in two columns: the spread with the advice under it up to
    /// 0.57 of the width, and the counts with notices and claim from 0.6 on.
    /// </summary>
    private static void AddTiming(RectTransform stats)
    {
        var timing = stats.Fill("Timing", top: KindsHeight + 8f);
        var display = timing.SceneObject.Add<ExtendedStatTimedDisplay>();
        display.statName = nameof(PlayStateStats.allTimed);
        // The inset at the bottom equals the height of the advice, which fills that strip in the
        // same column. Change both through AdviceHeight.
        var left = timing.Fill("Spread", Area.Inside(bottom: AdviceHeight).Across(0f, Left));
        display.label = left.Box("Name", 200f, 16f, 6f, 0f, At.TopLeft).Label("", 13f);
        display.averageTimingText = left.Box("Average", 130f, 16f, -8f, 0f, At.TopRight).Label("", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
        var bands = left.Fill("Bands", 6f, 20f, 8f, 24f);
        AddMiddle(bands);
        // The display gets the rectangle itself, not a text: "Band" begins as wide as the whole
        // bands, with the exact middle at half its width.
        display.accuracyRect = bands.Fill("Band");
        var band = display.accuracyRect.Shape(MenuColor.White, 1.5f, 0f);
        band.Palette = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
        band.RaycastTarget = false;

        var counts = timing.Part("Counts", Right, 1f);
        counts.Column(0f);
        var count = counts.Box("Count", 0f, 16f);
        count.Fill("Grade").Label("", 12f);
        count.Fill("Number").Words(13f, alignment: TextAlignment.CaplineRight);
        // The display takes the whole row as its accuracyText, with the texts "Grade" and "Number"
        // inside it.
        display.accuracyText = count.SceneObject;

        var advice = timing.Fill("Advice", Area.Bottom(AdviceHeight, 0f, 6f).Across(0f, Left));
        advice.SceneObject.Add<PlayAdvice>().text = advice.Text("", AdviceSize, TextAlignment.TopLeft);
        advice.Wrap(AdviceSize);
        // Starts 33 above the bottom: the 30 of the claim button and a gap of 3.
        timing.Fill("Notices", Area.Bottom(NoticeRoom.Height, ClaimHeight + 3f).Across(Right, 1f)).SceneObject.Add<NoticeRoom>();
        AddClaim(timing.Fill("Claim", Area.Bottom(ClaimHeight).Across(Right, 1f)));
    }

    /// <summary>Experience that waits is offered where the bar stands that counts it in.</summary>
    private static void AddClaim(RectTransform place)
    {
        place.Navigation(ClaimOrder);
        var button = place.Fill("Claim experience");
        var page = place.SceneObject.Add<AchievementTabHandler>();
        // Claims first and then moves the selection to the way on, so that it does not stay on a
        // button that has nothing left to offer.
        button.Button("Achievements_Claim", 14f, TextAlignment.Center).Does(page.ClaimAllExp).Does(SelectedAfterPlay.SelectWayOn);
        button.NeverFirst();
        var text = button.FindChild("Text")!;
        text.SceneObject.RectTransform!.Shrink(14f);
        page.totalRewardAmount = text.Get<TranslatedText>();
        page.totalRewardAmount!.ParameterType = TranslatedText.ParamType.Int;
        // The component sits on the place and not on the button it governs: if it were on the
        // button, hiding that would stop it, and nothing could show it again.
        place.SceneObject.Add<ShownWhileExpWaits>().content = button.SceneObject;
    }
}
