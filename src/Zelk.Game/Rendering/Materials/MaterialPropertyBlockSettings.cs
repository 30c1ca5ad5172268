/*
 * Holds the variables of a material by kind and writes a blend of two looks into a property block.
 * The same two indices go to all four lists, so one index should mean the same look in each
 * variable.
 */
namespace Zelk.Rendering;

/// <summary>Values for everything that is drawn with one material, for each of several looks.</summary>
[StoredType("MaterialPropertyBlockSettings")]
public class MaterialPropertyBlockSettings : DataAsset
{
    public Material? material;
    public ColorVariable[] colorVariables = [];
    public VectorVariable[] vectorVariables = [];
    public FloatVariable[] floatVariables = [];
    public TextureVariable[] textureVariables = [];

    public void FillMaterialPropertyBlock(PropertyBlock block, int fromIndex, int toIndex, float blendAmount)
    {
        // Otherwise values from an earlier fill would remain.
        block.Clear();
        block.ApplyVariables(fromIndex, toIndex, blendAmount, floatVariables);
        block.ApplyVariables(fromIndex, toIndex, blendAmount, colorVariables);
        block.ApplyVariables(fromIndex, toIndex, blendAmount, vectorVariables);
        block.ApplyVariables(fromIndex, toIndex, blendAmount, textureVariables);
    }
}
