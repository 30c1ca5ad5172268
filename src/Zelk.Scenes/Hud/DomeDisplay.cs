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

    /// <summary>On upright screens, and where several play: their views are small, so everything is larger.</summary>
    private const float NarrowScale = 1.2f;

    public static void Register() => ContentStore.AddTemplate("hud", "Dome", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Dome display") { Layer = Layers.Hud };
        var hud = root.Add<DomeHud>();
        var tuning = ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!;
        var dome = MakeDome(root, tuning);
        hud.warpTransform = dome;
        hud.wheelWarpTransform = MakeWheelPlace(root, tuning);
        hud.multiplierPalette = ContentStore.Load<ColorPalette>("palettes", "Multiplier");
        hud.LayoutsUsingCylinder = [1];

        var display = dome.Box("Display", 0f, 0f);
        AddAnimator(hud, display, HudAnimations.Display);
        AddLeftWing(hud, display);
        AddRightWing(hud, display);
        AddTime(hud, display);
        AddTimingBar(display);
        AddJudgements(hud, display);
        return root;
    }

    /// <summary>The plane that the eye sees 480 high. Eye and wheel are where the tuning puts them.</summary>
    private static RectTransform MakeDome(SceneObject root, GameplayVariables tuning)
    {
        var dome = new SceneObject("Dome", root.Transform, typeof(RectTransform)) { Layer = Layers.Hud }.RectTransform!;
        var facing = Rotation.AngleAxis(tuning.wheelCamAngle, Vector3.UnitX);
        dome.SetLocalPose(tuning.trackCamPos + Vector3.Transform(Vector3.UnitZ, facing), facing);
        var seen = 2f * MathF.Tan(tuning.camFieldOfView * 0.5f * Numbers.DegreesToRadians);
        dome.LocalScale = new Vector3(seen / ScreenHeight);
        return dome;
    }

    /// <summary>The middle of the wheel, whose top touches the track.</summary>
    private static Transform MakeWheelPlace(SceneObject root, GameplayVariables tuning)
    {
        var wheel = new SceneObject("Wheel place", root.Transform).Transform;
        var tilt = Rotation.AngleAxis(tuning.wheelCamAngle, Vector3.UnitX);
        wheel.SetLocalPose(Vector3.Transform(-Vector3.UnitY, tilt) + Vector3.UnitZ * tuning.cameraSplineOffset, tilt);
        return wheel;
    }

    private static void AddLeftWing(DomeHud hud, RectTransform display)
    {
        var wing = AddWing(display, "Left wing", -1f);
        var combo = wing.Box("Combo", 168f, 38f, 0f, 42f, Right);
        hud.streak = combo.Number(rightAligned: true);
        AddAnimator(hud, combo, HudAnimations.Combo);
        wing.Box("Combo caption", 100f, 12f, -4f, 19f, Right).Caption("HudCombo", 10f, TextAlignment.CaplineRight);
        var steps = wing.Box("Steps", 78f, 6f, -4f, 0f, Right);
        hud.multiplierBar = steps.Bar(0f);
        steps.SceneObject.Get<SpriteMesh>()!.Palette = hud.multiplierPalette;
        var multiplier = wing.Box("Multiplier", 112f, 24f, -88f, 0f, Right);
        hud.multiplier = multiplier.Number(rightAligned: true);
        hud.multiplier.palette = hud.multiplierPalette;
        multiplier.Box("Times", 20f, 20f, -15f, -1f, Right).Words("x", 15f, TextAlignment.CaplineRight, MenuColor.Soft);
        AddFullComboMark(hud, wing);
    }

    private static void AddRightWing(DomeHud hud, RectTransform display)
    {
        var wing = AddWing(display, "Right wing", 1f);
        hud.number = wing.Box("Score", 168f, 38f, 0f, 42f, Left).Number();
        wing.Box("Score caption", 100f, 12f, 4f, 19f, Left).Caption("HudScore", 10f, TextAlignment.CaplineLeft);
        var health = wing.Box("Health", 104f, 6f, 4f, 0f, Left);
        hud.healthBar = health.Bar(MenuColor.White, 0.06f);
        AddAnimator(hud, health, HudAnimations.Health);
        wing.Box("Health caption", 100f, 12f, 3f, -12f, Left).Caption("HudHealth", 8f, TextAlignment.CaplineLeft);
    }

    private static void AddAnimator(DomeHud hud, RectTransform rect, AnimatorController controller)
    {
        var animator = rect.SceneObject.Add<Animator>();
        animator.Controller = controller;
        hud.animators = [.. hud.animators, animator];
    }

    /// <summary>Far out or near, as the player wishes; narrow screens have it above the end of the track.</summary>
    private static RectTransform AddWing(RectTransform display, string name, float side)
    {
        var wing = display.Box(name, 200f, 120f, anchor: new Vector2(0.5f - side * 0.5f, 0.5f));
        (wing.AnchorMin, wing.AnchorMax) = (new Vector2(0.5f), new Vector2(0.5f));
        var layout = wing.SceneObject.Add<DomeHudLayoutElement>();
        (layout.playerValue, layout.interpolateOverPercentage) = (nameof(DomeHud.HudDistance), true);
        layout.placements = [Place(wing, "Near", side * 122f, 32f), Place(wing, "Far", side * 215f, 60f)];
        layout.alternatePlacements = WhenNarrow(Place(wing, "Narrow", side * 44f, 76f, NarrowScale));
        return wing;
    }

    /// <summary>An empty rectangle like this one, for it to stand in.</summary>
    private static RectTransform Place(RectTransform like, string name, float x, float y, float scale = 1f)
    {
        var place = new SceneObject($"{like.Name} {name}", like.Parent, typeof(RectTransform)).RectTransform!;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (like.AnchorMin, like.AnchorMax, like.Pivot);
        (place.SizeDelta, place.AnchoredPosition) = (like.SizeDelta, new Vector2(x, y));
        place.LocalScale = new Vector3(scale);
        return place;
    }

    private static DomeHudLayoutElement.AlternatePlacements[] WhenNarrow(params Transform?[] placements) =>
        [new() { valueName = nameof(DomeHud.HudLayout), valueRange = (1, 2), placements = placements }];

    private static void AddFullComboMark(DomeHud hud, RectTransform wing)
    {
        var mark = wing.Box("Full combo", 60f, 18f, -4f, 70f, Right);
        hud.fcTexts = [mark.Words("", 15f, TextAlignment.CaplineRight, MenuColor.Warm)];
        AddAnimator(hud, mark, HudAnimations.FullCombo);
        var layout = mark.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.FullComboIndicatorStyle);
        layout.placements = [null, Place(mark, "By the combo", -4f, 70f), Place(mark, "Large", -4f, 78f, 1.7f)];
    }

    private static void AddTime(DomeHud hud, RectTransform display)
    {
        var time = display.Box("Time", 260f, 2f, 0f, 188f);
        time.Fill("Whole").Flat(MenuColor.Soft, 0.22f);
        var passed = time.Fill("Passed");
        passed.Flat(MenuColor.White, 0.9f, order: 1);
        var bar = time.SceneObject.Add<DomeHudTrackTimeBar>();
        bar.fillRect = passed;
        bar.trackTimePassedText = Clock("Now", -1f, TextAlignment.CaplineRight);
        bar.trackLengthText = Clock("Length", 1f, TextAlignment.CaplineLeft);
        var title = display.Box("Title", 500f, 16f, 0f, 174f);
        hud.trackTitleText = title.Words("", 12f, TextAlignment.Capline, MenuColor.Soft, "Hud_Light");
        hud.trackTitleText.RichText = false;
        var layout = time.SceneObject.Add<DomeHudLayoutElement>();
        (layout.playerValue, layout.placements) = (nameof(HUDPlayerSettings.TrackTimeBarPlacement),
            [Place(time, "Top", 0f, 188f), Place(time, "Bottom", 0f, -166f), null]);
        layout.alternatePlacements = WhenNarrow(
            Place(time, "narrow Top", 0f, 192f), Place(time, "narrow Bottom", 0f, -206f), null);
        (layout.allowWheelConigOffset, layout.disableInMultiplayer, layout.disableInPractice) = (true, true, true);

        TranslatedText Clock(string name, float side, TextAlignment alignment)
        {
            var text = time.Box(name, 60f, 12f, side * 8f, 0f, new Vector2(0.5f - side * 0.5f, 0.5f));
            text.AnchorMin = text.AnchorMax = new Vector2(0.5f + side * 0.5f, 0.5f);
            var clock = text.Caption("HudTime", 10f, alignment);
            clock.ParameterType = TranslatedText.ParamType.IntInt;
            return clock;
        }
    }

    private static void AddTimingBar(RectTransform display)
    {
        var place = display.Box("Timing", 150f, 8f, 0f, -186f);
        var layout = place.SceneObject.Add<DomeHudLayoutElement>();
        (layout.playerValue, layout.allowWheelConigOffset) = (nameof(HUDPlayerSettings.AccuracyBarPlacement), true);
        layout.placements = [Place(place, "Bottom", 0f, -186f), Place(place, "Top", 0f, 158f), null];
        layout.alternatePlacements = WhenNarrow(
            Place(place, "narrow Bottom", 0f, -186f, NarrowScale), Place(place, "narrow Top", 0f, 212f), null);

        var accuracy = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
        var band = place.Fill("Band");
        band.Flat(0f, 0.42f).Palette = accuracy;
        var marks = place.Fill("Hits");
        marks.SceneObject.Add<MeshFilter>();
        var renderer = marks.SceneObject.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", "hud/Shape");
        renderer.SortingOrder = 1;
        var bar = marks.SceneObject.Add<HudTimingAccuracyBar>();
        bar.coloredBackingRect = band.SceneObject.Get<SpriteMesh>();
        (bar.displayedNoteWidth, bar.centerYScale) = (1.6f, 0.34f);
        (bar.colorTint, bar.ColorIndex) = (Color.White.WithAlpha(0.95f), MenuColor.White);
    }

    private static void AddJudgements(DomeHud hud, RectTransform display)
    {
        var log = display.Box("Judgements", 160f, 24f, anchor: Left);
        log.AnchorMin = log.AnchorMax = new Vector2(0.5f);
        var layout = log.SceneObject.Add<DomeHudLayoutElement>();
        layout.playerValue = nameof(HUDPlayerSettings.JudgementPlacement);
        layout.placements = PlaceLog(log, "", right: 116f, left: -236f, 1f, 1f);
        layout.alternatePlacements = WhenNarrow(PlaceLog(log, "narrow ", right: 104f, left: -204f, 1.1f, 0.85f));

        var word = log.Fill("Judgement");
        word.Words("", 19f, TextAlignment.CaplineLeft);
        word.SceneObject.Get<HdrMeshEffect>()!.Palette = ContentStore.Load<ColorPalette>("palettes", "Accuracy");
        word.SceneObject.Add<TranslatedText>();
        word.SceneObject.Add<AccuracyLogType>().validForOptionRange = (1, 6);
        hud.accuracyAlphaCurve = new Curve(new CurveKey(0f, 1f), new CurveKey(0.45f, 1f), new CurveKey(0.9f, 0f));
    }

    /// <summary>By the player's choice: nowhere, beside the track, or in the middle.</summary>
    private static Transform?[] PlaceLog(
        RectTransform log, string name, float right, float left, float scaleAside, float scaleAmid)
    {
        var middle = -43f * scaleAmid;
        return
        [
            null,
            Place(log, name + "Right", right, -62f, scaleAside), Place(log, name + "Left", left, -62f, scaleAside),
            Place(log, name + "Top", middle, 140f, scaleAmid), Place(log, name + "Bottom", middle, -140f, scaleAmid),
            Place(log, name + "High", middle, 110f, scaleAmid),
        ];
    }

    private static Vector2 Left => new(0f, 0.5f);

    private static Vector2 Right => new(1f, 0.5f);
}
