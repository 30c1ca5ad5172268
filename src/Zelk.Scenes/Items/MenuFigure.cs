namespace Zelk.Scenes;

/// <summary>The player's companion in the menus: it greets, stands by while something is explained, and leaps ahead into a play.</summary>
internal static class MenuFigure
{
    /// <summary>The place for what is worn on it.</summary>
    public const string Head = "Head";

    private const string Body = "Body";

    /// <summary>Flatter than it is: at the edge of the screen it would be seen from above or below.</summary>
    private const float Depth = 0.25f;

    private static readonly AnimatorController Moods = MakeMoods();

    /// <param name="place">The figure stands on its lower edge, in the middle.</param>
    public static void Add(RectTransform place, float height, bool isOnTop = false)
    {
        var root = place.Box("Figure", 0f, 0f, anchor: At.Bottom);
        root.LocalScale = new Vector3(height, height, height * Depth);
        root.SceneObject.Add<CanvasRenderer>();
        var body = root.Box(Body, 0f, 0f);
        var shape = body.Box("Shape", 0f, 0f);
        var renderer = shape.SceneObject.Add<MeshRenderer>();
        (renderer.SortingLayer, renderer.SortingOrder) = (isOnTop ? SortingLayers.UITop : SortingLayers.UI, 1);
        root.SceneObject.Add<ClippableMeshRenderer>().meshRenderers = [renderer];
        body.Box(Head, 0f, 0f).LocalPosition = new Vector3(0f, FigureShapes.Crown, 0f);

        var figure = root.SceneObject.Add<MenuCharacterAnimationHandler>();
        (figure.armatureScaler, figure.mainMesh) = (body, shape.SceneObject.Add<MeshFilter>());
        figure.animator = root.SceneObject.Add<Animator>();
        (figure.animator.Controller, figure.animator.UnscaledTime) = (Moods, true);
    }

    private static AnimatorController MakeMoods()
    {
        const float change = 0.35f;
        var controller = new AnimatorController("Figure").Int("State", 1);
        var layer = controller.Layer("Mood");
        AnimatorState[] moods = [layer.State("Greeting", MakeGreeting()), layer.State("Calm", MakeCalm()), layer.State("Leaving", MakeLeap())];
        for (var i = 0; i < moods.Length; i++)
            for (var next = 0; next < moods.Length; next++)
                if (next != i) moods[i].To(moods[next], next == 2 ? 0.05f : change).WhenEqual("State", next);
        return controller;
    }

    /// <summary>Two hops, then a look round.</summary>
    private static Clip MakeGreeting()
    {
        var hop = new Curve(new(0f, 0f), new(0.2f, 0.1f), new(0.4f, 0f), new(0.6f, 0.06f), new(0.8f, 0f), new(3.6f, 0f));
        var turn = new Curve(new(0f, 14f), new(0.8f, 14f), new(1.5f, -24f), new(2.3f, -24f), new(3f, 14f), new(3.6f, 14f));
        var lean = new Curve(new(0f, 0f), new(0.2f, -7f), new(0.4f, 0f), new(0.6f, 6f), new(0.8f, 0f), new(3.6f, 0f));
        return new Clip("Greeting", loop: true).Curve(Body, Channels.Y, hop).Curve(Body, Channels.Rotation, Curve.Constant(6f), turn, lean);
    }

    /// <summary>Turned to what is said, barely moving.</summary>
    private static Clip MakeCalm()
    {
        var breath = new Curve(new(0f, 0f), new(1.4f, 0.025f), new(2.8f, 0f));
        var sway = new Curve(new(0f, -22f), new(1.4f, -27f), new(2.8f, -22f));
        return new Clip("Calm", loop: true).Curve(Body, Channels.Y, breath).Curve(Body, Channels.Rotation, Curve.Constant(6f), sway, Curve.Constant(0f));
    }

    private static Clip MakeLeap()
    {
        var up = new Curve(new(0f, 0f), new(0.15f, -0.08f), new(0.9f, 9f));
        var spin = new Curve(new(0f, 0f), new(0.15f, -30f), new(0.9f, 720f));
        return new Clip("Leaving").Curve(Body, Channels.Y, up).Curve(Body, Channels.Rotation, Curve.Constant(0f), spin, Curve.Constant(0f));
    }
}
