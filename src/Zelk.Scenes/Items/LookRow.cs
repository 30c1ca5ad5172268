/*
 * Builds the rows that show a wearable thing. Register adds three templates: one to choose from in
 * a list, and two that show what is worn, in a large and a small size. BuildReward instead builds
 * its row directly below a given parent. They all start with MakeRoot and get picture and title
 * from AddAbout; the rows for lists also get a button, a level text and a state through
 * AddLevelAndState.
 */
namespace Zelk.Scenes;

/// <summary>Something to wear: its picture and its name, in the list that it is chosen from and where it is worn.</summary>
internal static class LookRow
{
    public const float Height = 54f, Gap = 6f;

    private const float Picture = 46f, SmallPicture = 30f, TextGap = 20f, MarkSize = 13f;

    public static readonly string Guid = ContentGuid.Of("Look row"), WornGuid = ContentGuid.Of("Worn look"), SlotGuid = ContentGuid.Of("Worn note");

    public static void Register()
    {
        ContentStore.AddTemplate("menus", "Look row", Guid, Build);
        ContentStore.AddTemplate("menus", "Worn look", WornGuid, BuildWorn);
        ContentStore.AddTemplate("menus", "Worn note", SlotGuid, BuildSlot);
    }

    private static SceneObject Build()
    {
        var row = MakeRoot("Look");
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_EquipableUnlock>();
        (view.equipSound, view.failedEquipAttemptSound) = ("Equip", "Error");
        row.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(view.EquipItem);
        // Picture and title get an object of their own because the state handler fades that whole
        // object. The marks and the level hang on the row instead and keep their full strength.
        var about = row.Fill("About");
        AddAbout(about, 74f, 16f);
        view.enableIfEquipped = AddMark(row, "Worn", MenuColor.Fresh, 6f).SceneObject;

        AddLevelAndState(row, about);
        return row.SceneObject;
    }

    /// <summary>A reward of a level. It leads to where it is worn.</summary>
    public static ZuSelectionListItemDisplay BuildReward(Transform parent)
    {
        var row = MakeRoot("Reward", parent);
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
        var button = row.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!;
        var about = row.Fill("About");
        // The 15 moves the top of the title down, which leaves room for the kind above it.
        var reward = AddAbout(about, 74f, 16f, lower: 15f);
        reward.unlockType = AddKind(about);
        button.Does(reward.NavigateToItem);
        AddLevelAndState(row, about);
        return view;
    }

    private static SceneObject BuildWorn()
    {
        // Stretched to fill the tile that shows it, in place of the fixed height from MakeRoot. It
        // has no button, since the tile brings its own.
        var row = MakeRoot("Worn look").Stretch();
        row.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
        AddAbout(row, 14f, 16f, lower: 15f);
        return row.SceneObject;
    }

    /// <summary>Smaller, for each kind of notes.</summary>
    private static SceneObject BuildSlot()
    {
        var row = MakeRoot("Worn note").Stretch();
        row.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
        AddAbout(row, 8f, 12f, lower: 15f, picture: SmallPicture);
        return row.SceneObject;
    }

    /// <summary>Over the name of a thing: what kind of thing it is.</summary>
    public static TranslatedText AddKind(RectTransform row, string key = "", bool isSmall = false)
    {
        // The left edge must match that of the title in AddAbout: 46 + 20 = 66 beside the large
        // picture, 30 + 20 = 50 beside the small one. So isSmall has to go with a row built with
        // SmallPicture.
        var kind = isSmall ? row.Fill("Kind", SmallPicture + TextGap, 20f, 8f) : row.Fill("Kind", Picture + TextGap, 24f, 10f);
        var label = kind.Label(key, 11f, color: MenuColor.Soft);
        kind.Shrink(11f);
        return label;
    }

    private static void AddLevelAndState(RectTransform row, RectTransform about)
    {
        var state = AddState(row, about);
        var level = row.Box("Level", 84f, 20f, -14f, 0f, At.Right);
        state.requiredLevelText = level.Label("Results_Level", 13f, TextAlignment.CaplineRight, MenuColor.Soft);
        level.Shrink(13f);
        // The level is for locked things and the mark for newly won ones, so both can use the
        // right end of the row.
        state.enableIfLocked = [level.SceneObject];
        state.enableIfUnseenUnlock = [AddMark(row, "New", MenuColor.Warm, 3f).SceneObject];
    }

    /// <summary>What is still to be won is dark.</summary>
    public static UnlockableStateHandler AddState(RectTransform row, RectTransform about)
    {
        var state = row.SceneObject.Add<UnlockableStateHandler>();
        // The numbers are for the canvas group on about: 0.4 while locked, and full strength once
        // won, whether seen yet or not.
        state.paletteChanges =
        [
            new() { lockedIndex = 0.4f, unlockedIndex = 1f, unseenUnlockIndex = 1f, colorizers = [about.SceneObject.Add<CanvasGroup>()] },
        ];
        return state;
    }

    internal static RectTransform MakeRoot(string name, Transform? parent = null)
    {
        var root = new SceneObject(name, parent, typeof(RectTransform)) { Layer = Layers.UITop };
        var rect = root.RectTransform!;
        // With half its height as a negative offset, 27 of 54, the middle of the row lies on the
        // top edge of its parent.
        rect.Take(Area.Top(Height, -Height / 2f));
        return rect;
    }

    /// <summary>
    /// The handler goes on the object passed in, which is the whole row for worn things and the
    /// inner "About" for rows in lists. The title starts empty, as the handler holds it to fill in.
    /// </summary>
    private static UnlockableItemHandler AddAbout(RectTransform row, float right, float size, float lower = 0f, float picture = Picture)
    {
        var handler = row.SceneObject.Add<UnlockableItemHandler>();
        handler.image = row.Box("Picture", picture, picture, 10f, 0f, At.Left).Shape(MenuColor.White, 4f, 7f);
        // Lets the pointer through to the button behind the picture.
        handler.image.RaycastTarget = false;
        handler.image.JumpsWhenWon();
        var title = row.Fill("Title", picture + TextGap, 0f, right, lower);
        handler.title = title.Label("", size);
        title.Shrink(size);
        return handler;
    }

    private static RectTransform AddMark(RectTransform row, string name, float color, float corners)
    {
        var mark = row.Box(name, MarkSize, MarkSize, -18f, 0f, At.Right);
        mark.Polygon(corners, color).Color = new Color(1.3f, 1.3f, 1.3f);
        return mark;
    }
}
