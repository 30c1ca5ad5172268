/*
 * Builds the tab with the player's progress at the top and a scrolling column of reward sections
 * below. Build makes the row templates first, because the sections share them, then hands the
 * texts, the claim button and two sections to UnlocksTabHandler. AddSection makes a heading and a
 * list display that finds its rows by list name. LevelRewards, added last, fills the collection
 * and the list of all levels.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>Beside the songs: how far the next level is, and what it and all others bring. A reward leads to where it is worn.</summary>
internal static class LevelsTab
{
    private const float Top = 50f, CountHeight = 18f, ClaimHeight = 34f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("Levels");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_TabPanel>();
        // The templates hang below an inactive object, so they are not shown themselves.
        var templates = new SceneObject("Rows", root, typeof(RectTransform)) { Layer = root.SceneObject.Layer };
        templates.SetActive(false);
        ZuSelectionListItemDisplay[] rows = [BuildHeading(templates.Transform), LookRow.BuildReward(templates.Transform)];

        var info = root.SceneObject.Add<UnlocksTabHandler>();
        // The three lines are 20 high and start at 0 and 24, so they end at 44 and stay clear of
        // the window, which starts at Top, 50. The two counts share a line, each with half the
        // width.
        info.expToNextLevel = AddLine(root, "Experience", 0f, 0f, 1f, "Looks_ToNextLevel", 16f, MenuColor.White);
        info.skinsUnlockedText = AddLine(root, "Looks", 24f, 0f, 0.5f, "Looks_CountLooks", 13f, MenuColor.Soft);
        info.tracksUnlockedText = AddLine(root, "Songs", 24f, 0.5f, 1f, "Looks_CountSongs", 13f, MenuColor.Soft);
        info.skinsUnlockedText.ParameterType = info.tracksUnlockedText.ParameterType = TranslatedText.ParamType.IntInt;

        var window = root.Fill("Window", 0f, 0f, 0f, Top);
        var content = window.ScrollingColumn(LookRow.Gap).content!;
        // The column now sets the heights of its children from their layout elements. That is why
        // the claim button gets a preferred height besides the height of its box.
        content.SceneObject.Get<VerticalLayoutGroup>()!.ControlHeight = true;
        var claim = content.Box("Claim", 0f, ClaimHeight);
        claim.SceneObject.Add<LayoutElement>().PreferredHeight = ClaimHeight;
        claim.Button("Looks_ClaimEarlier", 14f, TextAlignment.Center);
        info.claimPreviousExpButton = claim.SceneObject.Get<Button>();
        info.unseenUnlocksContainer = AddSection(content, window, "Looks_New", "UnseenUnlocks", rows);
        info.upcomingLevelContainer = AddSection(content, window, "Looks_NextLevel", "UpcomingUnlocks", rows);
        // The name must be the one under which LevelRewards fills the kinds. This section has its
        // own template, so it also needs that template's height in place of the usual row height.
        AddSection(content, window, "Looks_Collection", LevelRewards.KindsName, [RewardShelf.Build(templates.Transform)], RewardShelf.Height);
        var all = AddSection(content, window, "Looks_AllLevels", "LevelRewards", rows);
        // The override sits on the "Rewards" object inside the section, not on the section that
        // AddSection returns, so it is searched for below it, among inactive objects too.
        root.SceneObject.Add<LevelRewards>().list = all.FindInDescendants<ZuSelectionListOverride>(inactiveToo: true);
        return view;
    }

    private static TranslatedText AddLine(RectTransform root, string name, float top, float from, float to, string key, float size, float color)
    {
        var line = root.Fill(name, Area.Top(CountHeight + 2f, top, 4f, 4f).Across(from, to));
        var text = line.Label(key, size, color: color);
        line.Shrink(size);
        return text;
    }

    private static SceneObject AddSection(
        RectTransform content, RectTransform window, string title, string list, ZuSelectionListItemDisplay[] rows, float height = LookRow.Height)
    {
        var section = content.Box(list, 0f, 0f);
        section.Column(0f).ControlHeight = true;
        var heading = section.Heading(title);
        // The section's column controls heights as well, so the heading's own height has to be
        // passed on as its preferred one.
        heading.SceneObject.Add<LayoutElement>().PreferredHeight = heading.SizeDelta.Y;
        var table = section.Box("Rewards", 0f, 0f);
        table.SceneObject.Add<LayoutElement>();
        var display = table.SceneObject.Add<ZuSelectionListDisplay>();
        display.ListOverride = table.SceneObject.Add<ZuSelectionListOverride>();
        display.ListOverride.listName = list;
        display.displayType = ZuSelectionListDisplay.DisplayType.FillVisibleDown;
        display.defaultHeight = height;
        // The window, not the table, is the viewport, because all sections scroll through it
        // together.
        display.ViewportTransform = window;
        display.individualItemSized = true;
        // Steps lead only to what is there.
        (display.extendRange, display.templates) = (new IntRange(-2, 2), rows);
        return section.SceneObject;
    }

    private static ZuSelectionListItemDisplay BuildHeading(Transform parent)
    {
        // As high as a reward row, with its text at the bottom, close to the rewards that follow.
        var row = LookRow.MakeRoot("Level", parent);
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_ProgressionLevel>();
        view.label = row.Fill("Text", 10f, 4f, 10f).Label("Results_Level", 16f, TextAlignment.BottomLeft, MenuColor.Warm);
        return view;
    }
}
