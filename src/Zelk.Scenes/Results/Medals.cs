namespace Zelk.Scenes;

/// <summary>What medals are made of.</summary>
public static class Medals
{
    public static readonly string Guid = ContentGuid.Of("Medals");

    private const int Difficulties = TrackData.DifficultyCount;

    /// <summary>Two ranks share a metal; the better one shines more.</summary>
    private static readonly Color[] Metals =
    [
        new(0.44f, 0.4f, 0.62f), new(0.8f, 0.78f, 0.95f), new(0.56f, 0.45f, 1f), new(0.18f, 0.88f, 0.77f), new(1f, 0.7f, 0.24f),
    ];

    /// <summary>Flatter than they were cut: medals at the edge of the screen are seen from the side.</summary>
    private const float Depth = 0.4f;

    private static readonly Color Steel = new(0.5f, 0.44f, 0.82f), Dull = new(0.75f, 0.24f, 0.38f), Gold = new(1.3f, 1.06f, 0.52f);

    internal static MedalDisplayConfig Make()
    {
        var config = DataAsset.Create<MedalDisplayConfig>("Medals");
        // The lowest entry stands for no rank at all. Plain loops, for these are made while the game starts: queries over values are
        // compiled only then.
        var ranks = TrackDataMetadata.RankConversion;
        config.meshPerRank = new Mesh[ranks.Count - 1];
        config.materialPerRank = new Material[ranks.Count - 1];
        for (var i = 0; i < ranks.Count - 1; i++)
            (config.meshPerRank[i], config.materialPerRank[i]) = (MedalShapes.Rank(ranks[i + 1].rank), Metal(Metals[i / 2], 1f + i % 2 * 0.25f));
        (config.failMesh, config.failMaterial) = (MedalShapes.Failed(), Metal(Dull));
        config.meshPerDifficulty = new Mesh[Difficulties];
        config.outlinePerDifficulty = new Mesh[Difficulties];
        for (var i = 0; i < Difficulties; i++)
        {
            var difficulty = TrackData.GetDifficultyTypeForIndex(i);
            config.meshPerDifficulty[i] = MedalShapes.Setting(difficulty, isEmpty: false);
            config.outlinePerDifficulty[i] = MedalShapes.Setting(difficulty, isEmpty: true);
        }
        (config.fcBadgeMesh, config.pfcBadgeMesh) = (MedalShapes.Badge(isPerfect: false), MedalShapes.Badge(isPerfect: true));
        return config;
    }

    /// <summary>A medal that fills the rectangle. It stands in front of the canvas that the rectangle belongs to.</summary>
    /// <returns>What lies in the setting, to be moved and faded.</returns>
    public static RectTransform Add(RectTransform place, float size)
    {
        var display = place.SceneObject.Add<MedalDisplay>();
        display.difficultyMesh = Part(place.Box("Setting", 0f, 0f), Steel, size / 2f, 1);

        var won = place.Fill("Won");
        won.SceneObject.Add<CanvasGroup>();
        var coin = Part(won.Box("Coin", 0f, 0f), Steel, size / 2f, 2);
        display.clippableMesh = coin.Get<ClippableMeshRenderer>();
        (display.rankMeshFilters, display.applyMaterialTo) = ([coin], [coin.Get<MeshRenderer>()!]);
        display.fcBadge = Part(won.Box("Full combo", 0f, 0f, size * 0.3f, size * -0.3f), Gold, size * 0.15f, 3);
        return won;
    }

    /// <summary>Draws the mesh beside it as a part of the interface: it fades with its groups.</summary>
    /// <param name="order">Above 0 it lies over the canvas.</param>
    internal static void ShowAsMetal(RectTransform part, Color color, Vector3 scale, int order)
    {
        part.LocalScale = scale;
        var renderer = part.SceneObject.Add<MeshRenderer>();
        renderer.SharedMaterial = Metal(color);
        renderer.SortingLayer = SortingLayers.UI;
        renderer.SortingOrder = order;
        part.SceneObject.Add<CanvasRenderer>();
        part.SceneObject.Add<ClippableMeshRenderer>().meshRenderers = [renderer];
    }

    private static MeshFilter Part(RectTransform place, Color color, float scale, int order)
    {
        var filter = place.SceneObject.Add<MeshFilter>();
        ShowAsMetal(place, color, new Vector3(scale, scale, scale * Depth), order);
        return filter;
    }

    internal static Material Metal(Color color, float shine = 1f)
    {
        var material = new Material(ContentStore.Load<Shader>("shaders", "ui/medal"));
        material.SetColor(ShaderIds.Of("_Color"), new Color(color.r * shine, color.g * shine, color.b * shine));
        return material;
    }
}
