/*
 * Builds the page on which the player picks looks, note colours and wheel options. Build makes the
 * tiles first, because the handlers it adds afterwards take their openers by index. In each tile,
 * the opener and the display of what is worn share one list override, so both work on the same
 * list. Section gives a group of controls a separate place for the panels that open over it, and
 * InRow divides a row into equal columns.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>What the player wears. Each tile opens the list of everything of its kind; below them are the colours of the notes.</summary>
internal static class LooksPage
{
    /// <summary>
    /// ListHeight leaves room for the list of LookList, which grows to 348 at most.
    /// </summary>
    private const float SlotHeight = 44f, ColorHeight = 40f, ListHeight = 350f;

    /// <summary>From here on the kinds are for the menus, not for a play.</summary>
    private const int FirstOfMenus = 5;

    /// <summary>
    /// The order matters, as Build picks openers by their index here: 1 is the note skin, 3 and 4
    /// are the track edge and its material, and everything from FirstOfMenus on is turned over to
    /// disableIfNotMainPlayer. Whoever moves or inserts an entry must adjust those places too.
    /// </summary>
    private static readonly Slot[] Kinds =
    [
        new("WheelUnlocks", "UnlockType_WheelSkin"), new("NoteSkinUnlocks", "UnlockType_NoteSkin"),
        new("TrackSkinUnlocks", "UnlockType_TrackSkin"), new("TrackEdgeUnlocks", "UnlockType_TrackEdge"),
        new("TrackEdgeMaterialUnlocks", "UnlockType_TrackEdgeMaterial"), new("MenuPaletteUnlocks", "UnlockType_MenuPalette"),
        new("MenuAssistantUnlocks", "UnlockType_MenuAssistant"), new("MenuAssistantAttachmentUnlocks", "UnlockType_MenuAssistantAttachment"),
    ];

    /// <summary>
    /// Tap A and Tap B have the same kind on their tiles, so only the note beside it tells them
    /// apart. Match A is missing here because its note is shown on the main note skin tile.
    /// </summary>
    private static readonly Slot[] NoteSlots =
    [
        new("NoteSkinUnlocks.TapA", "Looks_TapA", "NoteType_tap", "Tap A"), new("NoteSkinUnlocks.NoteB", "Looks_NoteB", "NoteType_match", "Match B"),
        new("NoteSkinUnlocks.TapB", "Looks_TapB", "NoteType_tap", "Tap B"), new("NoteSkinUnlocks.Spin", "Looks_Spin", "NoteType_spin", "Spin"),
        new("NoteSkinUnlocks.Beat", "Looks_Beat", "NoteType_beat", "Beat"),
    ];

    /// <summary>From the side of the track: its edges are thin.</summary>
    private static readonly CameraOverrideValues NearEdge =
        new() { pos = new Vector3(0.26f, 0.56f, -0.3f), rot = new Vector3(25f, 0f, 0f), fov = 52f, hideHudAmount = 1f };

    private static readonly NoteColorType[] Colors =
    [
        NoteColorType.NoteA, NoteColorType.NoteB, NoteColorType.Beat, NoteColorType.SpinLeft, NoteColorType.SpinRight, NoteColorType.Scratch,
        NoteColorType.Ancillary,
    ];

    /// <param name="Title">Over the list that opens.</param>
    /// <param name="Kind">On the tile, where the title is too long for it.</param>
    /// <param name="Note">The object that stands beside it.</param>
    private sealed record Slot(string List, string Title, string? Kind = null, string? Note = null);

    public static void Build(RectTransform page)
    {
        // This section opens its lists downwards from its top edge, while the note slots and the
        // colours further down open theirs upwards from their bottom edge.
        var tiles = page.Section("Tiles", GetHeight(Kinds, 2, LookRow.Height), opensUp: false);
        var openers = AddTiles(tiles, Kinds, 2, LookRow.Height);
        var popouts = page.SceneObject.Add<SkinPopoutsHandler>();
        // Track edge and edge material, the two kinds that are hard to see from the usual camera.
        openers[3].cameraOverride = openers[4].cameraOverride = NearEdge;
        (popouts.popoutOpeners, popouts.disableIfNotMainPlayer) = (openers, [.. openers[FirstOfMenus..].Select(static opener => opener.SceneObject)]);

        var slots = page.Section("Note slots", GetHeight(NoteSlots, 3, SlotHeight), opensUp: true);
        AddTiles(slots, NoteSlots, 3, SlotHeight);
        // Section returned the inner "Controls", so its parent, the whole section, is given as the
        // extra slots; its layout element and its panels belong to it. The label is found by the
        // name "Kind", which LookRow.AddKind gives it, so the two must stay the same.
        var notes = page.SceneObject.Add<NoteSkinChangeHandler>();
        (notes.mainSkinsOpener, notes.ExtraSlots) = (openers[1], [slots.Parent!.SceneObject]);
        (notes.mainSkinsLabel, notes.mainSkinsNote) = (openers[1].Transform.FindChild("Kind")!.Get<TranslatedText>(), ShowNote("Match A"));
        page.Box("Separate notes", 0f, SettingParts.RowHeight).Button("Looks_NotesApart", 14f, TextAlignment.Center).Does(notes.ToggleSeperateNoteSkins);

        page.Heading("Settings_NoteColours");
        AddColors(page.Section("Colours", ColorHeight, opensUp: true));
        page.Choice("Settings_NoteColours", nameof(PlayerProfileStore.EnableColorOverrides), "Settings_Usual", "1", "2", "3", "4", "5");
        page.Heading("UnlockType_WheelSkin");
        AddWedges(page);
        page.ResetButton();
    }

    /// <summary>
    /// Whole-number division rounds the rows up, and the gap after the last row is taken off. Eight
    /// kinds in 2 columns give 9 / 2 = 4 rows and 4 * 60 - 6 = 234; five notes in 3 columns give 7
    /// / 3 = 2 rows and 2 * 50 - 6 = 94.
    /// </summary>
    private static float GetHeight(Array kinds, int columns, float height) => (kinds.Length + columns - 1) / columns * (height + LookRow.Gap) - LookRow.Gap;

    /// <summary>A row of the page whose controls open panels over it.</summary>
    /// <returns>What cannot be used while one is open.</returns>
    private static RectTransform Section(this RectTransform page, string name, float height, bool opensUp)
    {
        var section = page.Box(name, 0f, height);
        // It may come and go: that lays the page out anew.
        section.SceneObject.Add<LayoutElement>();
        // Controls and panels are kept side by side, not one inside the other. The handler blocks
        // the canvas group of the controls while a panel is open, and a panel inside it would be
        // blocked as well.
        var content = section.Fill("Controls");
        var panels = section.SceneObject.Add<ZuPopoutControlHandler>();
        // Made after the controls, so that the panels are drawn over them.
        panels.container = section.Fill("Panels", opensUp ? Area.Bottom(ListHeight) : Area.Top(ListHeight));
        panels.portraitXOffset = float.MaxValue;
        panels.disableInteractivityOnGroups = [content.SceneObject.Add<CanvasGroup>()];
        return content;
    }

    /// <summary>
    /// Returns the openers in the order of the kinds, which Build relies on for its indices.
    /// </summary>
    private static ZuDropdownPopoutOpener[] AddTiles(RectTransform place, Slot[] kinds, int columns, float height)
    {
        var openers = new ZuDropdownPopoutOpener[kinds.Length];
        for (var i = 0; i < kinds.Length; i++)
        {
            // Fills row by row: in 3 columns of height 44, the fifth tile (i = 4) comes to column
            // 1 of the second row, 50 from the top.
            var tile = place.InRow(kinds[i].List, i % columns, columns, i / columns * (height + LookRow.Gap), height);
            openers[i] = AddOpener(tile, kinds[i].List, kinds[i].Title);
            var worn = tile.Fill("Worn").SceneObject.Add<ZuSelectionListDisplay>();
            // The height alone decides on the size: 44 is less than LookRow.Height and takes the
            // small template, 54 takes the large one. AddKind below makes the same test, so that
            // its text lines up with the title in that template.
            worn.templates =
                [ContentStore.Load<SceneObject>(height < LookRow.Height ? LookRow.SlotGuid : LookRow.WornGuid)!.Get<ZuSelectionListItemDisplay>()!];
            (worn.displayType, worn.ListOverride) = (ZuSelectionListDisplay.DisplayType.FullRectSingle, openers[i].listOverride);
            // Added after the opener's button ground and the worn look, so it is drawn over both.
            var kind = LookRow.AddKind(tile, kinds[i].Kind ?? kinds[i].Title, isSmall: height < LookRow.Height);
            // Appended to the label, so the picture of the note follows the translated kind.
            if (kinds[i].Note is { } note) kind.TextToAppend = ShowNote(note);
        }
        return openers;
    }

    private static string ShowNote(string note) => $" <sprite=\"Objects\" name=\"{note}\">";

    private static ZuDropdownPopoutOpener AddOpener(RectTransform tile, string list, string title)
    {
        var opener = tile.SceneObject.Add<ZuDropdownPopoutOpener>();
        opener.listOverride = tile.SceneObject.Add<ZuSelectionListOverride>();
        opener.listOverride.listName = list;
        // The templates of LookList and LookRow must be in the store by now; ItemContent.Register
        // puts them there. The row is used at once through its display, so it cannot be missing.
        opener.popoutTemplate = ContentStore.Load<SceneObject>(LookList.Guid);
        opener.itemDisplayTemplate = ContentStore.Load<SceneObject>(LookRow.Guid)!.Get<ZuSelectionListItemDisplay>();
        opener.titleTranslation = title;
        tile.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(opener.OpenPopout);
        return opener;
    }

    private static void AddColors(RectTransform place)
    {
        for (var i = 0; i < Colors.Length; i++)
        {
            var button = place.InRow(Colors[i].ToString(), i, Colors.Length, 0f, ColorHeight).ButtonGround(hasText: false);
            var color = button.SceneObject.Add<ZuColorPopoutButtonHandler>();
            (color.noteType, color.currentColorDisplay) = (Colors[i], button.Fill("Colour", 9f, 7f, 9f, 7f).Shape(MenuColor.White, 4f, 8f));
            // Lets the pointer through to the button, which fills the whole place while the colour
            // leaves a border.
            color.currentColorDisplay.RaycastTarget = false;
            // Seven stand side by side, also where there is little room.
            color.currentColorDisplay.SceneObject.Add<AspectRatioMeshEffect>().aspectRatio = 1.3f;
            button.SceneObject.Add<OverrideTrackPreviewOnSelect>().noteType = Colors[i];
        }
    }

    private static void AddWedges(RectTransform page)
    {
        var wheel = page.SceneObject.Add<WheelSkinChangeHandler>();
        wheel.wedgeA = page.Option("Looks_WedgeA", "WedgeA");
        wheel.wedgeB = page.Option("Looks_WedgeB", "WedgeB");
        wheel.wheelAltMaterialType = page.Option("Looks_WheelMaterial", "Wheel material");
        // Both wedges reset the same stored value, while the wheel material below has one of its
        // own.
        foreach (var wedge in new[] { wheel.wedgeA, wheel.wedgeB })
            wedge.SceneObject.Add<ZuOptionValueResetter>().valueName = nameof(PlayerProfileStore.WedgeVisualAlt);
        wheel.wheelAltMaterialType.SceneObject.Add<ZuOptionValueResetter>().valueName = nameof(PlayerProfileStore.WheelMaterialAlt);
    }

    private static RectTransform InRow(this RectTransform place, string name, int column, int columns, float top, float height)
    {
        // Shares out the gaps so that all columns are equally wide. With 3 columns and a gap of 6,
        // the left and right margins are 0 and 4, then 2 and 2, then 4 and 0: each column gives up
        // 4, neighbours stand 6 apart, and the outer edges stay flush.
        var (left, right) = (LookRow.Gap * column / columns, LookRow.Gap * (1f - (column + 1f) / columns));
        return place.Fill(name, Area.Top(height, top, left, right).Across((float)column / columns, (column + 1f) / columns));
    }
}
