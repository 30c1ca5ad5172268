namespace Zelk.Backgrounds;

/// <summary>A material that a background shows in place of another.</summary>
public class BackgroundMaterialReplacementSettings
{
    public Material? materialToReplace;
    public MaterialAssetReference? materialAssetReference;
}
