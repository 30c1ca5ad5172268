using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>The results of players who have shared the screen, side by side. The best wears a crown.</summary>
public static class SeveralResults
{
    private const int MostPlayers = 4;
    private const float Name = 30f, GraphHeight = 44f;

    public static ZuSelectionListItemDisplay Build(Transform templates)
    {
        var root = templates.Fill("Several players");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_MultiplayerComplete>();
        var row = root.SceneObject.Add<HorizontalLayoutGroup>();
        (row.Spacing, row.ControlWidth, row.ControlHeight, row.ExpandWidth, row.ExpandHeight) = (10f, true, true, true, true);
        for (var i = 0; i < MostPlayers; i++) view.playerDisplays.Add(AddPlayer(root.Box($"Player {i + 1}", 0f, 0f)));
        return view;
    }

    private static MultiplayerPlayerDisplay AddPlayer(RectTransform panel)
    {
        panel.Panel(slant: 3f);
        var player = panel.SceneObject.Add<MultiplayerPlayerDisplay>();
        player.medalDisplay = ResultNumbers.AddMedal(panel);
        player.resultNumbers = ResultNumbers.AddScores(panel, panel);

        var name = panel.Box("Name", 120f, Name, 0f, -14f, new Vector2(0.5f, 1f));
        player.labelBacking = name.Shape(MenuColor.Fresh, 5f, 5f);
        player.labelBacking.RaycastTarget = false;
        (player.labelBacking.InnerRadius, player.labelBacking.InnerRadiusFillAmount) = (1.5f, 0f);
        player.playerLabel = name.Fill("Text").Label("", 15f, TextAlignment.Center);
        player.crown = AddCrown(panel.Box("Crown", 36f, 16f, 0f, 4f, new Vector2(0.5f, 1f)));
        player.wins = panel.Box("Wins", 120f, 16f, 0f, -48f, new Vector2(0.5f, 1f)).Label("Results_Wins", 12f, TextAlignment.Center, MenuColor.Soft);

        var graph = panel.Fill("Graph", 22f, 12f, 22f);
        (graph.AnchorMax, graph.OffsetMax) = (new Vector2(1f, 0f), new Vector2(-22f, 12f + GraphHeight));
        player.performanceGraph = graph.SceneObject.Add<PerformanceGraph>();
        (player.performanceGraph.spacing, player.performanceGraph.paletteSelectionRemap) = (1.5f, [(int)MenuColor.Accent]);
        player.performanceGraph.Material = ContentStore.Load<Material>(ResultReport.BarMaterial);
        return player;
    }

    /// <summary>Three points on a band.</summary>
    private static SceneObject AddCrown(RectTransform place)
    {
        for (var i = -1; i <= 1; i++)
        {
            var point = place.Box("Point", 12f, 14f, i * 12f, 0f).SceneObject.Add<RoundedPolygon>();
            (point.Sides, point.CornerRadius, point.InnerRadiusFillAmount, point.ColorIndex, point.RaycastTarget) = (3f, 1f, 1f, MenuColor.Fresh, false);
        }
        place.Box("Band", 36f, 5f, 0f, 0f, new Vector2(0.5f, 0f)).Shape(MenuColor.Fresh, 1f, 0f).RaycastTarget = false;
        return place.SceneObject;
    }
}
