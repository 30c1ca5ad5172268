namespace Zelk.Scenes;

/// <summary>Folded hills on both sides, a low sun ahead, and stones that float over the valley.</summary>
internal static class CanyonWorld
{
    private const float StoneDistance = 7f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Canyon sunset")
        {
            Landmark = Landmarks.Sun,
            Above = new Color(0.17f, 0.1f, 0.3f), Horizon = new Color(0.66f, 0.3f, 0.27f),
            Light = new Color(1f, 0.7f, 0.42f), Ground = new Color(0.15f, 0.08f, 0.27f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f),
        },
        new("Canyon day")
        {
            Landmark = Landmarks.Kite,
            Above = new Color(0.06f, 0.22f, 0.55f), Horizon = new Color(0.36f, 0.5f, 0.68f),
            Light = new Color(1f, 0.84f, 0.56f), Ground = new Color(0.1f, 0.2f, 0.42f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f), Clouds = 0.5f,
        },
        new("Canyon moons")
        {
            Landmark = Landmarks.TwoMoons,
            Above = new Color(0.08f, 0.06f, 0.2f), Horizon = new Color(0.3f, 0.25f, 0.52f),
            Light = new Color(0.68f, 0.8f, 1f), Ground = new Color(0.07f, 0.08f, 0.2f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f),
        },
    ];

    public static void Register()
    {
        var stones = WorldParts.Template("Canyon stones",
            () => WorldParts.Shape("Stones", MakeStones(11), WorldParts.Material(
            "world/object", ("_Color", Color.Gray(0.34f)), ("_GlowColor", Color.Gray(0.8f)),
            ("_Pulse", new Vector4(0.8f, 2.5f, 0.5f, 0.1f)))));
        Worlds.Add("Canyon", Worlds.Canyon, Colourings,
            WorldParts.Template("Canyon hills", () => WorldParts.Ground(
                TessellationPatternType.TriangleSmooth, 70, 90, 0.5f,
                static (_, material) => material.SetVector(ShaderIds.Of("_Valley"), new Vector4(3.5f, 13f, 0f, 0f)))),
            WorldParts.Template("Canyon sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Canyon stone row", () => WorldParts.Row("Stone row", stones, StoneDistance)),
            WorldParts.Template("Canyon dust", () => WorldParts.Motes("Dust", 0.6f, 26f,
                0.15f, 0.35f)));
    }

    private static Mesh MakeStones(int seed)
    {
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 2; i++)
            {
                var x = side * (4.2f + i * 3.4f + random.NextSingle() * 1.4f);
                var center = new Vector3(x, WorldShapes.GroundAt(x) + 1.4f + random.NextSingle() * 2.4f,
                    random.NextSingle() * StoneDistance);
                var size = 0.28f + random.NextSingle() * 0.35f;
                shape.Crystal(center, size, size * 1.9f, random.NextSingle() * 6f, WorldShapes.Body, WorldShapes.Dim);
            }
        return shape.Build("Stones");
    }
}
