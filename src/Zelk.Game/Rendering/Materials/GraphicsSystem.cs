namespace Zelk.Rendering;

public partial class GraphicsSystem : GameSystemSingleton<GraphicsSystem, GraphicsSystemSettings>
{
    /// <summary>Lets a shader read the vertex colour as a place in a palette.</summary>
    public const string PaletteKeyword = "USE_PALETTE";

    /// <summary>The variant of a material with these changes; the material itself until the settings are there.</summary>
    public static Material? GetModifiedMaterial(Material? baseMaterial, ShaderModValues modValues) =>
        Settings?.boostColorShaderModifications.Alive() is { } modifications
            ? modifications.GetModifiedMaterial(baseMaterial, modValues)
            : baseMaterial;
}
