/*
 * Blends and writes colours for MaterialPropertyVariable; a block takes the value's own alpha.
 */
namespace Zelk.Rendering;

/// <summary>A colour. A material keeps the opacity that it has.</summary>
public class ColorVariable : MaterialPropertyVariable<Color>
{
    protected override Color GetBlend(Color a, Color b, float blendAmount) => Color.Lerp(a, b, blendAmount);

    protected override void ApplyToBlock(PropertyBlock block, Color value) => block.SetColor(propertyId.Id, value);

    /// <summary>
    /// A value with alpha 1 is written as 0.3 to a material whose alpha is 0.3.
    /// </summary>
    protected override void ApplyToMaterial(Material material, Color value) =>
        material.SetColor(propertyId.Id, value.WithAlpha(material.GetColor(propertyId.Id).a));
}
