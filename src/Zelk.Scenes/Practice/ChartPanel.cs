/*
 * Builds the panel for a selected chart: a radar graph of its demands, a link to the artist with a
 * QR code, a graph of earlier plays, and figures on score and combo. Build makes one root, and
 * each Add method hangs its part on it at a fixed distance from the top, so the order of calls
 * does not shape the layout. The statistics still have to exist before the plays, because the
 * plays graph is given them to drive.
 */
namespace Zelk.Scenes;

/// <summary>What the selected chart asks for, how the player's earlier plays of it went, and where its artist is found.</summary>
internal static class ChartPanel
{
    /// <summary>
    /// From the top down: demands and artist 0 to 132, heading 138 to 156, plays 156 to 234,
    /// statistics 240 to 302. The offsets below are sums of these constants, so changing one moves
    /// what lies under it.
    /// </summary>
    private const float TopHeight = 132f, PlaysHeight = 78f, Heading = 18f, KindsHeight = 42f, Gap = 6f;

    /// <summary>The order of the group that the panel beside the songs is.</summary>
    private const int PanelGroup = 2;

    /// <summary>
    /// Each key is both the name of a label's object and its text. The order here becomes the order
    /// of the graph's labels, so it has to match that of the axes.
    /// </summary>
    private static readonly string[] Axes = ["NoteType_match", "NoteType_tap", "NoteType_beat", "NoteType_spin", "NoteType_hold", "Practice_HeldBeats"];

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("Chart");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_TabPanel>();
        AddDemands(root);
        AddArtist(root);
        var stats = AddStatistics(root);
        AddPlays(root, stats);
        return view;
    }

    private static void AddDemands(RectTransform root)
    {
        var place = root.Fill("Demands", Area.Top(TopHeight));
        var window = place.Box("Window", TopHeight - 34f, TopHeight - 34f, 0f, 0f);
        var shape = window.Fill("Shape");
        shape.SceneObject.Add<ScaleToFitParentRect>().preserveAspect = true;
        var graph = shape.SceneObject.Add<RadarGraph>();
        graph.size = 0.5f;
        graph.lineThickness = 0.03f;
        graph.zOffset = -0.002f;
        graph.colorPalette = ContentStore.Load<ColorPalette>("palettes", "Menu");
        graph.backingColorIndex = (int)MenuColor.Edge;
        graph.graphColorIndex = (int)MenuColor.Accent;
        graph.lineColorIndex = (int)MenuColor.Soft;
        graph.backingMaterial = Plain();
        graph.graphMaterial = Plain();
        graph.lineMaterial = Plain();
        shape.SceneObject.Add<MeshFilter>();
        var renderer = shape.SceneObject.Add<MeshRenderer>();
        (renderer.SortingLayer, renderer.SortingOrder) = (SortingLayers.UI, 1);
        shape.SceneObject.Add<CanvasRenderer>();
        shape.SceneObject.Add<ClippableMeshRenderer>().meshRenderers = [renderer];

        var change = shape.SceneObject.Add<SetRadarGraphWithSongChange>();
        change.distance = 0.06f;
        change.textLabels = [.. Axes.Select(AddLabel)];
        root.SceneObject.Add<ChartDemands>().graph = change;

        SdfText AddLabel(string key)
        {
            // The box is 90 by 14 and the scale 1/98, as the window is 132 - 34 = 98 wide: about
            // 0.92 by 0.14 in the graph's units. The window's size and this divisor have to change
            // together.
            var label = shape.Box(key, 90f, 14f);
            // In units of the graph, which is as large as the window.
            label.LocalScale = new Vector3(1f / (TopHeight - 34f));
            label.Label(key, 11f, color: MenuColor.White);
            return label.SceneObject.Get<CustomUIText>()!;
        }
    }

    /// <summary>
    /// Makes a new material at each call, so the three parts of the graph do not share one, and a
    /// colour set on one leaves the others as they are.
    /// </summary>
    private static Material Plain() => new(ContentStore.Load<Shader>("shaders", "ui/graph"));

    /// <summary>To be opened here, or with a phone.</summary>
    private static void AddArtist(RectTransform root)
    {
        const float size = 84f;
        var place = root.Box("Artist", size, TopHeight - 10f, 8f, 0f, At.TopRight);
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        var ground = place.Box("Ground", size, size, 0f, 0f, At.Top).Shape(MenuColor.White, 4f, 0f);
        ground.RaycastTarget = false;
        about.songLinkDisplay = ground.RectTransform.Fill("Code", 7f, 7f, 7f, 7f).SceneObject.Add<QRCodeDisplay>();
        about.songLinkDisplay.ColorIndex = MenuColor.Deep;
        about.songLinkDisplay.RaycastTarget = false;
        // The place is 122 high: the ground's 84 at the top and the button's 28 at the bottom
        // leave 10 between them.
        var open = place.Box("Open", size + 6f, 28f, 0f, 0f, At.Bottom);
        open.Button("InfoPanel_ArtistPage", 12f, TextAlignment.Center).Does(about.songLinkDisplay.OpenLink);
        ((RectTransform)open.FindChild("Text")!).Shrink(12f);
        about.disableIfNoLink = [ground.SceneObject, open.SceneObject];
    }

    private static ExtendedStats AddStatistics(RectTransform root)
    {
        // 132 + 18 + 78 + 12 = 240: one gap lies above the heading and one below the plays.
        const float top = TopHeight + Heading + PlaysHeight + 2f * Gap;
        var place = root.Fill("Statistics", Area.Top(KindsHeight + 20f, top));
        var stats = place.SceneObject.Add<ExtendedStats>();
        ResultReport.AddKinds(place);
        // Somebody who steps begins here, also without an earlier play.
        var kinds = place.FindChild("Kinds")!;
        kinds.SceneObject.Get<ZuNavigableGroup>()!.Order = PanelGroup;
        foreach (var kind in kinds.AllChildrenTransformsRecursive())
            if (kind!.SceneObject.Get<ZuNavigable>() is { } navigable) navigable.canBeDefaultNavigable = true;
        // Starts at 44 and is 18 high, so it ends at 62, the full height of the place.
        var line = place.Fill("Numbers", Area.Top(18f, KindsHeight + 2f));
        stats.score = line.Part("Score", 0.02f, 0.5f).Label("Practice_Score", 12f);
        stats.maxCombo = line.Part("Combo", 0.5f, 1f).Label("Practice_Combo", 12f);
        return stats;
    }

    private static void AddPlays(RectTransform root, ExtendedStats stats)
    {
        root.Fill("Plays heading", Area.Top(Heading, TopHeight + Gap)).Label("Practice_EarlierPlays", 13f);
        var place = root.Fill("Plays", Area.Top(PlaysHeight, TopHeight + Gap + Heading));
        place.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
        // Before what leads steps on: it takes them for itself.
        var graph = place.SceneObject.Add<PreviousPerformancesGraph>();
        place.LitGround(hasText: false);
        var area = place.Fill("Area", 24f, 12f, 24f, 22f);
        graph.driveExtendedStats = stats;
        graph.lineTemplate = area.Box("Line", 0f, 0f);
        var stroke = graph.lineTemplate.Box("Stroke", 0f, 2f);
        // The stroke turns and grows from its left end, so the pivot lies there and not in the
        // middle.
        stroke.Pivot = At.Left;
        stroke.Shape(MenuColor.Accent, 1f, 0f, 1.5f).RaycastTarget = false;
        stroke.SceneObject.Add<RotateAndLengthenToTransform>();
        graph.dataPointTemplate = area.Box("Point", 0f, 0f);
        var outline = graph.dataPointTemplate.Box("SelectionOutline", 18f, 18f).Shape(MenuColor.White, 9f, 0f, 1.6f).Outline(2f);
        // Only the alpha goes to 0, so the outline keeps its colour for when it is to be seen.
        outline.Color = outline.Color.WithAlpha(0f);
        // Larger than it looks: easy to hit.
        graph.dataPointTemplate.Box("Dot", 28f, 28f).Shape(MenuColor.White, 14f, 0f, 1.4f);
        graph.dataPointTemplate.Box("Share", 40f, 12f, 0f, 14f).Label("Practice_Share", 11f, TextAlignment.Center);
    }
}
