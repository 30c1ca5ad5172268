/*
 * Picks the values for a shader property and leaves blending and writing to the derived class.
 */
namespace Zelk.Rendering;

public abstract class MaterialPropertyVariable<T> : MaterialPropertyVariableBase
{
    public ShaderPropertyId propertyId = new();

    /// <summary>An index past either end means the value there.</summary>
    public T?[] values = [default];

    /// <summary>
    /// With three values, an index of 5 reads the third, so a variable with a single value keeps it
    /// in all looks.
    /// </summary>
    public sealed override void ApplyToBlock(PropertyBlock block, int fromIndex, int toIndex, float blendAmount) =>
        ApplyToBlock(block, GetBlend(
            values.GetClampedElementOrDefault(fromIndex), values.GetClampedElementOrDefault(toIndex), blendAmount));

    public sealed override void ApplyToMaterial(Material material) =>
        ApplyToMaterial(material, values.GetFirstElementOrDefault());

    protected abstract T? GetBlend(T? a, T? b, float blendAmount);

    protected abstract void ApplyToBlock(PropertyBlock block, T? value);

    protected abstract void ApplyToMaterial(Material material, T? value);
}
