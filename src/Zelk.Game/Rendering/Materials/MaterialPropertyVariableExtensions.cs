/*
 * Applies whole lists of variables to a block or a material, and sets single properties where an
 * id of 0 means none.
 */
namespace Zelk.Rendering;

public static class MaterialPropertyVariableExtensions
{
    /// <summary>
    /// A read-only span of the base type accepts arrays of derived variables, such as
    /// ColorVariable[].
    /// </summary>
    public static void ApplyVariables(
        this PropertyBlock block, int fromIndex, int toIndex, float blendAmount,
        ReadOnlySpan<MaterialPropertyVariableBase> variables)
    {
        foreach (var variable in variables)
            variable.ApplyToBlock(block, fromIndex, toIndex, blendAmount);
    }

    public static void ApplyVariables(this Material material, ReadOnlySpan<MaterialPropertyVariableBase> variables)
    {
        foreach (var variable in variables)
            variable.ApplyToMaterial(material);
    }

    public static void SetValue(this Material material, ShaderPropertyId property, float value)
    {
        if (property.Id != 0)
            material.SetFloat(property.Id, value);
    }

    /// <summary>Only where the shader has such a property, whose fourth number stays.</summary>
    public static void SetValue(this Material material, ShaderPropertyId property, Vector4 value)
    {
        // Writing (1, 2, 3, 9) over a fourth number of 0.5 gives (1, 2, 3, 0.5).
        if (property.Id != 0 && material.HasVector(property.Id))
            material.SetVector(property.Id, value with { W = material.GetVector(property.Id).W });
    }
}
