/*
 * Blends two vectors by a share held between 0 and 1, so that 1.5 gives the second one, and writes
 * all four numbers to a property block.
 */
namespace Zelk.Rendering;

/// <summary>A vector. A material keeps the fourth number that it has.</summary>
public class VectorVariable : MaterialPropertyVariable<Vector4>
{
    protected override Vector4 GetBlend(Vector4 a, Vector4 b, float blendAmount) =>
        Vector4.Lerp(a, b, blendAmount.Clamp01());

    protected override void ApplyToBlock(PropertyBlock block, Vector4 value) => block.SetVector(propertyId.Id, value);

    protected override void ApplyToMaterial(Material material, Vector4 value) =>
        material.SetVector(propertyId.Id, value with { W = material.GetVector(propertyId.Id).W });
}
