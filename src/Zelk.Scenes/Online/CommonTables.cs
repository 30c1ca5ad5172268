using Zelk.Services;
using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>
/// Where there is a service for them, the tables beside the songs are those of all players, and a whole pack has one, too. Who has
/// not signed in can do that there.
/// </summary>
internal static class CommonTables
{
    private const float TabHeight = 28f, SubmitHeight = 32f, Gap = 8f;
    private const string OpenLine = "Open line";

    private static readonly AnimatorController TabController = MakeTabController();

    public static bool AreThere => OnlineServices.Boards != null;

    /// <param name="song">The table of the selected song.</param>
    public static void Add(RectTransform root, RectTransform song)
    {
        song.OffsetMax = new Vector2(0f, -TabHeight - Gap);
        var pack = root.Fill("Pack", top: TabHeight + Gap);
        var tabs = root.SceneObject.Add<LeaderboardTabHandler>();
        (tabs.trackLeaderboard, tabs.fullGameLeaderboard) = (song.SceneObject, pack.SceneObject);
        tabs.trackButton = AddTab(root, "Song table", "Boards_Song", 0f, 0.49f);
        tabs.fullGameButton = AddTab(root, "Pack table", "Boards_Pack", 0.51f, 1f);
        tabs.accountUnavailableButton = AddTab(root, "Sign in", "Boards_SignIn", 0f, 1f);
        AddPack(pack);
        // Until it is known whether there is a player.
        pack.SceneObject.SetActive(false);
    }

    private static ZuNavigableButton AddTab(RectTransform root, string name, string text, float from, float to)
    {
        var tab = root.Fill(name, Area.Top(TabHeight).Across(from, to));
        var button = tab.Button(text, 14f, TextAlignment.Capline);
        ((RectTransform)tab.FindChild("Text")!).Shrink(14f);
        var line = tab.Fill(OpenLine, Area.Bottom(2.5f, -3f, 12f, 20f));
        line.Shape(MenuColor.Fresh, 1f, 2f, 1.8f).RaycastTarget = false;
        line.SceneObject.Add<CanvasGroup>();
        tab.SceneObject.Get<Animator>()!.Controller = TabController;
        tab.SceneObject.Get<ZuNavigable>()!.expandWithSelection = false;
        return button;
    }

    /// <summary>A button like all others, with a line below it while its table is open.</summary>
    private static AnimatorController MakeTabController()
    {
        var controller = MenuParts.MakeButtonController(hasText: true).Bool("Expanded");
        var layer = controller.Layer("Line");
        var (closed, open) = (layer.State("Closed", Look("Closed", 0f)), layer.State("Open", Look("Open", 1f)));
        closed.To(open, 0.1f).When("Expanded");
        open.To(closed, 0.1f).WhenNot("Expanded");
        return controller;

        static Clip Look(string name, float alpha) => new Clip(name).Curve(OpenLine, Channels.Alpha, Curve.Constant(alpha));
    }

    private static void AddPack(RectTransform pack)
    {
        var handler = pack.SceneObject.Add<FullGameLeaderboardHandler>();
        handler.leaderboardDisplay = BestPlays.AddTable(pack.Fill("Table of the pack", bottom: SubmitHeight + Gap));
        var submit = pack.Fill("Submit", Area.Bottom(SubmitHeight));
        handler.leaderboardSubmitButton = submit.Button("Boards_Submit", 15f, TextAlignment.Capline);
        handler.submissionButtonAlpha = submit.SceneObject.Add<CanvasGroup>();
        handler.submitButtonIcon = submit.FindChild("Text")!.SceneObject;
        handler.progressText = submit.Fill("Progress").Label("Boards_Progress", 15f, TextAlignment.Capline);
        handler.timerVisual = submit.Box("Time left", 18f, 18f, -14f, 0f, At.Right).Shape(MenuColor.Accent, 9f, 0f).Outline(3f);
    }
}
