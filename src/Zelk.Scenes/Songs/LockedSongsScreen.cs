/*
 * Builds the menu in which keys open songs. Build makes the group, the menu and a switched-off
 * holder for templates, then adds the key counter, the scrolling tiers and the panel of the
 * selected song to one body. The counter and the tiers are handed to ZuTrackUnlockListMenu through
 * its fields, while the side panel is a list with a name of its own. Several parts also get a
 * second place through Upright, so a change to the layout has to be made in both.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>Where keys open songs: the tiers on the left, the song that is looked at beside them.</summary>
internal static class LockedSongsScreen
{
    private const float Margin = 26f, Top = 18f, Heading = 40f, Bottom = 62f;
    private const float SideWidth = 270f, Gap = 14f, OpeningSound = 0.84f;
    private const float UprightScale = 1.5f, UprightSideHeight = 190f;

    public static SceneObject Build()
    {
        var group = MenuParts.MenuGroup(GameStateManager.GameState.TrackUnlocksMenu);
        var menu = group.Menu<ZuTrackUnlockListMenu>("Locked songs", "LevelSelect");
        menu.SceneObject.Add<CanvasGroup>();
        menu.unlockEvents = [new() { time = OpeningSound, actions = ZuTrackUnlockListMenu.PlayOpenSound }];
        // Lies beside the menu in the group, not inside the body. It has to exist before the tiers
        // and the side panel, which build their patterns under it.
        var templates = new SceneObject("Templates", group.Transform, typeof(RectTransform)) { Layer = menu.SceneObject.Layer };
        templates.SetActive(false);
        var body = menu.Fill("Body").LargerUpright(UprightScale);

        var heading = body.Box("Heading", 300f, 36f, Margin + 6f, -Top, At.TopLeft);
        heading.Label("Songs_LockedHeading", 24f);
        heading.Shrink(24f);
        var light = heading.SceneObject.Add<GradientMeshEffect>();
        // Red and green hold a place in the palette, blue is the light.
        light.ColorBottomLeft = light.ColorBottomRight = new Color(1f, 1f, 0.6f);
        AddKeys(body, menu);
        AddTiers(body, menu, templates.Transform);
        AddSide(body, templates.Transform);
        body.BackButton(menu.ExitButtonPressed);
        return group.SceneObject;
    }

    private static void AddKeys(RectTransform body, ZuTrackUnlockListMenu menu)
    {
        var keys = body.Box("Keys", 150f, 32f, -Margin, -Top, At.TopRight);
        keys.Panel(MenuColor.Fresh, slant: 6f);
        keys.AddKey(22f, 16f, 0f, At.Left);
        var count = keys.Fill("Count", 48f, 0f, 14f);
        menu.keyCount = count.Label("Songs_Keys", 15f);
        menu.keyCount.ParameterType = TranslatedText.ParamType.Int;
        count.Shrink(15f);
        menu.keysContainer = keys;
    }

    private static void AddTiers(RectTransform body, ZuTrackUnlockListMenu menu, Transform templates)
    {
        // Leaves 26 + 270 + 14 = 310 free on the right for the side panel, and 18 + 40 = 58 above
        // for the heading.
        var view = body.Fill("Tiers", Margin, Bottom, Margin + SideWidth + Gap, Top + Heading);
        // Here the side panel lies below, so the tiers end 62 + 190 + 14 = 266 above the bottom
        // and take the full width between the margins.
        view.Upright(Area.Inside(Margin, Bottom + UprightSideHeight + Gap, Margin, Top + Heading));
        view.Navigation(0);
        // 166 is also the height of a tier in LockedSongCard. Keep the two equal.
        var (scroll, display) = view.ScrollingList(166f);
        (display.individualItemSized, display.templates) = (true, [LockedSongCard.BuildTier(templates)]);
        (menu.scrollRect, menu.tiersDisplay) = (scroll, display);
    }

    /// <summary>The song that is looked at, and heard.</summary>
    private static void AddSide(RectTransform body, Transform templates)
    {
        // Begins 24 lower than the tiers. That is the height of a tier's line of words, so the
        // panel lines up with the top of the first cards.
        var side = body.Fill("Selected", Area.Right(SideWidth, Margin, Bottom, Top + Heading + 24f));
        side.Upright(Area.Bottom(UprightSideHeight, Bottom, Margin, Margin));
        side.Panel(MenuColor.Accent, 1.8f, slant: 3f).Patterned(slant: 3f);
        var list = side.SceneObject.Add<ZuSelectionListOverride>();
        // The menu is not given this list as it is given the tiers. The name identifies it, so do
        // not change it here alone.
        list.listName = "TrackUnlockSelected";
        var display = side.Fill("Song").SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FullRectAlphaTransition;
        display.ListOverride = list;
        display.templates = [BuildSelected(templates)];
    }

    private static ZuSelectionListItemDisplay BuildSelected(Transform parent)
    {
        const float art = 150f;
        var root = parent.Fill("Selected song");
        var cover = root.Box("Cover", art, art, 0f, -24f, At.Top);
        cover.Upright(Area.Box(art, art, 20f, 0f, At.Left));
        var image = cover.Shape(MenuColor.White, 6f, 5f);
        image.RaycastTarget = false;
        cover.Edge(MenuColor.White, 6f, 5f, 1.8f);
        // The cover ends at 24 + 150 = 174 from the top and the texts begin at 186, which leaves
        // 12 between them.
        var texts = root.Fill("Texts", 16f, 0f, 16f, art + 36f);
        // Here the cover stands on the left, from 20 to 170, and the texts start beside it at 190.
        texts.Upright(Area.Inside(art + 40f, 10f, 16f, 24f));
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (image, true);
        basics.title = Line("Title", 0f, 30f).Words(23f, alignment: TextAlignment.Center);
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        about.artist = Line("Artist", 30f, 22f).Words(15f, MenuColor.Soft, TextAlignment.Center);
        // Words sets size, colour and alignment but is given no translation, so the format and the
        // kind of its parameters follow separately.
        about.length = Line("Length", 58f, 18f).Words(13f, MenuColor.Soft, TextAlignment.Center);
        (about.length.Translation, about.length.ParameterType) = ("HudTime", TranslatedText.ParamType.IntInt);
        about.bpm = Line("Tempo", 78f, 18f).Words(13f, MenuColor.Soft, TextAlignment.Center);
        about.bpm.Translation = "Songs_Tempo";
        return root.SceneObject.Add<ZuSelectionListItemDisplay_Any>();

        RectTransform Line(string name, float y, float height) => texts.Fill(name, Area.Top(height, y));
    }
}
