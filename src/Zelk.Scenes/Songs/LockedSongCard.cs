/*
 * Builds the templates for the screen of locked songs: a tier with its line of words, and the card
 * that the tier's own list repeats from left to right. BuildCard wires a card to its
 * UnlockableTrackItemHandler, and AddCase lays two lids and a padlock over the cover. MakeOpening
 * animates these by the names of their objects, so the names in AddCase and the paths in the clips
 * have to agree.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>A song on the screen of locked songs, in a case until a key opens it. Songs stand side by side in their tier.</summary>
internal static class LockedSongCard
{
    /// <summary>
    /// Words is the height of the tier's line and also the space that a card leaves free at its
    /// top, so the line lies above the songs although both share the row.
    /// </summary>
    private const float Width = 250f, Height = 166f, Words = 24f, Gap = 10f, Cover = 84f, Padding = 14f;

    /// <summary>A tier: a line of words above its songs.</summary>
    public static ZuSelectionListItemDisplay BuildTier(Transform parent)
    {
        // The width is zero because the anchors span the parent from left to right, and a size
        // then counts as an addition to that span.
        var row = parent.Box("Tier", 0f, Height);
        (row.AnchorMin, row.AnchorMax) = (At.TopLeft, At.TopRight);
        var tier = row.SceneObject.Add<UnlockableTracksTierDisplayHandler>();
        var info = row.Fill("Info", Area.Top(Words, left: 12f));
        tier.tierText = info.Label("TrackUnlockTierFormat", 14f, color: MenuColor.Accent);
        tier.tierText.ParameterType = TranslatedText.ParamType.Int;
        info.Shrink(14f);
        tier.extraInfoGroup = info.SceneObject.Add<CanvasGroup>();

        var songs = row.Fill("Songs");
        // The songs lie in rows: their place keeps its own size.
        songs.SceneObject.Add<LayoutElement>();
        var display = songs.SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FillVisibleRight;
        display.allowChildItems = true;
        display.transpose = true;
        display.wrapVisible = true;
        display.canAttachSelfToMenu = true;
        display.defaultWidth = Width;
        display.defaultHeight = Height;
        // Built under the holder of the templates and not under the tier, so the card is a pattern
        // and no part of the row.
        display.templates = [BuildCard(parent)];
        tier.tracksDisplay = display;
        return row.SceneObject.Add<ZuSelectionListItemDisplay_Any>();
    }

    private static ZuSelectionListItemDisplay BuildCard(Transform parent)
    {
        var root = parent.Box("Case", Width, Height, anchor: At.TopLeft);
        root.Pivot = At.Top;
        var song = root.SceneObject.Add<UnlockableTrackItemHandler>();
        // The insets are the gaps to the neighbours: of 250 by 166 there remain 240 by 132.
        var body = root.Fill("Song", 0f, Gap, Gap, Words);
        body.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!.Does(song.OnPressed);
        // Gets a group of its own, so that the handler can fade what the card shows without fading
        // the ground of the button.
        var content = body.Fill("Content");
        song.itemCanvasGroup = content.SceneObject.Add<CanvasGroup>();

        var cover = content.Box("Cover", Cover, Cover, Padding, -Padding + 2f, At.TopLeft);
        var art = cover.Shape(MenuColor.White, 5f, 5f);
        art.RaycastTarget = false;
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (art, true);
        basics.title = Line("Title", 14f, 26f).Words(18f);
        root.SceneObject.Add<TrackMetadataHandler>().artist = Line("Artist", 40f, 18f).Words(12f, MenuColor.Soft);
        song.trackNumberLabel = Line("Number", 64f, 22f).Label("TrackNumberFormat", 14f, color: MenuColor.Fresh);
        song.trackNumberLabel.ParameterType = TranslatedText.ParamType.Int;
        // Starts at 14 + 84 + 14 = 112, the same left edge as the title, artist and number.
        song.lockedIcon = content.AddPadlock(20f, Padding * 2f + Cover, -64f, At.TopLeft, MenuColor.Warm).SceneObject;
        var way = content.Fill("Way", Area.Bottom(22f, 6f, Padding, Padding));
        song.buttonLabel = way.Label("UnlockTrack", 15f, TextAlignment.Center);
        way.Shrink(15f);
        AddCase(cover, song);
        return root.SceneObject.Add<ZuSelectionListItemDisplay_Any>();

        RectTransform Line(string name, float top, float height) => content.Fill(name, Area.Top(height, top, Padding * 2f + Cover, Padding));
    }

    private static void AddCase(RectTransform cover, UnlockableTrackItemHandler song)
    {
        // Negative insets let the case stand out 4 on each side, 92 over a cover of 84.
        var box = cover.Fill("Closed case", -4f, -4f, -4f, -4f);
        foreach (var (name, bottom, top) in new[] { ("Upper", 0.5f, 1f), ("Lower", 0f, 0.5f) })
        {
            var half = box.Fill(name, Area.Inside().Up(bottom, top));
            var lid = half.Shape(MenuColor.Deep, 4f, 3f);
            (lid.RaycastTarget, lid.Color) = (false, lid.Color.WithAlpha(0.72f));
            half.Edge(MenuColor.Warm, 4f, 3f, 1.5f);
            // The clip fades each lid through this group, and the padlock through the one added
            // below.
            half.SceneObject.Add<CanvasGroup>();
        }
        box.AddPadlock(40f).SceneObject.Add<CanvasGroup>();
        song.caseObject = box.SceneObject;
        // The animator sits on the box because the clips name their targets from there, as in
        // Padlock/Body.
        song.cdAnimator = box.SceneObject.Add<Animator>();
        song.cdAnimator.Controller = MakeOpening();
    }

    /// <summary>The lock jumps, and the lids slide away. While the case is held, it glows.</summary>
    private static AnimatorController MakeOpening()
    {
        // Progress comes from the UnlockTime parameter, not from the clock. The lock shrinks to
        // 0.8 at 0.3, jumps to 1.5 at 0.42 and is gone at 0.55. The lids wait until 0.45 and have
        // moved 34 apart from their places, fully faded, at 0.9.
        var controller = new AnimatorController("Case").Float("UnlockTime");
        controller.Layer("Base").State("Opening", new Clip("Opening")
            .Curve<Transform>("Padlock", static (padlock, x) => padlock.LocalScale = new Vector3(x),
                new Curve(new(0f, 1f), new(0.3f, 0.8f), new(0.42f, 1.5f), new(1f, 1.8f)))
            .Curve<CanvasGroup>("Padlock", Fade, new Curve(new(0f, 1f), new(0.42f, 1f), new(0.55f, 0f), new(1f, 0f)))
            .Curve<RectTransform>("Upper", Slide, new Curve(new(0f, 0f), new(0.45f, 0f), new(0.9f, 34f), new(1f, 34f)))
            .Curve<RectTransform>("Lower", Slide, new Curve(new(0f, 0f), new(0.45f, 0f), new(0.9f, -34f), new(1f, -34f)))
            .Curve<CanvasGroup>("Upper", Fade, new Curve(new(0f, 1f), new(0.5f, 1f), new(0.9f, 0f), new(1f, 0f)))
            .Curve<CanvasGroup>("Lower", Fade, new Curve(new(0f, 1f), new(0.5f, 1f), new(0.9f, 0f), new(1f, 0f)))).Follow("UnlockTime");
        // A layer of its own, which touches only the colour of the padlock's body, so it does not
        // compete with the curves of the opening. At 2.4 each channel lies above the usual full
        // value of 1.
        controller.Layer("Held", 0f).State("Held", new Clip("Held")
            .Curve<SlantedRectangle>("Padlock/Body", static (lit, x) => lit.Color = new Color(x, x, x), Curve.Constant(2.4f)));
        return controller;

        static void Fade(CanvasGroup group, float alpha) => group.Alpha = alpha;
        // Writes both axes. Zero is where the lid rests, so the curves have to start there.
        static void Slide(RectTransform lid, float y) => lid.AnchoredPosition = new Vector2(0f, y);
    }
}
