namespace GameSystems.ItemConfig;

/// <summary>The look of a wheel.</summary>
[StoredType("WheelVisualConfig")]
public sealed class WheelVisualConfig : IdentifiableConfigBase
{
    /// <summary>Holds the meshes and materials that the wheel's parts take on.</summary>
    public SceneObjectAssetReference replacementsSet = new();

    /// <summary>How far what stands at the bottom of the display moves up for it.</summary>
    public float hudOffset;

    public override void GetReferences(List<AssetReference> references) => references.Add(replacementsSet);

    public override IUnlockable GenerateUnlockable() => new UnlockableWheel { ConfigId = new(id) };
}
