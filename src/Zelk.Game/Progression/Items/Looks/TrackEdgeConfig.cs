/*
 * Describes one shape of track edge by a single scene object, which is listed for loading whether
 * or not it is set.
 */
namespace GameSystems.ItemConfig;

/// <summary>The shape of the track's edges.</summary>
[StoredType("TrackEdgeConfig")]
public sealed class TrackEdgeConfig : IdentifiableConfigBase
{
    public SceneObjectAssetReference replacementsSet = new();

    public override void GetReferences(List<AssetReference> references) => references.Add(replacementsSet);

    public override IUnlockable GenerateUnlockable() => new UnlockableTrackEdge { ConfigId = new(id) };
}
