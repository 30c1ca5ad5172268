namespace Zelk.Scenes;

/// <summary>The first picture: the game's name lights up between two lines of its colours.</summary>
internal static class StartupScreen
{
    public const string Guid = "57a7e57a7e0000000000000000000002";
    private const float IntroSeconds = 1.2f;

    public static void Register() => ContentStore.AddTemplate("play", "Start-up", Guid, Build);

    /// <summary>Shows it. It goes by itself when the menus are there.</summary>
    public static void Show() => SceneObject.Instantiate(ContentStore.Load<SceneObject>(Guid)!);

    private static SceneObject Build()
    {
        var root = new SceneObject("Start-up");
        var scene = root.Add<StartupScene>();

        var eye = new SceneObject("Start-up camera", root.Transform).Add<Camera>();
        eye.Background = new Color(0.008f, 0.008f, 0.025f);
        var canvas = Compose.Canvas("Intro", eye, root.Transform);
        var intro = canvas.Fill("Logo");
        var group = intro.SceneObject.Add<CanvasGroup>();
        intro.Box("Name", 500f, 70f, y: 4f).Text("ZELK ZU", 58f, TextAlignment.Center, glow: 1.8f);
        intro.Box("Upper line", 300f, 2.5f, 12f, 46f).Shape(MenuColor.Accent, 1f, 2f, glow: 2.4f);
        intro.Box("Lower line", 300f, 2.5f, -12f, -40f).Shape(MenuColor.Alarm, 1f, 2f, glow: 2.4f);
        var animator = group.SceneObject.Add<Animator>();
        animator.Controller = MakeIntro();
        animator.UnscaledTime = true;
        scene.startupAnimationObject = intro.SceneObject;
        scene.animationLength = IntroSeconds + 0.3f;

        var cover = Compose.Canvas("Cover", parent: root.Transform);
        scene.m_fullscreenQuad = cover.Fill("Colour").SceneObject.Add<Image>();
        scene.m_fullscreenQuad.Color = Color.Clear;
        scene.m_fullscreenQuad.Enabled = false;
        return root;
    }

    private static AnimatorController MakeIntro()
    {
        var appear = new Clip("Intro")
            .Curve<CanvasGroup>(static (group, alpha) => group.Alpha = alpha, new Curve(new CurveKey(0f, 0f), new CurveKey(0.35f, 1f), new CurveKey(IntroSeconds, 1f)))
            .Curve<Transform>(static (t, size) => t.LocalScale = new Vector3(size), new Curve(new CurveKey(0f, 0.94f, 0f, 0.12f), new CurveKey(IntroSeconds, 1f)));
        var controller = new AnimatorController("Intro");
        var layer = controller.Layer("Base");
        var intro = layer.State("Intro", appear);
        intro.To(layer.State("Done")).After();
        return controller;
    }
}
