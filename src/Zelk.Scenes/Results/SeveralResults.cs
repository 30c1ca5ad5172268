/*
 * Composes the list item that shows the results of a shared play: a title, and below it four
 * panels with medal, scores, name, crown, wins and graph. Build makes the root and the title, then
 * calls AddPlayer for each panel and adds PlayerPanels to their parent at the end. What is made
 * here is a template: each part is handed to a field of the view or of a player's display, and
 * names and title start empty.
 */
using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>The results of players who have shared the screen, side by side. The best wears a crown.</summary>
public static class SeveralResults
{
    private const int MostPlayers = 4;
    private const float Name = 30f, GraphHeight = 22f, TitleHeight = 28f;

    public static ZuSelectionListItemDisplay Build(Transform templates)
    {
        var root = templates.Fill("Several players");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_MultiplayerComplete>();
        var title = root.Box("Title", 0f, 0f, anchor: At.Top);
        title.Take(Area.Top(TitleHeight));
        view.title = title.Label("", 26f, TextAlignment.Center);
        title.Shrink(26f);
        // Crowns stand upon their panels.
        const float Top = TitleHeight + 12f, UprightHeight = 318f;
        // Top is 28 + 12 = 40. In upright windows the area has room for two rows of 318 with a gap
        // each, and starts half a gap above Top, so half a gap is left at either end.
        var players = root.Fill("Players", top: Top)
            .Upright(Area.Top(2f * (UprightHeight + PlayerPanels.GapBetweenRows), Top - PlayerPanels.GapBetweenRows / 2f));
        // All four panels are made here, however many players there will be, and stand in the list
        // in the order of their numbers.
        for (var i = 0; i < MostPlayers; i++) view.playerDisplays.Add(AddPlayer(players.Box($"Player {i + 1}", 0f, 0f)));
        players.SceneObject.Add<PlayerPanels>();
        return view;
    }

    private static MultiplayerPlayerDisplay AddPlayer(RectTransform panel)
    {
        panel.Panel(slant: 3f);
        var player = panel.SceneObject.Add<MultiplayerPlayerDisplay>();
        player.medalDisplay = ResultNumbers.AddMedal(panel, At.Top, 0f, -122f);
        player.resultNumbers = ResultNumbers.AddScores(panel, panel, 172f, 28f);
        // Down there the slanted panel reaches further to the left, and ends sooner.
        foreach (var line in (string[])["Score", "Accuracy", "Combo"])
        {
            // These must be the names that AddScores gives to direct children of the panel, so a
            // line renamed there has to be renamed here.
            var rect = (RectTransform)panel.FindChild(line)!;
            rect.Take(Area.Of(rect).Moved(-10f, 0f));
        }

        var name = panel.Box("Name", 120f, Name, 0f, -14f, At.Top);
        player.labelBacking = name.Shape(MenuColor.Fresh, 5f, 5f).Outline(1.5f);
        player.playerLabel = name.Fill("Text").Label("", 15f, TextAlignment.Center);
        player.crown = AddCrown(panel.Box("Crown", 36f, 16f, 0f, 4f, At.Top));
        player.wins = panel.Box("Wins", 120f, 16f, 0f, -48f, At.Top).Label("Results_Wins", 12f, TextAlignment.Center, MenuColor.Soft);

        // The graph takes 8 to 30 from the lower edge, and this starts at 22 + 10 = 32, just above
        // it. It moves along when GraphHeight changes.
        player.scoreAtFailure = ResultNumbers.AddScoreAtFailure(panel, panel.Fill("After failure", Area.Bottom(32f, GraphHeight + 10f, 24f, 16f)));

        player.performanceGraph = panel.Fill("Graph", Area.Bottom(GraphHeight, 8f, 22f, 22f)).SceneObject.Add<PerformanceGraph>();
        player.performanceGraph.spacing = 1.5f;
        player.performanceGraph.paletteSelectionRemap = [(int)MenuColor.Accent];
        player.performanceGraph.Material = ContentStore.Load<Material>(ResultReport.BarMaterial);
        return player;
    }

    /// <summary>Three points on a band.</summary>
    private static SceneObject AddCrown(RectTransform place)
    {
        // The points stand at -12, 0 and 12. Each is 12 wide, so together they are as wide as the
        // band of 36.
        for (var i = -1; i <= 1; i++) place.Box("Point", 12f, 14f, i * 12f, 0f).Polygon(3f, MenuColor.Fresh);
        place.Box("Band", 36f, 5f, 0f, 0f, At.Bottom).Shape(MenuColor.Fresh, 1f, 0f).RaycastTarget = false;
        return place.SceneObject;
    }
}
