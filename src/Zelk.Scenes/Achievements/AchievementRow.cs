/*
 * Builds one row of the achievement list and connects its parts to the view that fills them. Build
 * returns that view, which the achievements screen uses as the template for its lists. A press on
 * the body claims the reward through the view.
 */
namespace Zelk.Scenes;

/// <summary>An achievement in the list: its picture, what it is called, how it is won and what that brings.</summary>
internal static class AchievementRow
{
    public const float Height = 58f;

    private const float Gap = 5f, Picture = 44f, Reward = 84f, TextLeft = Picture + 26f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var row = parent.Fill("Achievement", Area.Middle(Height));
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_Achievement>();
        // Half the gap above and half below leaves the body 53 of the row's 58, and neighbours
        // stand a full gap apart.
        var body = row.Fill("Body", 0f, Gap / 2f, 0f, Gap / 2f);
        body.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(view.Claim);
        var waiting = body.Edge(MenuColor.Fresh, 6f, glow: 2f);
        waiting.SceneObject.Name = "Waiting";
        view.enableIfUnclaimed = waiting.SceneObject;

        var picture = body.Box("Picture", Picture, Picture, 14f, 0f, At.Left).Shape(MenuColor.White, 4f, 0f);
        // Otherwise the picture would catch the pointer in place of the button beneath it.
        picture.RaycastTarget = false;
        view.icon = picture;
        var basics = row.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (picture, true);
        basics.title = Line("Title", 0.55f, 0.95f).Words(17f);
        var description = Line("Description", 0.04f, 0.6f);
        view.description = description.Label("", 12f, color: MenuColor.Soft);
        description.Wrap(12f);
        view.expRewardAmount = body.Box("Reward", Reward, 30f, -18f, 0f, At.Right)
            .Label("Achievements_Reward", 15f, TextAlignment.CaplineRight, MenuColor.Fresh);
        return view;

        // The text ends 104 from the right edge. The reward needs 102 there, 84 for itself and 18
        // of margin, so the two don't meet.
        RectTransform Line(string name, float from, float to) => body.Fill(name, Area.Inside(TextLeft, right: Reward + 20f).Up(from, to));
    }
}
