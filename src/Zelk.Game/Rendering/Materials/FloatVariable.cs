/*
 * Blends and writes plain numbers, never past either value: from 2 to 4, a blendAmount of 1.5
 * gives 4.
 */
namespace Zelk.Rendering;

public class FloatVariable : MaterialPropertyVariable<float>
{
    protected override float GetBlend(float a, float b, float blendAmount) => MathUtils.LerpClamped(a, b, blendAmount);

    protected override void ApplyToBlock(PropertyBlock block, float value) => block.SetFloat(propertyId.Id, value);

    protected override void ApplyToMaterial(Material material, float value) => material.SetFloat(propertyId.Id, value);
}
