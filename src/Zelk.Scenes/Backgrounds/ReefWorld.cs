namespace Zelk.Scenes;

/// <summary>Six-sided columns under water that the music lifts, with weed that glows and bubbles that rise.</summary>
internal static class ReefWorld
{
    private const float WeedDistance = 5f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Reef copper")
        {
            Landmark = Landmarks.Cogs,
            Above = new Color(0.04f, 0.14f, 0.15f), Horizon = new Color(0.11f, 0.34f, 0.31f),
            Light = new Color(1f, 0.66f, 0.36f), Ground = new Color(0.03f, 0.13f, 0.15f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
        new("Reef lanterns")
        {
            Landmark = Landmarks.Lanterns,
            Above = new Color(0.07f, 0.06f, 0.15f), Horizon = new Color(0.34f, 0.2f, 0.27f),
            Light = new Color(1f, 0.66f, 0.34f), Ground = new Color(0.07f, 0.06f, 0.17f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
        new("Reef ink")
        {
            Landmark = Landmarks.Wheel,
            Above = new Color(0.06f, 0.07f, 0.2f), Horizon = new Color(0.2f, 0.24f, 0.48f),
            Light = new Color(0.72f, 0.8f, 1f), Ground = new Color(0.05f, 0.06f, 0.19f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
    ];

    public static void Register()
    {
        var weed = WorldParts.Template("Reef weed", () => WorldParts.Shape("Weed", MakeWeed(5), WorldParts.Material(
            "world/object", ("_Color", Color.Gray(0.25f)), ("_GlowColor", Color.Gray(0.72f)),
            ("_Pulse", new Vector4(0.75f, 2f, 1f, 0.16f)))));
        WorldParts.Template("Lantern", Landmarks.Lantern);
        Worlds.Add("Reef", Worlds.Reef, Colourings,
            WorldParts.Template("Reef columns", () => WorldParts.Ground(TessellationPatternType.Hexagon, 34, 120, 0.5f,
                static (ground, _) =>
                {
                    (ground.shapeInset, ground.shapeDefaultHeight, ground.useSpectrumData) = (0.07f, 0.1f, true);
                })),
            WorldParts.Template("Reef sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Reef weed row", () => WorldParts.Row("Weed row", weed, WeedDistance)),
            WorldParts.Template("Reef bubbles", () => WorldParts.Motes("Bubbles", 0.6f, 40f,
                0.2f, 0.8f)));
    }

    /// <summary>Stalks with a light at the end.</summary>
    private static Mesh MakeWeed(int seed)
    {
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 7; i++)
            {
                var x = side * (3.6f + random.NextSingle() * 6f);
                var (z, height) = (random.NextSingle() * WeedDistance, 0.5f + random.NextSingle() * 1.9f);
                var foot = WorldShapes.GroundAt(x) - 0.5f;
                shape.Box(new Vector3(x, foot + height / 2f, z), new Vector3(0.04f, height + 0.5f, 0.04f),
                    WorldShapes.Dim, WorldShapes.Dim)
                    .Crystal(new Vector3(x, foot + height + 0.3f, z), 0.09f, 0.2f, random.NextSingle() * 6f,
                        WorldShapes.Glow, WorldShapes.Dim);
            }
        return shape.Build("Weed");
    }
}
