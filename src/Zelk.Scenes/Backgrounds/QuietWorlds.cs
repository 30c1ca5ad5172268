namespace Zelk.Scenes;

/// <summary>
/// The one in which the menus float, one of nothing but sky, for those who want to see notes alone, and one for several
/// players, who have their tracks all over it: wide ground and the song's own landmark, nothing that comes near.
/// </summary>
internal static class QuietWorlds
{
    public static readonly WorldColouring Lounge = new("Lounge")
    {
        Above = new Color(0.03f, 0.035f, 0.11f), Horizon = new Color(0.14f, 0.13f, 0.32f),
        Light = new Color(0.5f, 0.5f, 0.95f), Ground = new Color(0.015f, 0.02f, 0.06f), Lit = 0.5f,
        Height = 2.2f, Hills = 5, Drift = new Vector2(0.006f, 0.012f), GroundLevel = -1.4f,
    };

    public static readonly WorldColouring Still = new("Still")
    {
        Above = new Color(0.01f, 0.012f, 0.025f), Horizon = new Color(0.03f, 0.035f, 0.07f),
        Light = new Color(0.05f, 0.06f, 0.12f), Ground = Color.Black, Clouds = 0f,
    };

    /// <summary>Only until the song lends its own.</summary>
    public static readonly WorldColouring Plain = new("Plain")
    {
        Landmark = Landmarks.StripedSun,
        Above = new Color(0.08f, 0.07f, 0.24f), Horizon = new Color(0.36f, 0.2f, 0.46f),
        Light = new Color(1f, 0.75f, 0.5f), Ground = new Color(0.04f, 0.05f, 0.16f),
        Height = 0.25f, Drift = new Vector2(0.01f, 0.015f), GroundLevel = -0.5f,
    };

    public static SceneObjectAssetReference[] MakeLounge() =>
    [
        WorldParts.Template("Lounge floor", () => WorldParts.Ground(TessellationPatternType.Hexagon, 36, 110, 0.45f,
            static (ground, material) =>
            {
                ground.shapeInset = 0.08f;
                ground.shapeDefaultHeight = 0.1f;
                ground.useSpectrumData = true;
                material.SetVector(ShaderIds.Of("_Valley"), new Vector4(0f, 7f, 0f, 0f));
            })),
        WorldParts.Template("Lounge motes", () => WorldParts.Motes("Motes", 0.6f, 30f, 0.2f, 0.2f)),
    ];

    public static SceneObjectAssetReference[] MakePlain() =>
    [
        WorldParts.Template("Plain ground", () => WorldParts.Ground(TessellationPatternType.Hexagon, 84, 104, 0.5f,
            static (ground, _) => (ground.shapeInset, ground.shapeDefaultHeight, ground.useSpectrumData) = (0.08f, 0.08f, true))),
        WorldParts.Template("Plain sparks", () => WorldParts.Sparks()),
    ];
}
