/*
 * Builds the panel that lists plays of one song. Build sets up the root, whose components keep the
 * difficulty label and the table current, and AddTable makes the table itself under whatever rect
 * it is given. AddTable goes from the outside in: a holder for row templates, a scrolling window,
 * the list, and then the LeaderboardsDisplay, which receives the countdown, bars, empty notice and
 * spinner. BuildRow and BuildFailure make the two templates that the list draws from.
 * CommonTables.AreThere decides both whether the panel is extended and whether a row names the
 * player or shows a streak.
 */
using Zelk.Services;

namespace Zelk.Scenes;

/// <summary>The player's best plays of the selected song on the chosen difficulty, so that there is a score to beat.</summary>
internal static class BestPlays
{
    public const string TabName = "BestPlays";

    /// <summary>On this device, or in common tables. A platform that keeps the player's save may have no tables.</summary>
    public static bool AreKept => OnlineServices.Games == null || CommonTables.AreThere;

    /// <summary>
    /// All but the first are widths of columns. The row is laid out by adding them up by hand, so a
    /// change to Place also moves the score, the picture and the name, and a change to Rank moves
    /// the streak and the end of the name.
    /// </summary>
    private const float RowHeight = 27f, Place = 34f, Rank = 74f, Streak = 92f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("Best plays");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_TabPanel>();
        var song = root.Fill("Table of the song");
        // In line with the title of the panel.
        root.SceneObject.Add<TrackMetadataHandler>().difficulty =
            root.Box("Difficulty", 130f, 30f, 0f, 44f, At.TopRight).Label("", 15f, TextAlignment.CaplineRight, MenuColor.Soft);
        root.SceneObject.Add<TrackItemHandler_LeaderboardLoader>().leaderboardDisplays = [AddTable(song)];
        // Comes after AddTable, because it is handed the same root and song area that now hold the
        // table.
        if (CommonTables.AreThere) CommonTables.Add(root, song);
        return view;
    }

    /// <summary>
    /// Only builds and sets sizes. The caller has to hand the returned display to a loader, as
    /// Build does.
    /// </summary>
    public static LeaderboardsDisplay AddTable(RectTransform root)
    {
        // Made by hand and not with Fill, so the layer has to be copied from the root. It is
        // switched off before the rows are built under it, which keeps the patterns themselves
        // from being seen.
        var templates = new SceneObject("Rows", root, typeof(RectTransform)) { Layer = root.SceneObject.Layer };
        templates.SetActive(false);

        var window = root.Fill("Window", -8f, 0f, -8f);
        var content = window.ScrollingColumn(0f).content!;
        content.SceneObject.Get<VerticalLayoutGroup>()!.ControlHeight = true;
        // The column stacks its children in the order in which they are made, so these two come to
        // lie above the table.
        var (countdown, bars) = (AddLine(content, "Countdown", 22f), AddLine(content, "All scores", 44f));
        var table = content.Box("Table", 0f, 0f);
        table.SceneObject.Add<LayoutElement>();
        var list = table.SceneObject.Add<ZuSelectionListOverride>();
        var rows = table.SceneObject.Add<ZuSelectionListDisplay>();
        rows.displayType = ZuSelectionListDisplay.DisplayType.FillVisibleDown;
        rows.defaultHeight = RowHeight;
        // The content moves when it is scrolled. What is visible has to be measured against the
        // window, which stays in place.
        rows.ViewportTransform = window;
        // The table is the only item of its list, and its scores run down.
        rows.ListOverride = list;
        rows.allowChildItems = true;
        rows.transpose = true;
        rows.extendRangeOrthogonal = new IntRange(-100, 100);
        rows.templates = [BuildRow(templates.Transform), BuildFailure(templates.Transform)];

        var display = table.SceneObject.Add<LeaderboardsDisplay>();
        (display.numItems, display.requestSize) = (50, 50);
        // Both are hidden unless a service has something for them.
        display.dailyLeaderboardCountdown = countdown.Text("", 14f, TextAlignment.Capline, MenuColor.Soft);
        display.binsDisplay = AddBars(bars);
        // Lies under the root and not in the content, so that the words do not scroll with the
        // table.
        var none = root.Fill("None", 20f, 0f, 20f);
        var words = none.Label("Songs_NoPlays", 16f, TextAlignment.Center, MenuColor.Soft);
        // Label returns the translating component. Wrapping belongs to the text component on the
        // same object.
        words.SceneObject.Get<CustomUIText>()!.Wraps = true;
        display.noScores = none.SceneObject;
        AddWaiting(root, display);
        return display;
    }

    private static RectTransform AddLine(Transform content, string name, float height)
    {
        // The height is given twice because the column controls the heights of its children: it
        // goes by the layout element, not by the size of the box.
        var line = content.Box(name, 0f, height);
        line.SceneObject.Add<LayoutElement>().PreferredHeight = height;
        return line;
    }

    /// <summary>How the scores of all players are spread.</summary>
    private static LeaderboardBinsDisplay AddBars(RectTransform place)
    {
        var bars = place.SceneObject.Add<LeaderboardBinsDisplay>();
        bars.spacing = 2f;
        bars.paletteSelectionRemap = [(int)MenuColor.Accent];
        bars.RaycastTarget = false;
        // Shares its material with the result report, so a change of that constant shows here,
        // too.
        bars.Material = ContentStore.Load<Material>(ResultReport.BarMaterial);
        return bars;
    }

    /// <summary>Tables that come from elsewhere take their time.</summary>
    private static void AddWaiting(RectTransform root, LeaderboardsDisplay display)
    {
        // 13 is half of the 26 that the box measures, which makes the edge a circle. Change both
        // together.
        var ring = root.Box("Loading", 26f, 26f).Edge(MenuColor.Accent, 13f, 0f, 2f);
        ring.SceneObject.Add<TurnAround>();
        display.loadingSpinner = ring.SceneObject;
    }

    /// <summary>Stands in place of a table that did not come.</summary>
    private static ZuSelectionListItemDisplay BuildFailure(Transform parent)
    {
        var row = parent.Fill("Failure", Area.Middle(RowHeight));
        row.Fill("Text", 20f, 0f, 20f).Label("DownloadingError", 16f, TextAlignment.Capline, MenuColor.Soft);
        var view = row.SceneObject.Add<LeaderboardStatusDisplayElement>();
        // Ties this template to failed requests. AddTable adds no template for any other state of
        // a request.
        view.requestState = LeaderboardResult.RequestState.Failed;
        return view;
    }

    /// <summary>
    /// From the left, the place starts at 14, the score at 14 + 34 = 48 and the picture at 14 + 34
    /// + 116 = 164. The rank hangs 16 from the right edge, and the name or the streak goes between
    /// them.
    /// </summary>
    private static ZuSelectionListItemDisplay BuildRow(Transform parent)
    {
        var row = parent.Fill("Play", Area.Middle(RowHeight));
        var view = row.SceneObject.Add<LeaderboardElement>();
        // Insets of 1.5 below and above leave 24 of the row's 27, and so a gap of 3 between two
        // rows.
        var body = row.Fill("Body", 0f, 1.5f, 0f, 1.5f);
        // Steps from row to row let a long table scroll.
        body.ButtonGround(hasText: false);
        var own = body.Edge(MenuColor.Fresh, 6f, glow: 2f);
        own.SceneObject.Name = "Last play";
        view.enableForMainPlayer = own.SceneObject;

        view.placeText = Column("Place", 14f, Place).Text("", 13f, TextAlignment.Capline, MenuColor.Soft);
        view.scoreText = Column("Score", 14f + Place, 110f).Text("", 16f, TextAlignment.CaplineRight);
        var picture = Column("Picture", 14f + Place + 116f, RowHeight - 7f);
        // Column makes every box as high as the row. Cutting the height to 20, like the width,
        // makes the picture square.
        picture.SetSize(1, RowHeight - 7f);
        picture.Shape(MenuColor.White, 3f, 0f).RaycastTarget = false;
        view.profileImage = picture.SceneObject.Add<SocialPlayerComponent>();
        // Just one of the two is built, so either playerNameText or streakText stays unset on the
        // view.
        if (CommonTables.AreThere) AddName(view, body);
        else AddStreak(view, body);
        view.rankText = body.Box("Rank", Rank, RowHeight, -16f, 0f, At.Right).Text("", 17f, TextAlignment.CaplineRight, MenuColor.Warm);
        return view;

        RectTransform Column(string name, float left, float width) => body.Box(name, width, RowHeight, left, 0f, At.Left);
    }

    private static void AddStreak(LeaderboardElement view, RectTransform body)
    {
        // Placed from the right edge by the rank's width: 74 + 14 = 88.
        var streak = body.Box("Streak", Streak, RowHeight, -Rank - 14f, 0f, At.Right);
        view.streakText = streak.Label("Songs_Streak", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
        streak.Shrink(12f);
    }

    /// <summary>Who it was matters where others play, too.</summary>
    private static void AddName(LeaderboardElement view, RectTransform body)
    {
        // Starts at 14 + 34 + 116 + 27 = 191, past the picture, and stops 92 before the right
        // edge, where the rank takes up 16 + 74 = 90.
        var name = body.Fill("Name", 14f + Place + 116f + RowHeight, 0f, Rank + 18f);
        view.playerNameText = name.Text("", 14f);
        name.Shrink(14f);
    }
}
