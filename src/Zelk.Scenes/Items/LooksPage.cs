namespace Zelk.Scenes;

/// <summary>What the player wears. Each tile opens the list of everything of its kind.</summary>
internal static class LooksPage
{
    private const int Columns = 2;

    private static readonly (string List, string Title)[] Kinds =
    [
        ("WheelUnlocks", "UnlockType_WheelSkin"), ("NoteSkinUnlocks", "UnlockType_NoteSkin"),
        ("TrackSkinUnlocks", "UnlockType_TrackSkin"), ("TrackEdgeUnlocks", "UnlockType_TrackEdge"),
        ("TrackEdgeMaterialUnlocks", "UnlockType_TrackEdgeMaterial"), ("MenuPaletteUnlocks", "UnlockType_MenuPalette"),
        ("MenuAssistantUnlocks", "UnlockType_MenuAssistant"), ("MenuAssistantAttachmentUnlocks", "UnlockType_MenuAssistantAttachment"),
    ];

    public static void Build(RectTransform page)
    {
        var view = (RectTransform)page.Parent!;
        var lists = view.SceneObject.Add<ZuPopoutControlHandler>();
        (lists.container, lists.portraitXOffset) = (view.Fill("Lists"), float.MaxValue);
        lists.disableInteractivityOnGroups = [page.SceneObject.Add<CanvasGroup>()];

        var tiles = page.Box("Tiles", 0f, (Kinds.Length + Columns - 1) / Columns * (LookRow.Height + LookRow.Gap));
        for (var i = 0; i < Kinds.Length; i++) AddTile(tiles, i);
    }

    private static void AddTile(RectTransform tiles, int index)
    {
        var (list, title) = Kinds[index];
        var (column, top) = (index % Columns, index / Columns * (LookRow.Height + LookRow.Gap));
        var tile = tiles.Fill(list);
        (tile.AnchorMin, tile.AnchorMax) = (new Vector2((float)column / Columns, 1f), new Vector2((column + 1f) / Columns, 1f));
        (tile.OffsetMin, tile.OffsetMax) = (new Vector2(column * LookRow.Gap / 2f, -top - LookRow.Height), new Vector2((column - 1) * LookRow.Gap / 2f, -top));

        var opener = tile.SceneObject.Add<ZuDropdownPopoutOpener>();
        opener.listOverride = tile.SceneObject.Add<ZuSelectionListOverride>();
        opener.listOverride.listName = list;
        opener.popoutTemplate = ContentStore.Load<SceneObject>(LookList.Guid);
        opener.itemDisplayTemplate = ContentStore.Load<SceneObject>(LookRow.Guid)!.Get<ZuSelectionListItemDisplay>();
        opener.titleTranslation = title;
        tile.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(opener.OpenPopout);

        var worn = tile.Fill("Worn").SceneObject.Add<ZuSelectionListDisplay>();
        worn.templates = [ContentStore.Load<SceneObject>(LookRow.WornGuid)!.Get<ZuSelectionListItemDisplay>()!];
        (worn.displayType, worn.ListOverride) = (ZuSelectionListDisplay.DisplayType.FullRectSingle, opener.listOverride);
    }
}
