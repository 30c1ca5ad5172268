/*
 * Builds the main menu as a group that belongs to the MainMenu state. Build places the wheel, the
 * name and the companion, then a column of ways on, where the order of calls is the order from top
 * to bottom. Most places also get a second area and a scale for upright windows. The name has an
 * animator whose two layers follow the parameters MenuInAmount and beat, and the menu receives
 * that animator in logoInAnimator.
 */
using ZuMenuPlay.Achievements;

namespace Zelk.Scenes;

/// <summary>The game's name, and the ways on from there.</summary>
internal static class MainMenuScreen
{
    /// <summary>Beside the row for friends. The column is as high as the window allows: one more wants lower ones.</summary>
    private const int Buttons = 4;
    private const float ButtonWidth = 250f, ButtonHeight = 44f, Gap = 10f, Left = 76f, UprightScale = 1.5f;

    public static SceneObject Build()
    {
        var group = MenuParts.MenuGroup(GameStateManager.GameState.MainMenu);
        var menu = group.Menu<ZuMainMenu>("Main menu");
        // Takes a CanvasGroup that is there already instead of adding a second one.
        menu.SceneObject.GetOrAdd<CanvasGroup>();
        var wheel = menu.Box("Wheel", 0f, 0f, -150f, -10f, At.Right);
        wheel.Upright(Area.Of(wheel).Up(0.2f, 0.2f), UprightScale);
        MenuWheel.Add(wheel, 420f);
        AddName(menu);
        var companion = menu.Box("Companion", 130f, 130f, -345f, 34f, At.BottomRight);
        companion.Upright(Area.Box(130f, 130f, 215f, -145f, At.Middle), UprightScale);
        MenuFigure.Add(companion, 130f);

        // Four buttons and the row for friends make five rows with four gaps, so each button can
        // count one gap: 4 * (44 + 10) = 216, plus the height of that row. A further button must
        // be counted in Buttons too.
        var ways = menu.Box("Ways", ButtonWidth, Buttons * (ButtonHeight + Gap) + PlayTogether.Height, Left, -92f, At.Left);
        ways.Upright(Area.Of(ways), UprightScale);
        ways.Column(Gap);
        ways.Navigation();
        ways.Box("Play", ButtonWidth, ButtonHeight).Button("PlaySong", 25f).Does(menu.OpenLevelSelect);
        PlayTogether.Add(ways.Box("Together", ButtonWidth, PlayTogether.Height), menu);
        AddAchievements(ways.Box("Achievements", ButtonWidth, ButtonHeight));
        ways.Box("Settings", ButtonWidth, ButtonHeight).Button("Settings_Title", 20f).To("CustomiseMenu");
        ways.Box("Exit", ButtonWidth, ButtonHeight).Button("ExitGame", 20f).Does(menu.ExitApplication);
        return group.SceneObject;
    }

    /// <summary>A light says that experience waits there.</summary>
    private static void AddAchievements(RectTransform place)
    {
        place.Button("Achievements_Title", 20f).To("Achievements");
        var mark = place.Box("Waiting", 12f, 12f, -20f, 0f, At.Right);
        // Channels above 1 make the mark bright enough to glow.
        mark.Polygon(4f, MenuColor.Fresh).Color = new Color(2f, 2f, 2f);
        // Sits on the button and not on the mark, so it stays active while the mark is hidden.
        place.SceneObject.Add<ShownWhileExpWaits>().content = mark.SceneObject;
    }

    private static void AddName(ZuMainMenu menu)
    {
        var name = menu.Box("Name", 420f, 110f, Left, 100f, At.Left);
        name.Upright(Area.Of(name).Moved(0f, 78f), UprightScale);
        // The clips in MakeNameMotion find "Words", "Blue line" and "Red line" by these names
        // below the animator: rename them in both places.
        var words = name.Fill("Words");
        words.Text("ZELK ZU", 68f, glow: 1.7f);
        words.SceneObject.Add<CanvasGroup>();
        name.Box("Blue line", 250f, 3f, 6f, 8f, At.BottomLeft).Shape(MenuColor.Accent, 1f, 2f, glow: 2.2f);
        name.Box("Red line", 120f, 3f, 268f, 8f, At.BottomLeft).Shape(MenuColor.Alarm, 1f, 2f, glow: 2.2f);
        menu.logoInAnimator = name.SceneObject.Add<Animator>();
        menu.logoInAnimator.Controller = MakeNameMotion();
        name.SceneObject.Add<TrackAnimator>().timeScaleType = TrackAnimationTimeScale.Beat;
    }

    /// <summary>The letters draw together as the menu comes in, then the lines run out below them. They flare with the beat.</summary>
    private static AnimatorController MakeNameMotion()
    {
        // The constant 1 holds the other two axes of the scale, so the lines grow in length only.
        var (one, controller) = (Curve.Constant(1f), new AnimatorController("Name").Float("MenuInAmount").Float("beat"));
        // Time in this clip is MenuInAmount. At 0.7 the letters are fully opaque but still drawing
        // together, the blue line is well on its way, and the red one only starts; at 1 all have
        // arrived.
        controller.Layer("Arrival").State("Arrival", new Clip("Arrival")
            .Curve<CustomUIText>("Words", static (words, x) => words.CharacterSpacing = x, Curve.EaseInOut(0f, 70f, 1f, 0f))
            .Curve("Words", Channels.Alpha, Curve.EaseInOut(0f, 0f, 0.7f, 1f))
            .Curve("Blue line", Channels.Scale, Curve.EaseInOut(0.3f, 0f, 0.85f, 1f), one, one)
            .Curve("Red line", Channels.Scale, Curve.EaseInOut(0.7f, 0f, 1f, 1f), one, one)).Follow("MenuInAmount");
        // Brightness starts each beat at 4, falls to 1.8 by 0.6 of it and rests there. This layer
        // touches only colour and the other never does, so they do not overwrite each other.
        var flare = new Curve(new(0f, 4f), new(0.6f, 1.8f), new(1f, 1.8f));
        controller.Layer("Light").State("Beat", new Clip("Beat")
            .Curve<SlantedRectangle>("Blue line", Light, flare).Curve<SlantedRectangle>("Red line", Light, flare)).Follow("beat");
        return controller;

        // Equal channels change the brightness and leave the hue to the MenuColor given to Shape.
        static void Light(SlantedRectangle line, float light) => line.Color = new Color(light, light, light);
    }
}
