/*
 * Supplies the looks of the track in three kinds: skins for its surface, shapes for the edge
 * marks, and materials for the edges. Register stores the assets and templates under guids, and
 * the three public Make methods build configs that point to them by the same guids. A skin is a
 * material of its own, while edges and edge materials are templates holding an
 * AssetReplacementSet, whose keys say what is to be replaced. The first config of each kind points
 * to nothing and so leaves the track as it is.
 */
using Zelk.Progression;

namespace Zelk.Scenes;

/// <summary>Patterns for the track, shapes for the marks along its edges, and what these are made of.</summary>
internal static class TrackItems
{
    /// <summary>
    /// Each guid is used twice, in Register and in a config. A new look needs both, or the config
    /// points to nothing or the asset is never asked for.
    /// </summary>
    private const string Hexagons = "17e35c1a000000000000000000000021";
    private const string Chevrons = "17e35c1a000000000000000000000022";
    private const string Waves = "17e35c1a000000000000000000000023";
    private const string Stars = "17e35c1a000000000000000000000024";
    private const string Ripples = "17e35c1a000000000000000000000025";
    private const string Terrace = "17e35c1a000000000000000000000026";
    private const string Weave = "17e35c1a000000000000000000000027";
    private const string Studs = "17e35c1a000000000000000000000031";
    private const string Rails = "17e35c1a000000000000000000000032";
    private const string Combs = "17e35c1a000000000000000000000033";
    private const string Blades = "17e35c1a000000000000000000000034";
    private const string Arrows = "17e35c1a000000000000000000000035";
    private const string Copper = "17e35c1a000000000000000000000041";
    private const string Mint = "17e35c1a000000000000000000000042";
    private const string Gold = "17e35c1a000000000000000000000043";
    private const string Pearl = "17e35c1a000000000000000000000044";
    private const string Amethyst = "17e35c1a000000000000000000000045";
    private const string Peridot = "17e35c1a000000000000000000000046";

    public static void Register()
    {
        // The number is how often the pattern repeats across the track; MakeSkin works out the
        // repeats along it.
        ContentStore.AddAsset("t_looks", "Track skins/Hexagons", Hexagons,
            static () => MakeSkin("Hexagons", TrackPatterns.Hexagons, 2.5f));
        ContentStore.AddAsset("t_looks", "Track skins/Chevrons", Chevrons,
            static () => MakeSkin("Chevrons", TrackPatterns.Chevrons, 1f));
        ContentStore.AddAsset("t_looks", "Track skins/Waves", Waves,
            static () => MakeSkin("Waves", TrackPatterns.Waves, 1f));
        ContentStore.AddAsset("t_looks", "Track skins/Stars", Stars,
            static () => MakeSkin("Stars", TrackPatterns.Stars, 1.5f));
        ContentStore.AddAsset("t_looks", "Track skins/Ripples", Ripples,
            static () => MakeSkin("Ripples", TrackPatterns.Ripples, 1f));
        ContentStore.AddAsset("t_looks", "Track skins/Terrace", Terrace,
            static () => MakeSkin("Terrace", TrackPatterns.Terrace, 1f));
        ContentStore.AddAsset("t_looks", "Track skins/Weave", Weave,
            static () => MakeSkin("Weave", TrackPatterns.Weave, 1f));
        // The pair is strong mark first, then weak. Both come from the same maker with different
        // sizes, so that they look related and can still be told apart.
        AddEdge("Studs", Studs, static () => (TrackSkin.MakeStud(0.1f), TrackSkin.MakeStud(0.06f)));
        AddEdge("Rails", Rails, static () => (TrackSkin.MakeTick(0.15f, 0.335f, 1.7f, 0.385f), TrackSkin.MakeTick(0.15f, 0.335f, 1.7f, 0.365f)));
        AddEdge("Combs", Combs, static () => (TrackSkin.MakeTick(0.04f, 0.3f, 1.7f, 0.47f), TrackSkin.MakeTick(0.025f, 0.3f, 1.7f, 0.4f)));
        AddEdge("Blades", Blades, static () => (TrackSkin.MakeBlade(0.17f, 0.47f), TrackSkin.MakeBlade(0.11f, 0.4f)));
        AddEdge("Arrows", Arrows, static () => (TrackSkin.MakeArrow(0.17f), TrackSkin.MakeArrow(0.1f)));
        // The name serves twice in MakeEdgeMaterial: it finds the material "track/EdgeCopper" and
        // names the template. It must therefore match a stored material, not just read well.
        ContentStore.AddTemplate("t_looks", "Edge materials/Copper", Copper, static () => MakeEdgeMaterial("EdgeCopper"));
        ContentStore.AddTemplate("t_looks", "Edge materials/Mint", Mint, static () => MakeEdgeMaterial("EdgeMint"));
        ContentStore.AddTemplate("t_looks", "Edge materials/Gold", Gold, static () => MakeEdgeMaterial("EdgeGold"));
        ContentStore.AddTemplate("t_looks", "Edge materials/Pearl", Pearl, static () => MakeEdgeMaterial("EdgePearl"));
        ContentStore.AddTemplate("t_looks", "Edge materials/Amethyst", Amethyst, static () => MakeEdgeMaterial("EdgeAmethyst"));
        ContentStore.AddTemplate("t_looks", "Edge materials/Peridot", Peridot, static () => MakeEdgeMaterial("EdgePeridot"));
    }

    /// <summary>
    /// Id, shown name and pattern are independent: "track.hexagons" is shown as "Hive".
    /// RewardLadder uses the id, so the shown name can change without touching the rewards. The
    /// plain one sets no material.
    /// </summary>
    public static TrackSkinConfig[] MakeSkins() =>
    [
        ItemContent.Make<TrackSkinConfig>("track.plain", "Plain"),
        ItemContent.Make<TrackSkinConfig>("track.hexagons", "Hive", static s => s.material.Guid = Hexagons),
        ItemContent.Make<TrackSkinConfig>("track.chevrons", "Runway", static s => s.material.Guid = Chevrons),
        ItemContent.Make<TrackSkinConfig>("track.waves", "Tide", static s => s.material.Guid = Waves),
        ItemContent.Make<TrackSkinConfig>("track.stars", "Firmament", static s => s.material.Guid = Stars),
        ItemContent.Make<TrackSkinConfig>("track.ripples", "Ripples", static s => s.material.Guid = Ripples),
        ItemContent.Make<TrackSkinConfig>("track.terrace", "Terrace", static s => s.material.Guid = Terrace),
        ItemContent.Make<TrackSkinConfig>("track.weave", "Weave", static s => s.material.Guid = Weave),
    ];

    /// <summary>
    /// Here the config refers to a template with two replacements, where a skin only has the guid
    /// of its material set. The strokes have no set, so no mark is replaced.
    /// </summary>
    public static TrackEdgeConfig[] MakeEdges() =>
    [
        ItemContent.Make<TrackEdgeConfig>("edge.strokes", "Strokes"),
        ItemContent.Make<TrackEdgeConfig>("edge.studs", "Studs",
            static e => e.replacementsSet = ItemContent.Refer(Studs)),
        ItemContent.Make<TrackEdgeConfig>("edge.rails", "Rails",
            static e => e.replacementsSet = ItemContent.Refer(Rails)),
        ItemContent.Make<TrackEdgeConfig>("edge.combs", "Combs",
            static e => e.replacementsSet = ItemContent.Refer(Combs)),
        ItemContent.Make<TrackEdgeConfig>("edge.blades", "Blades",
            static e => e.replacementsSet = ItemContent.Refer(Blades)),
        ItemContent.Make<TrackEdgeConfig>("edge.arrows", "Arrows",
            static e => e.replacementsSet = ItemContent.Refer(Arrows)),
    ];

    /// <summary>
    /// Works as MakeEdges does, but through baseReplacement, and each template holds a single
    /// replacement. Steel names none and keeps the material that is there.
    /// </summary>
    public static TrackEdgeMaterialConfig[] MakeEdgeMaterials() =>
    [
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.steel", "Steel"),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.copper", "Copper",
            static m => m.baseReplacement = ItemContent.Refer(Copper)),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.mint", "Mint",
            static m => m.baseReplacement = ItemContent.Refer(Mint)),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.pearl", "Pearl",
            static m => m.baseReplacement = ItemContent.Refer(Pearl)),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.gold", "Gold",
            static m => m.baseReplacement = ItemContent.Refer(Gold)),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.amethyst", "Amethyst",
            static m => m.baseReplacement = ItemContent.Refer(Amethyst)),
        ItemContent.Make<TrackEdgeMaterialConfig>("edgematerial.peridot", "Peridot",
            static m => m.baseReplacement = ItemContent.Refer(Peridot)),
    ];

    /// <summary>Only its pattern is used.</summary>
    private static Material MakeSkin(string name, Func<Texture> pattern, float tiles)
    {
        // The track is taken to be 4.7 times as long as it is wide, so that a pattern is not
        // stretched along it.
        const float LengthToWidth = 4.7f;
        // A copy of the common surface: setting the pattern on the loaded material itself would
        // change it for everything that uses it.
        var skin = new Material(ContentStore.Load<Material>("materials", "track/Surface")!) { Name = name };
        skin.SetTexture(ShaderIds.Of("_PatternMap"), pattern());
        // Repeats across and along, then no offset. Hexagons with 2.5 repeat 2.5 times across and
        // 11.75 times along; Waves with 1 repeat 4.7 times along.
        skin.SetVector(ShaderIds.Of("_PatternMap_ST"), new Vector4(tiles, tiles * LengthToWidth, 0f, 0f));
        skin.SetFloat(ShaderIds.Of("_PatternOpacity"), 2.2f);
        return skin;
    }

    /// <summary>
    /// The meshes are made inside the factory, not when the edge is registered. The lambda can't be
    /// static like the others, since it needs the name and the maker.
    /// </summary>
    private static void AddEdge(string name, string guid, Func<(Mesh Strong, Mesh Weak)> make) =>
        ContentStore.AddTemplate("t_looks", "Edges/" + name, guid, () =>
        {
            var (strong, weak) = make();
            // These keys, like "EdgeMaterial" below, name what is replaced. They are plain text,
            // so a misspelt one is not noticed by the compiler.
            return MakeSet(name, new() { key = "StrongTick", asset = strong }, new() { key = "WeakTick", asset = weak });
        });

    private static SceneObject MakeEdgeMaterial(string name)
    {
        var material = ContentStore.Load<Material>("materials", "track/" + name);
        // The loaded material is put in as it is, without a copy, since nothing on it is changed.
        // The type is written out because with a single argument a bare new() could also be read
        // as the list itself.
        return MakeSet(name, new AssetReplacement { key = "EdgeMaterial", asset = material });
    }

    /// <summary>
    /// The compiler makes a new list for each call with separate replacements, so the set can keep
    /// it without sharing it with another template.
    /// </summary>
    private static SceneObject MakeSet(string name, params List<AssetReplacement> replacements)
    {
        var template = new SceneObject(name);
        template.Add<AssetReplacementSet>().replacements = replacements;
        return template;
    }
}
