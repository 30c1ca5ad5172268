namespace Zelk.UI;

/// <summary>Lets a part of a text that has a material of its own take the palette of the text above it.</summary>
public class CustomTextSubMesh : Component, IMaterialModifier
{
    public Material? GetModifiedMaterial(Material baseMaterial) =>
        Transform.Parent.TryGetComponentOrNull<HdrMeshEffect>(out var effect)
            ? effect.GetModifiedMaterial(baseMaterial)
            : baseMaterial;
}
