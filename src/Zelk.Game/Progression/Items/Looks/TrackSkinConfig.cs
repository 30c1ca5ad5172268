/*
 * Describes one track pattern by a single material, which is listed for loading whether or not it
 * is set.
 */
namespace GameSystems.ItemConfig;

/// <summary>The pattern of the track.</summary>
[StoredType("TrackSkinConfig")]
public sealed class TrackSkinConfig : IdentifiableConfigBase
{
    public MaterialAssetReference material = new();

    public override void GetReferences(List<AssetReference> references) => references.Add(material);

    public override IUnlockable GenerateUnlockable() => new UnlockableTrackSkin { ConfigId = new(id) };
}
