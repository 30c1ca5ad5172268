namespace Zelk.Rendering;

/// <summary>A shader property with a value for each of several looks.</summary>
public abstract class MaterialPropertyVariableBase
{
    /// <summary>Writes what lies between two of the values.</summary>
    public abstract void ApplyToBlock(PropertyBlock block, int fromIndex, int toIndex, float blendAmount);

    /// <summary>Writes the first value.</summary>
    public abstract void ApplyToMaterial(Material material);
}
