/*
 * Builds the list entry for one kind of reward: a title above, and below it a nested list that
 * makes its tiles from the template of BuildTile. Each tile has a button that leads to its item,
 * and a picture that shows whether it is won.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>All rewards of one kind, side by side. Those that are still to be won are dark.</summary>
internal static class RewardShelf
{
    /// <summary>
    /// Words, 2 between, a tile and its gap: 20 + 2 + 46 + 6. Change one of these and this has to
    /// follow.
    /// </summary>
    public const float Height = 74f;

    private const float Tile = 46f, Words = 20f, Gap = 6f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var shelf = LookRow.MakeRoot("Shelf", parent);
        shelf.SizeDelta = new Vector2(0f, Height);
        var words = shelf.Fill("Kind", Area.Top(Words, 0f, 10f, 10f));
        shelf.SceneObject.Add<SelectionItemBasicHandler>().title = words.Words(13f, MenuColor.Soft);

        var rewards = shelf.Fill("Rewards", 0f, 0f, 0f, Words + 2f);
        // They keep the place that the shelf has for them.
        rewards.SceneObject.Add<LayoutElement>();
        var display = rewards.SceneObject.Add<ZuSelectionListDisplay>();
        display.ListOverride = rewards.SceneObject.Add<ZuSelectionListOverride>();
        display.ListOverride.listName = LevelRewards.KindsName;
        display.displayType = ZuSelectionListDisplay.DisplayType.FillVisibleRight;
        display.allowChildItems = display.transpose = display.wrapVisible = display.canAttachSelfToMenu = true;
        // The same step both ways, 52, which is also the width of the tile's box.
        display.defaultWidth = display.defaultHeight = Tile + Gap;
        display.templates = [BuildTile(parent)];
        return shelf.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
    }

    private static ZuSelectionListItemDisplay BuildTile(Transform parent)
    {
        var tile = parent.Box("Tile", Tile + Gap, Tile, anchor: At.TopLeft);
        tile.Pivot = At.Top;
        var ground = tile.Fill("Ground", 0f, 0f, Gap).ButtonGround(hasText: false);
        var reward = tile.SceneObject.Add<UnlockableItemHandler>();
        // The handler is added before this, since the button calls a method on that very instance.
        ground.SceneObject.Get<ZuNavigableButton>()!.Does(reward.NavigateToItem);
        reward.image = ground.Fill("Picture", 5f, 5f, 5f, 5f).Shape(MenuColor.White, 4f, 5f);
        reward.image.RaycastTarget = false;
        reward.image.JumpsWhenWon();
        LookRow.AddState(tile, reward.image.RectTransform);
        return tile.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
    }
}
