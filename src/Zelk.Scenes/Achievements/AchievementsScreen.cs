/*
 * Builds the achievements menu in code and hands its parts to an AchievementTabHandler, which gets
 * the claim button, the total and three lists. Build makes the hidden row template first, since
 * AddLists gives that one row to each list. AddSide and AddLists share the layout constants and
 * the navigation group numbers, so a change in one must be matched in the other.
 */
using ZuMenuPlay.Achievements;

namespace Zelk.Scenes;

/// <summary>The player's level and what waits to be claimed on the left, all achievements in a list beside it.</summary>
internal static class AchievementsScreen
{
    private const float Margin = 26f, Top = 18f, Bottom = 62f;
    private const float SideWidth = 264f, SideHeight = 180f, Gap = 18f, Heading = 46f;
    private const float UprightScale = 1.5f, UprightSideHeight = 176f;

    public static SceneObject Build()
    {
        var group = MenuParts.MenuGroup(GameStateManager.GameState.Achievements);
        var menu = group.Menu<ZelkMenu>("Achievements");
        menu.SceneObject.Add<CanvasGroup>();
        var templates = new SceneObject("Templates", group.Transform, typeof(RectTransform)) { Layer = menu.SceneObject.Layer };
        // Keeps the template row out of sight; it lives here only for the lists to use.
        templates.SetActive(false);
        var body = menu.Fill("Body").LargerUpright(UprightScale);
        var page = body.SceneObject.Add<AchievementTabHandler>();

        body.Box("Heading", 300f, 36f, Margin + 6f, -Top, At.TopLeft).Label("Achievements_Title", 24f);
        AddSide(body, page);
        AddLists(body, page, AchievementRow.Build(templates.Transform));
        body.BackButton(menu.ExitButtonPressed);
        return group.SceneObject;
    }

    private static void AddSide(RectTransform body, AchievementTabHandler page)
    {
        var side = body.Box("Side", SideWidth, SideHeight, Margin, -Top - Heading, At.TopLeft);
        // On an upright screen the panel spans the width between the margins, from 64 down to 240,
        // and the lists begin at 240.
        side.Upright(Area.Top(UprightSideHeight, Top + Heading, Margin, Margin));
        side.Panel(MenuColor.Accent, 1.8f, slant: 3f).Patterned(slant: 3f);
        LevelPanel.Add(side);
        var claim = side.Fill("Claim", Area.Bottom(46f, 16f, 16f, 16f));
        // Claims everything at once, while a press on a row claims that row's reward.
        claim.Button("Achievements_Claim", 19f, TextAlignment.Center).Does(page.ClaimAllExp);
        claim.Primary();
        ((RectTransform)claim.FindChild("Text")!).Shrink(19f);
        // Down leads to the first achievement, not to one that lies as far to the side as below.
        claim.Navigation(0).preferredGroupInDirections = [new() { direction = MoveDirection.Down, groupId = 1 }];
        page.totalRewardAmount = claim.FindChild("Text")!.SceneObject.Get<TranslatedText>();
        // The label carries the total as a whole number.
        page.totalRewardAmount!.ParameterType = TranslatedText.ParamType.Int;
    }

    private static void AddLists(RectTransform body, AchievementTabHandler page, ZuSelectionListItemDisplay row)
    {
        // The left edge is 26 + 264 + 18 = 308, just past the side panel and its gap.
        var place = body.Fill("Lists", Margin + SideWidth + Gap, 14f, Margin, 4f);
        place.Upright(Area.Inside(Margin, Bottom, Margin, Top + Heading + UprightSideHeight));
        // Must stay the same number as the groupId that the claim button leads down to.
        place.Navigation(1);
        var content = place.ScrollingColumn(8f).content!;
        content.SceneObject.Get<VerticalLayoutGroup>()!.ControlHeight = true;
        // The sections stand in the order in which they are added, so what can be claimed comes
        // first.
        page.unclaimed.display = AddList("Unlocked", "Achievements_ToClaim");
        page.locked.display = AddList("Locked", "Achievements_Locked");
        page.claimed.display = AddList("Claimed", "Achievements_Claimed");

        ZuSelectionListDisplay AddList(string name, string heading)
        {
            var section = content.Box(name, 0f, 0f);
            section.Column(4f).ControlHeight = true;
            var title = section.Box("Heading", 0f, 0f);
            title.SceneObject.Add<LayoutElement>().PreferredHeight = 26f;
            title.Fill("Text", 10f).Label(heading, 15f, TextAlignment.BottomLeft, MenuColor.Accent);
            var rows = section.Box("Rows", 0f, 0f);
            rows.SceneObject.Add<LayoutElement>();
            var list = rows.SceneObject.Add<ZuSelectionListOverride>();
            list.listName = $"Achievements.{name}";
            var display = rows.SceneObject.Add<ZuSelectionListDisplay>();
            display.displayType = ZuSelectionListDisplay.DisplayType.FillVisibleDown;
            // Taken from the row itself, so that the space reckoned for a row keeps to the height
            // it is built with.
            display.defaultHeight = AchievementRow.Height;
            // The three lists share one scrolling area, so each measures what is visible against
            // that and not against its own rows.
            display.ViewportTransform = place;
            // Keys reach only what is there.
            display.extendRange = new IntRange(-100, 100);
            display.ListOverride = list;
            // The same row serves all three lists, so a change to the template shows in each of
            // them.
            display.templates = [row];
            return display;
        }
    }
}
