/*
 * Builds the template of the player's display as one tree under a DomeHud, which receives
 * references to its texts, bars and animators. Build first sets a plane before the track camera,
 * scaled so that lengths count in a view 480 high, then hangs wings, time, timing bar and
 * judgements on it. Parts that can stand in several places get a layout element with empty
 * rectangles as placements, and alternates for narrow, shared or headset views. The multiplier's
 * palette must be in the DomeHud before the left wing is built, because that wing reads it.
 */
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>
/// The display round the player. Two wings stand beside the track, where the eye finds them without leaving the notes:
/// multiplier and combo on the left, score and health on the right. Above them runs the time; judgements rise beside
/// the place where notes are hit.
/// </summary>
internal static class DomeDisplay
{
    public const string Guid = "d03ed15b1a9000000000000000000001";

    private const float ScreenHeight = 480f;

    // From the eyes of a player with a headset, in metres.
    private const float NotesDistance = 2f, WheelDistance = 0.65f;

    /// <summary>One degree: the smallest letters that are read there while notes come.</summary>
    private const float HeadsetSize = 11.5f;

    /// <summary>
    /// The store gets the method, not a finished tree. When Build runs, it must be able to load the
    /// tuning and the palettes from that same store.
    /// </summary>
    public static void Register() => ContentStore.AddTemplate("hud", "Dome", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Dome display") { Layer = Layers.Hud };
        var hud = root.Add<DomeHud>();
        // Without the tuning nothing can be placed: a null here would throw in MakeDome, where the
        // first angle is read.
        var tuning = ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!;
        var dome = MakeDome(root, tuning);
        hud.warpTransform = dome;
        hud.wheelWarpTransform = MakeWheelPlace(root, tuning);
        hud.multiplierPalette = ContentStore.Load<ColorPalette>("palettes", "Multiplier");
        hud.LayoutsUsingCylinder = [1];

        // What is animated moves in what is seen.
        var view = dome.Box("View", 0f, 0f);
        view.SceneObject.Add<DomeHudView>();
        var display = view.Fill("Display");
        // The animator sits on Display, so its clips move the parts below it together and leave
        // the poses of View and the dome alone.
        AddAnimator(hud, display, HudAnimations.Display);
        AddLeftWing(hud, display);
        AddRightWing(hud, display);
        AddTime(hud, display);
        // It lies on the wheel.
        var onWheel = display.Fill("On the wheel");
        // A place of its own inside the dome's, with 0.65 m instead of 2 m, so that the timing bar
        // gets the wheel's distance and not that of the notes.
        onWheel.SceneObject.Add<DomeHudPlace>().headsetDistance = WheelDistance;
        AddTimingBar(onWheel);
        AddJudgements(hud, display);
        return root;
    }

    /// <summary>The plane that the eye sees 480 high. Eye and wheel are where the tuning puts them.</summary>
    private static RectTransform MakeDome(SceneObject root, GameplayVariables tuning)
    {
        var dome = new SceneObject("Dome", root.Transform, typeof(RectTransform)) { Layer = Layers.Hud }.RectTransform!;
        var facing = Rotation.AngleAxis(tuning.wheelCamAngle, Vector3.UnitX);
        // One unit from the eye along its line of sight; at an angle of 0 that is straight ahead
        // on Z. The same rotation is given to the plane, which keeps it square to the view.
        dome.SetLocalPose(tuning.trackCamPos + Vector3.Transform(Vector3.UnitZ, facing), facing);
        // At distance 1 a view of angle f shows 2 tan(f / 2) units from bottom to top. For 60
        // degrees that is about 1.155, which divided by 480 gives a scale of about 0.0024. The sum
        // holds for distance 1 alone: whoever moves the plane must scale it by the new distance,
        // too.
        var seen = 2f * MathF.Tan(tuning.camFieldOfView * 0.5f * MathUtils.DegreesToRadians);
        dome.LocalScale = new Vector3(seen / ScreenHeight);
        dome.SceneObject.Add<DomeHudPlace>().headsetDistance = NotesDistance;
        return dome;
    }

    /// <summary>The middle of the wheel, whose top touches the track.</summary>
    private static Transform MakeWheelPlace(SceneObject root, GameplayVariables tuning)
    {
        var wheel = new SceneObject("Wheel place", root.Transform).Transform;
        var tilt = Rotation.AngleAxis(tuning.wheelCamAngle, Vector3.UnitX);
        // One unit down along the tilted vertical, the radius of the wheel. The offset along Z is
        // added after the tilt and is not turned by it. With an angle of 0 and an offset of 0.5
        // the middle is at (0, -1, 0.5) and the top at (0, 0, 0.5).
        wheel.SetLocalPose(Vector3.Transform(-Vector3.UnitY, tilt) + Vector3.UnitZ * tuning.cameraSplineOffset, tilt);
        return wheel;
    }

    private static void AddLeftWing(DomeHud hud, RectTransform display)
    {
        var wing = AddWing(display, "Left wing", -1f);
        var combo = wing.Box("Combo", 168f, 38f, 0f, 42f, At.Right);
        // Its name is part of the path by which the golden clips of HudAnimations.Combo find the
        // figures, and Number adds the child that completes that path. An object put between the
        // two would leave the clips without their target.
        var figures = combo.Fill(HudAnimations.ComboFigures);
        // It grows away from the track.
        figures.Pivot = new Vector2(1f, 0.3f);
        hud.streak = figures.Number(rightAligned: true);
        (hud.streak.palette, hud.streak.paletteIndex) = (ContentStore.Load<ColorPalette>("palettes", "Menu"), MenuColor.White);
        AddAnimator(hud, combo, HudAnimations.Combo);
        AddCaption(wing.Box("Combo caption", 100f, 12f, -4f, 19f, At.Right), "HudCombo", 10f, TextAlignment.CaplineRight);
        var steps = wing.Box("Steps", 78f, 6f, -4f, 0f, At.Right);
        hud.multiplierBar = steps.Bar(0f);
        // Bar has just added this SpriteMesh, so the line must follow it. The colour index 0 given
        // to Bar now counts in the multiplier's palette, not in the menus'.
        steps.SceneObject.Get<SpriteMesh>()!.Palette = hud.multiplierPalette;
        var multiplier = wing.Box("Multiplier", 112f, 24f, -88f, 0f, At.Right);
        hud.multiplier = multiplier.Number(rightAligned: true);
        hud.multiplier.palette = hud.multiplierPalette;
        multiplier.Box("Times", 20f, 20f, -15f, -1f, At.Right).Words("x", 15f, TextAlignment.CaplineRight, MenuColor.Soft);
        AddFullComboMark(hud, wing);
    }

    private static void AddRightWing(DomeHud hud, RectTransform display)
    {
        var wing = AddWing(display, "Right wing", 1f);
        hud.number = wing.Box("Score", 168f, 38f, 0f, 42f, At.Left).Number();
        AddCaption(wing.Box("Score caption", 100f, 12f, 4f, 19f, At.Left), "HudScore", 10f, TextAlignment.CaplineLeft);
        // The bar's SpriteMesh and the animator share this object, as the health clips need: they
        // name no child path.
        var health = wing.Box("Health", 104f, 6f, 4f, 0f, At.Left);
        hud.healthBar = health.Bar(MenuColor.White, 0.06f);
        AddAnimator(hud, health, HudAnimations.Health);
        AddCaption(wing.Box("Health caption", 100f, 12f, 3f, -12f, At.Left), "HudHealth", 8f, TextAlignment.CaplineLeft);
    }

    /// <summary>Small words would be too small where four share the window, and in a headset, whose picture is coarser.</summary>
    private static void AddCaption(RectTransform place, string key, float size, TextAlignment alignment)
    {
        const float SharedSize = 14f;
        place.Caption(key, size, alignment, MenuColor.White);
        var (x, y) = (place.AnchoredPosition.X, place.AnchoredPosition.Y);
        var layout = place.SceneObject.Add<DomeHudLayoutElement>();
        layout.placements = [Place(place, "usual", x, y)];
        // The scale turns the caption's own size into the wanted one. Size 10 is multiplied by 1.4
        // in a shared window and by 1.15 in a headset, size 8 by 1.75 and about 1.44. The larger
        // words are lowered by 3 and 1 units.
        layout.alternatePlacements =
            [.. WhenShared(Place(place, "shared", x, y - 3f, SharedSize / size)), .. WhenInHeadset(Place(place, "in a headset", x, y - 1f, HeadsetSize / size))];
    }

    private static void AddAnimator(DomeHud hud, RectTransform rect, AnimatorController controller)
    {
        var animator = rect.SceneObject.Add<Animator>();
        animator.Controller = controller;
        // Copies the list and appends, so its order is that of the calls: display, combo, full
        // combo, health. The list must not be null beforehand, as spreading null throws.
        hud.animators = [.. hud.animators, animator];
    }

    /// <summary>
    /// Near the track or at the edge of the window, as the player wishes. In narrow windows they stand closer, but smaller
    /// and above the end of the track.
    /// </summary>
    private static RectTransform AddWing(RectTransform display, string name, float side)
    {
        const float Height = 26f, NarrowHeight = 62f, NarrowScale = 0.76f, Width = 138f;
        // The anchor lies on the side that faces the track: x is 1 for the left wing, whose side
        // is -1, and 0 for the right one.
        var wing = display.Box(name, 200f, 120f, anchor: new Vector2(0.5f - side * 0.5f, 0.5f));
        var layout = wing.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(DomeHud.HudDistance);
        layout.interpolateOverPercentage = true;
        var edge = 0.5f + side * 0.5f;
        // Near is anchored at 0.31 of the width for the left wing and 0.69 for the right. Far is
        // anchored at the window's edge, 0 or 1, and comes 138 units back in. Both lists name Near
        // first, so that HudDistance has one meaning in either.
        layout.placements =
        [
            Place(wing, "Near", 0f, Height, at: new Vector2(0.5f + side * 0.19f, 0.5f)),
            Place(wing, "Far", side * -Width, Height, at: new Vector2(edge, 0.5f)),
        ];
        // The distance from the edge shrinks with the wing: 0.76 times 138 is about 105 units.
        // Near is counted from the middle here, 62 units to each side.
        layout.alternatePlacements = WhenNarrow(
            Place(wing, "narrow Near", side * 62f, NarrowHeight, NarrowScale, At.Middle),
            Place(wing, "narrow Far", side * -NarrowScale * Width, NarrowHeight, NarrowScale, new Vector2(edge, 0.5f)));
        return wing;
    }

    /// <summary>An empty rectangle like this one, for it to stand in.</summary>
    /// <param name="at">The point of its parent from which it stands that far away; without one, the same as this one's.</param>
    private static RectTransform Place(
        RectTransform like, string name, float x, float y, float scale = 1f, Vector2? at = null, float? width = null)
    {
        // A sibling of the original, so that both count from the same parent; the original must
        // therefore have one. Size, anchor and pivot are read at this moment, so they have to be
        // set on the original before the call.
        var place = like.Parent!.Box($"{like.Name} {name}", width ?? like.SizeDelta.X, like.SizeDelta.Y, x, y, at ?? like.AnchorMin);
        place.Pivot = like.Pivot;
        place.LocalScale = new Vector3(scale);
        return place;
    }

    /// <summary>
    /// The upper end of a range is exclusive, as the adjoining ranges in AddJudgements show, so (1,
    /// 2) matches the value 1 alone. The placements keep the number and order of the usual ones,
    /// with null at the same index, because one player setting chooses from both lists.
    /// </summary>
    private static DomeHudLayoutElement.AlternatePlacements[] WhenNarrow(params Transform?[] placements) =>
        [new() { valueName = nameof(DomeHud.HudLayout), valueRange = (1, 2), placements = placements }];

    /// <summary>Where others have their tracks above and below, all stands close round the track.</summary>
    private static DomeHudLayoutElement.AlternatePlacements[] WhenShared(params Transform?[] placements) =>
        [new() { valueName = nameof(DomeHud.IsShared), valueRange = (1, 2), placements = placements }];

    private static DomeHudLayoutElement.AlternatePlacements[] WhenInHeadset(params Transform?[] placements) =>
        [new() { valueName = nameof(DomeHud.IsInHeadset), valueRange = (1, 2), placements = placements }];

    private static void AddFullComboMark(DomeHud hud, RectTransform wing)
    {
        var mark = wing.Box("Full combo", 60f, 18f, -4f, 70f, At.Right);
        hud.fcTexts = [mark.Words("", 15f, TextAlignment.CaplineRight)];
        AddAnimator(hud, mark, HudAnimations.FullCombo);
        var layout = mark.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.FullComboIndicatorStyle);
        // Style 0 has no placement and so no mark; 1 puts it by the combo, 2 makes it half as
        // large again and lifts it by 4 units.
        layout.placements = [null, Place(mark, "By the combo", -4f, 70f), Place(mark, "Large", -4f, 74f, 1.5f)];
    }

    private static void AddTime(DomeHud hud, RectTransform display)
    {
        var time = display.Box("Time", 200f, 2f);
        time.Fill("Whole").Flat(MenuColor.Soft, 0.4f);
        var passed = time.Fill("Passed");
        // Order 1 draws it over Whole, which has order 0 and stays plain to see where time is
        // left.
        passed.Flat(MenuColor.White, 0.9f, order: 1);
        var bar = time.SceneObject.Add<DomeHudTrackTimeBar>();
        bar.fillRect = passed;
        bar.trackTimePassedText = Clock("Now", -1f, TextAlignment.CaplineRight);
        bar.trackLengthText = Clock("Length", 1f, TextAlignment.CaplineLeft);
        var layout = time.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.TrackTimeBarPlacement);
        // By index: 0 is the top, 1 the bottom, 2 nowhere. The list for headsets repeats this
        // order at 11.5 / 10 = 1.15 times the size.
        layout.placements = [Place(time, "Top", 0f, -19f, at: At.Top), Place(time, "Bottom", 0f, -174f), null];
        const float size = 10f, inHeadset = HeadsetSize / size;
        layout.alternatePlacements = WhenInHeadset(
            Place(time, "in a headset Top", 0f, -19f, inHeadset, At.Top), Place(time, "in a headset Bottom", 0f, -174f, inHeadset), null);
        layout.allowWheelConigOffset = layout.disableInMultiplayer = layout.disableInPractice = true;

        var title = display.Box("Title", 260f, 14f, 0f, -34f, At.Top);
        // Set before the calls of Place below, which copy the pivot.
        title.Pivot = At.Middle;
        hud.trackTitleText = title.Words("", 12f, TextAlignment.Capline, MenuColor.Soft, "Hud_Light").Shrink(12f);
        // A song's name may hold angle brackets, which would otherwise be read as formatting.
        hud.trackTitleText.RichText = false;
        // In place of the song's name, who plays here.
        var titleLayout = title.SceneObject.Add<DomeHudLayoutElement>();
        titleLayout.placements = [Place(title, "Top", 0f, -34f)];
        // Here the name has 96 units instead of 260. Shrink lets its letters go down from 12 to
        // 4.8 to fit.
        titleLayout.alternatePlacements = WhenShared(Place(title, "between the wings", 0f, 101f, at: At.Middle, width: 96f));

        TranslatedText Clock(string name, float side, TextAlignment alignment)
        {
            // Each clock stands 6 units off its end of the bar and grows outward. For Now, side -1
            // gives anchor 0, pivot 1 and x -6, so the text ends left of the bar; for Length, side
            // 1 gives 1, 0 and 6.
            var text = time.Box(name, 30f, 12f, side * 6f, 0f, new Vector2(0.5f + side * 0.5f, 0.5f));
            text.Pivot = new Vector2(0.5f - side * 0.5f, 0.5f);
            var clock = text.Caption("HudTime", size, alignment);
            clock.ParameterType = TranslatedText.ParamType.IntInt;
            return clock;
        }
    }

    private static void AddTimingBar(RectTransform display)
    {
        var place = display.Box("Timing", 150f, 8f);
        var layout = place.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.AccuracyBarPlacement);
        layout.allowWheelConigOffset = true;
        layout.placements = [Place(place, "Bottom", 0f, -190f), Place(place, "Top", 0f, -47f, at: At.Top), null];
        // Above the combo may stand that it is a full one.
        layout.alternatePlacements = WhenShared(Place(place, "shared Bottom", 0f, -150f), Place(place, "shared Top", 0f, 118f, width: 102f), null);

        var accuracy = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
        var band = place.Fill("Band");
        // Index 0 is meant for the accuracy palette, which replaces the menus' one in the same
        // step.
        band.Flat(0f, 0.42f).Palette = accuracy;
        var marks = place.Fill("Hits");
        marks.SceneObject.Add<MeshFilter>();
        var renderer = marks.SceneObject.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", "hud/Shape");
        // Draws the hits over the band, whose renderer has order 0.
        renderer.SortingOrder = 1;
        var bar = marks.SceneObject.Add<HudTimingAccuracyBar>();
        bar.coloredBackingRect = band.SceneObject.Get<SpriteMesh>();
        bar.displayedNoteWidth = 1.6f;
        bar.centerYScale = 0.34f;
        bar.colorTint = Color.White.WithAlpha(0.95f);
        bar.ColorIndex = MenuColor.White;
    }

    /// <summary>By the player's choice: nowhere, beside the track, or in the middle.</summary>
    private static void AddJudgements(DomeHud hud, RectTransform display)
    {
        const float Inner = 0.21f, NarrowInner = 0.265f, Scale = 0.7f, NarrowWidth = 84f;
        var log = display.Box("Judgements", 110f, 24f);
        var layout = log.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.JudgementPlacement);
        // The indices must agree with the ranges given to AddWord: 1 is right, 2 left, 3 to 5 in
        // the middle. A new placement needs a word whose range covers it and an entry at the same
        // index in the narrow list.
        layout.placements =
        [
            null, Beside("Right", 1f, Inner, -68f, 110f), Beside("Left", -1f, Inner, -68f, 110f),
            Place(log, "Top", 0f, 61f, Scale), Place(log, "Bottom", 0f, -157f, Scale), Place(log, "High", 0f, 40f, Scale),
        ];
        layout.alternatePlacements = WhenNarrow(
            null,
            Beside("narrow Right", 1f, NarrowInner, -58f, NarrowWidth), Beside("narrow Left", -1f, NarrowInner, -58f, NarrowWidth),
            Place(log, "narrow Top", 0f, 61f, Scale, width: NarrowWidth),
            Place(log, "narrow Bottom", 0f, -157f, Scale), Place(log, "narrow High", 0f, 40f, Scale, width: NarrowWidth));

        // Many lines share the room of three.
        var lines = log.Fill("Lines");
        var count = lines.SceneObject.Add<DomeHudLayoutElement>();
        count.playerValue = nameof(HUDPlayerSettings.JudgementLogCount);
        // One entry for each count from 0 to 5. Up to three lines keep their full size; four take
        // 3 / 4 = 0.75 and five 3 / 5 = 0.6, so that together they stay as high as three.
        count.placements = [Lines(1f), Lines(1f), Lines(1f), Lines(1f), Lines(0.75f), Lines(0.6f)];
        // The three words fill the same rectangle and differ in alignment and range. Beside the
        // track a word starts from its inner edge: to the right of the track it is aligned left,
        // to the left of it right.
        AddWord("Right", TextAlignment.CaplineLeft, (1, 2));
        AddWord("Left", TextAlignment.CaplineRight, (2, 3));
        AddWord("Middle", TextAlignment.Capline, (3, 6));
        // Opaque up to 0.45, then fading to nothing at 0.9.
        hud.accuracyAlphaCurve = new Curve(new CurveKey(0f, 1f), new CurveKey(0.45f, 1f), new CurveKey(0.9f, 0f));

        // Between the wings and the wheel.
        RectTransform Beside(string name, float side, float inner, float height, float width)
        {
            const float Size = 0.84f;
            // The shift is half the scaled width, so with a pivot in the middle the inner edge
            // lies on the anchor whatever the width. Usually that is 110 * 0.5 * 0.84 = 46.2 units
            // from 0.71 of the view on the right; in narrow windows 84 gives 35.28 units from
            // 0.765.
            return Place(log, name, side * width * 0.5f * Size, height, Size, new Vector2(0.5f + side * inner, 0.5f), width);
        }

        RectTransform Lines(float scale)
        {
            var place = log.Fill($"Lines {scale}");
            place.LocalScale = new Vector3(scale);
            return place;
        }

        void AddWord(string name, TextAlignment alignment, IntRange places)
        {
            var word = lines.Fill(name);
            word.Words("", 19f, alignment).Shrink(19f);
            // Words has added this effect, so it must be called first.
            word.SceneObject.Get<HdrMeshEffect>()!.Palette = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
            word.SceneObject.Add<TranslatedText>();
            word.SceneObject.Add<AccuracyLogType>().validForOptionRange = places;
        }
    }
}
