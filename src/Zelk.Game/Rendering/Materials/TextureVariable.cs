namespace Zelk.Rendering;

/// <summary>A texture. Two don't mix: the second one shows when the blend has reached it.</summary>
public class TextureVariable : MaterialPropertyVariable<Texture>
{
    protected override Texture? GetBlend(Texture? a, Texture? b, float blendAmount) => blendAmount < 1f ? a : b;

    protected override void ApplyToBlock(PropertyBlock block, Texture? value) => block.SetTexture(propertyId.Id, value);

    protected override void ApplyToMaterial(Material material, Texture? value) =>
        material.SetTexture(propertyId.Id, value);
}
