/*
 * Picks the scene object that gives track edges their material, by the edge shape in use: a
 * specific entry if one names the shape, else the base.
 */
namespace GameSystems.ItemConfig;

/// <summary>What the edges of the track are made of.</summary>
[StoredType("TrackEdgeMaterialConfig")]
public sealed class TrackEdgeMaterialConfig : IdentifiableConfigBase
{
    public struct ForTrackEdges
    {
        public TrackEdgeConfigId[] trackEdges;
        public SceneObjectAssetReference? replacement;
    }

    /// <summary>Some shapes need a material of their own.</summary>
    public ForTrackEdges[] specificReplacements = [];
    public SceneObjectAssetReference baseReplacement = new();

    public SceneObjectAssetReference? GetReplacement(TrackEdgeConfigId trackEdge)
    {
        // The first entry that names the shape wins, even if its replacement is null; the base is
        // not used then. A null array of shapes matches nothing.
        foreach (var specific in specificReplacements)
            if (Array.IndexOf(specific.trackEdges ?? [], trackEdge) >= 0) return specific.replacement;
        return baseReplacement;
    }

    public override void GetReferences(List<AssetReference> references)
    {
        references.Add(baseReplacement);
        foreach (var specific in specificReplacements)
            if (specific.replacement is { } replacement) references.Add(replacement);
    }

    public override IUnlockable GenerateUnlockable() => new UnlockableTrackEdgeMaterial { ConfigId = new(id) };
}
