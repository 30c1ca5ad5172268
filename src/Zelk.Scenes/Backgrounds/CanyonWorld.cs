namespace Zelk.Scenes;

/// <summary>Folded hills on both sides, a low sun ahead, and stones that float over the valley.</summary>
internal static class CanyonWorld
{
    private const float StoneDistance = 7f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Canyon dusk")
        {
            Above = new Color(0.05f, 0.07f, 0.16f), Horizon = new Color(0.34f, 0.16f, 0.12f),
            Below = new Color(0.08f, 0.04f, 0.05f),
            Sun = new Color(0.85f, 0.42f, 0.16f), SunSize = 0.11f, SunHeight = 0.09f,
            Ground = new Color(0.035f, 0.025f, 0.05f), GroundLit = new Color(0.16f, 0.085f, 0.1f),
            Peaks = new Color(0.42f, 0.2f, 0.12f),
            Glow = new Color(0.5f, 0.25f, 0.08f), Height = 6.5f, Hills = 4, Sharpness = 1.25f, Fog = 0.045f,
            CloudColor = new Color(0.5f, 0.28f, 0.2f), LightAngle = new Vector3(60f, 0f, 20f),
        },
        new("Canyon moon")
        {
            Above = new Color(0.01f, 0.025f, 0.05f), Horizon = new Color(0.08f, 0.18f, 0.22f),
            Below = new Color(0.01f, 0.03f, 0.04f),
            Sun = new Color(0.5f, 0.65f, 0.65f), SunSize = 0.08f, SunHeight = 0.16f,
            Ground = new Color(0.015f, 0.04f, 0.05f), GroundLit = new Color(0.08f, 0.18f, 0.2f),
            Peaks = new Color(0.2f, 0.34f, 0.34f),
            Glow = new Color(0.1f, 0.35f, 0.32f), Height = 6.5f, Hills = 4, Sharpness = 1.25f, Fog = 0.045f,
            CloudColor = new Color(0.2f, 0.35f, 0.38f), LightAngle = new Vector3(50f, 0f, 30f),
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
            WorldParts.Template("Canyon sparks", () => WorldParts.Sparks(new Color(1f, 0.6f, 0.3f))),
            WorldParts.Template("Canyon stone row", () => WorldParts.Row("Stone row", stones, StoneDistance)),
            WorldParts.Template("Canyon dust", () => WorldParts.Motes("Dust", new Color(0.75f, 0.45f, 0.22f), 26f,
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
