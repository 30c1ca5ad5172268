namespace Zelk.Scenes;

/// <summary>
/// The first picture: the game's name, dim and breathing while the game prepares itself. Then it lights up between two
/// lines of its colours.
/// </summary>
internal static class StartupScreen
{
    public const string Guid = "57a7e57a7e0000000000000000000002";
    private const string Name = "ZELK ZU";
    private const float NameFontSize = 58f, NameHeight = 4f;
    private const float DawnSeconds = 0.7f, BreathSeconds = 1.6f, IntroSeconds = 0.3f, FadeSeconds = 0.05f;

    private static readonly Vector2 NameSize = new(500f, 70f);

    /// <summary>What the name stands before, and what it goes out into.</summary>
    public static readonly Color Night = new(0.008f, 0.008f, 0.025f);

    public static void Register() => ContentStore.AddTemplate("play", "Start-up", Guid, Build);

    /// <summary>Shows it. It goes by itself when the menus are there.</summary>
    public static void Show()
    {
        SceneObject.Instantiate(ContentStore.Load<SceneObject>(Guid)!);
        // The name first, then what the menus are written with.
        var font = ContentStore.Load<FontAsset>("fonts", "Main")!;
        font.RequestGlyphs(Name);
        font.RequestGlyphs(string.Concat(Enumerable.Range(' ', '~' - ' ' + 1).Select(static c => (char)c)));
    }

    private static SceneObject Build()
    {
        var root = new SceneObject("Start-up");
        var scene = root.Add<StartupScene>();

        var eye = new SceneObject("Start-up camera", root.Transform).Add<Camera>();
        eye.Background = Night;
        // A notice in place of the first menu stands very near.
        eye.NearClipPlane = 0.1f;
        var canvas = Compose.Canvas("Intro", eye, root.Transform);
        // The whole name, in narrow windows too.
        var scaling = canvas.SceneObject.Add<SetCanvasScaling>();
        scaling.canvasScaler = canvas.SceneObject.Get<CanvasScaler>();
        scaling.defaultAspect = 16f / 9f;
        scaling.defaultReferenceResolution = scaling.canvasScaler!.ReferenceResolution;
        // Its font by hand: the game does not know its fonts yet.
        var name = canvas.Box("Waiting", NameSize.X, NameSize.Y, y: NameHeight).SceneObject.Add<SdfUiText>();
        name.Font = ContentStore.Load<FontAsset>("fonts", "Main");
        name.Text = Name;
        name.FontSize = NameFontSize;
        name.Alignment = TextAlignment.Center;
        name.Color = new Color(0.3f, 0.3f, 0.3f);
        name.SceneObject.Add<CanvasGroup>();
        var waiting = name.SceneObject.Add<ClipPlayer>();
        waiting.PlayOnEnable = waiting.UnscaledTime = true;
        waiting.Clips.Add(new Clip("Breathe") { Loop = true }.Curve<CanvasGroup>(static (group, alpha) => group.Alpha = alpha,
            new Curve(new(0f, 0.5f), new(BreathSeconds / 2f, 1f), new(BreathSeconds, 0.5f))));

        // Out of the dark in which the window opens.
        canvas.SceneObject.Add<ScreenDarkener>().value = 1f;
        var dawn = canvas.SceneObject.Add<ClipPlayer>();
        dawn.PlayOnEnable = dawn.UnscaledTime = true;
        dawn.Clips.Add(new Clip("Dawn").Curve<ScreenDarkener>(static (dark, value) => dark.value = value, new Curve(new(0f, 1f), new(DawnSeconds, 0f))));

        var intro = canvas.Fill("Logo");
        intro.SceneObject.Add<CanvasGroup>();
        intro.Box("Name", NameSize.X, NameSize.Y, y: NameHeight).Text(Name, NameFontSize, TextAlignment.Center, glow: 1.8f);
        intro.Box("Upper line", 300f, 2.5f, 12f, 46f).Shape(MenuColor.Accent, 1f, 2f, glow: 2.4f);
        intro.Box("Lower line", 300f, 2.5f, -12f, -40f).Shape(MenuColor.Alarm, 1f, 2f, glow: 2.4f);
        var animator = intro.SceneObject.Add<Animator>();
        animator.Controller = MakeIntro();
        animator.UnscaledTime = true;
        scene.startupAnimationObject = intro.SceneObject;
        scene.animationLength = IntroSeconds + 0.3f;
        scene.m_fadeDuration = FadeSeconds;

        var cover = Compose.Canvas("Cover", parent: root.Transform);
        scene.m_fullscreenQuad = cover.Fill("Colour").SceneObject.Add<Image>();
        scene.m_fullscreenQuad.Color = Color.Clear;
        scene.m_fullscreenQuad.Enabled = false;
        return root;
    }

    private static AnimatorController MakeIntro()
    {
        var grow = new Curve(new CurveKey(0f, 0f, 0f, 8f), new CurveKey(IntroSeconds, 1f));
        var appear = new Clip("Intro")
            .Curve<CanvasGroup>(static (group, alpha) => group.Alpha = alpha, new Curve(new(0f, 0f), new(0.1f, 1f), new(IntroSeconds, 1f)))
            .Curve<Transform>("Upper line", static (line, width) => line.LocalScale = new Vector3(width, 1f, 1f), grow)
            .Curve<Transform>("Lower line", static (line, width) => line.LocalScale = new Vector3(width, 1f, 1f), grow);
        var controller = new AnimatorController("Intro");
        var layer = controller.Layer("Base");
        var intro = layer.State("Intro", appear);
        intro.To(layer.State("Done")).After();
        return controller;
    }
}
