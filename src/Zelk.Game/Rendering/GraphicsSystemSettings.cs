namespace Zelk.Rendering;

[StoredType("GraphicsSystemSettings")]
public partial class GraphicsSystemSettings : DataAsset
{
    public GraphicsQualitySettingsCollection? graphicsQualityCollection;

    /// <summary>The default materials of the shapes that menus are made of.</summary>
    public Material? slantedRectangleMaterial;
    public Material? roundedPolygonMaterial;
    public Material? roundedMaskMaterial;

    /// <summary>What is painted on the track.</summary>
    public ShaderAsMaterial unlitColoredInstanced;
    public ShaderAsMaterial unlitVertexColoredInstanced;
    public ShaderAsMaterial freestyleSectionStripMaterial;
    public Material? corkscrewMaterial;
    public Material? scratchTrackMaterial;
    public Material? beatHoldMaterial;
    public Material? beatHoldReleaseMaterial;

    /// <summary>In place of a picture that is missing.</summary>
    public Texture? blackTexture, whiteTexture;

    /// <summary>How materials change when they shall glow or read palettes.</summary>
    public ShaderModificationCollection? boostColorShaderModifications;
}
