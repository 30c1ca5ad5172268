namespace Zelk.Scenes;

/// <summary>All about a play that is over: how the song went, each kind of note, and how exactly they were hit.</summary>
internal static class ResultReport
{
    public const string BarMaterial = "b0053aa19c0ed6518d339ae37723b33a";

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
        var panel = ResultNumbers.AddBeside(root, "Details", 0f, 400f).Panel(slant: 3f);
        view.performanceGraph = AddGraph(panel);
        var stats = panel.Fill("Statistics", 18f, 14f, 18f, 118f);
        view.extendedStats = stats.SceneObject.Add<ExtendedStats>();
        AddKinds(stats);
        AddTiming(stats);
        return view;
    }

    private static PerformanceGraph AddGraph(RectTransform panel)
    {
        var place = panel.Fill("Graph", Area.Top(90f, 16f, 22f, 22f));
        var graph = place.SceneObject.Add<PerformanceGraph>();
        graph.spacing = 3f;
        graph.paletteSelectionRemap = [(int)MenuColor.Accent];
        graph.Material = ContentStore.Load<Material>(BarMaterial);
        var end = place.Box("Failed here", 2f, 90f, 0f, 0f, At.Left).Shape(MenuColor.Alarm, 1f, 0f, 2f);
        end.RaycastTarget = false;
        graph.diedAtOnTimelineMarker = end;
        graph.practiceIndicator = place.Box("Practise here", 2f, 96f);
        graph.practiceIndicator.Shape(MenuColor.White, 1f, 0f, 2f);
        graph.practiceIndicator.Box("Hint", 150f, 16f, 0f, 8f, At.Top).Label("Results_Practise", 12f, TextAlignment.Center);
        return graph;
    }

    public static void AddKinds(RectTransform stats)
    {
        var row = stats.Fill("Kinds", Area.Top(46f));
        row.Navigation(8);
        for (var i = 0; i < Kinds.Length; i++)
        {
            var cell = row.Fill(Kinds[i], Area.Inside(1f, right: 1f).Across(i / (float)Kinds.Length, (i + 1f) / Kinds.Length));
            cell.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
            cell.LitGround(hasText: false).SceneObject.Get<ZuNavigable>()!.canBeDefaultNavigable = false;
            cell.SceneObject.Add<EventTrigger>();
            var display = cell.SceneObject.Add<ExtendedStatPercentageDisplay>();
            display.statName = Kinds[i];
            // Between the slanted sides.
            var name = cell.Fill("Name", 6f, 26f, 3f, 2f);
            display.label = name.Label("", 10f, TextAlignment.Center, MenuColor.Soft);
            name.Shrink(10f);
            display.percentageText = cell.Fill("Share", 4f, 2f, 7f, 16f).Words(18f, alignment: TextAlignment.Center);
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
        bands.Box("Early", 90f, Words, 0f, -Words - 3f, At.BottomLeft).Label("NoteHitEarly", 11f, color: MenuColor.Soft);
        bands.Box("Late", 90f, Words, 0f, -Words - 3f, At.BottomRight).Label("NoteHitLate", 11f, TextAlignment.CaplineRight, MenuColor.Soft);
    }

    private static void AddTiming(RectTransform stats)
    {
        var timing = stats.Fill("Timing", top: 54f);
        var display = timing.SceneObject.Add<ExtendedStatTimedDisplay>();
        display.statName = nameof(PlayStateStats.allTimed);
        var left = timing.Part("Spread", 0f, 0.56f);
        display.label = left.Box("Name", 200f, 16f, 6f, 0f, At.TopLeft).Label("", 13f);
        display.averageTimingText = left.Box("Average", 130f, 16f, -8f, 0f, At.TopRight).Label("", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
        var bands = left.Fill("Bands", 6f, 20f, 8f, 24f);
        AddMiddle(bands);
        display.accuracyRect = bands.Fill("Band");
        var band = display.accuracyRect.Shape(MenuColor.White, 1.5f, 0f);
        band.Palette = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
        band.RaycastTarget = false;

        var counts = timing.Part("Counts", 0.6f, 1f);
        counts.Column(0f);
        var count = counts.Box("Count", 0f, 16f);
        count.Fill("Grade").Label("", 12f);
        count.Fill("Number").Words(13f, alignment: TextAlignment.CaplineRight);
        display.accuracyText = count.SceneObject;
    }
}
