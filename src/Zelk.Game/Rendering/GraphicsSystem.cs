using System.Diagnostics.CodeAnalysis;

namespace Zelk.Rendering;

public partial class GraphicsSystem : GameSystemSingleton<GraphicsSystem, GraphicsSystemSettings>
{
    /// <summary>Lets a shader read the vertex colour as a place in a palette.</summary>
    public const string PaletteKeyword = "USE_PALETTE";

    public static Texture BlackTexture => Settings?.blackTexture.Alive() ?? Texture.Black;

    public static Texture WhiteTexture => Settings?.whiteTexture.Alive() ?? Texture.White;

    public static bool TryGetGraphicsQualitySettingsCollection(
        [NotNullWhen(true)] out GraphicsQualitySettingsCollection? graphicsQualitySettingsCollection) =>
        (graphicsQualitySettingsCollection = Settings.Alive()?.graphicsQualityCollection.Alive()) is not null;

    /// <summary>The variant of a material with these changes; the material itself until the settings are there.</summary>
    public static Material? GetModifiedMaterial(Material? baseMaterial, ShaderModValues modValues) =>
        Settings?.boostColorShaderModifications.Alive() is { } modifications
            ? modifications.GetModifiedMaterial(baseMaterial, modValues)
            : baseMaterial;
}
