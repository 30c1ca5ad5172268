namespace Zelk.Scenes;

/// <summary>No ground at all: the track runs through gates between stars, past what is left of a moon.</summary>
internal static class OrbitWorld
{
    private const float GateDistance = 4f, RubbleDistance = 8f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Orbit velvet")
        {
            Landmark = Landmarks.MirrorBall,
            Above = new Color(0.08f, 0.02f, 0.1f), Horizon = new Color(0.42f, 0.1f, 0.36f),
            Light = new Color(0.78f, 0.94f, 1f), Ground = new Color(0.07f, 0.02f, 0.1f),
            IsInSpace = true, Clouds = 0.5f,
        },
        new("Orbit glass")
        {
            Landmark = Landmarks.Carousel,
            Above = new Color(0.05f, 0.08f, 0.18f), Horizon = new Color(0.3f, 0.4f, 0.62f),
            Light = new Color(1f, 0.84f, 0.5f), Ground = new Color(0.05f, 0.07f, 0.14f),
            IsInSpace = true, Clouds = 0.5f,
        },
    ];

    public static void Register()
    {
        var gate = WorldParts.Template("Orbit gate", MakeGate);
        var rubble = WorldParts.Template("Orbit rubble",
            () => WorldParts.Shape("Rubble", MakeRubble(21), MakeMaterial()));
        Worlds.Add("Orbit", Worlds.Orbit, Colourings,
            WorldParts.Template("Orbit gates", () => WorldParts.RowOnTrack("Gates", gate, GateDistance)),
            WorldParts.Template("Orbit sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Orbit rubble row", () => WorldParts.Row("Rubble row", rubble, RubbleDistance)),
            WorldParts.Template("Orbit dust", () => WorldParts.Motes("Dust", 0.6f, 36f,
                0.1f, 0.1f)));
    }

    private static Material MakeMaterial() => WorldParts.Material("world/object",
        ("_Color", Color.Gray(0.26f)), ("_GlowColor", Color.Gray(0.68f)),
        ("_Pulse", new Vector4(0.85f, 3f, 1f, 0.12f)));

    /// <summary>Three arcs that turn once in two bars.</summary>
    private static SceneObject MakeGate()
    {
        var gate = new SceneObject("Gate");
        var shape = new ShapeBuilder();
        for (var i = 0; i < 3; i++) shape.Gate(2.6f, 0.09f, 10, i / 3f + 0.03f, (i + 1) / 3f - 0.03f);
        var arcs = WorldParts.Shape("Arcs", shape.Build("Gate"), MakeMaterial(), gate.Transform);
        var turning = arcs.Add<TrackAnimation>();
        turning.clip = new Clip("Turn", loop: true)
            .Curve<Transform>(static (t, degrees) => t.LocalEuler = new Vector3(0f, 0f, degrees),
                Curve.Linear(0f, 0f, 2f, 360f));
        turning.wrapMode = ClipWrap.Loop;
        return gate;
    }

    private static Mesh MakeRubble(int seed)
    {
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var i = 0; i < 14; i++)
        {
            var side = i % 2 * 2 - 1;
            var x = side * (4f + random.NextSingle() * 9f);
            var center = new Vector3(x, random.NextSingle() * 9f - 4f, random.NextSingle() * RubbleDistance);
            var size = 0.15f + random.NextSingle() * random.NextSingle() * 0.9f;
            var tip = i % 5 == 0 ? WorldShapes.Dim : WorldShapes.Body;
            shape.Crystal(center, size, size * 0.9f, random.NextSingle() * 6f, WorldShapes.Body, tip);
        }
        return shape.Build("Rubble");
    }
}
