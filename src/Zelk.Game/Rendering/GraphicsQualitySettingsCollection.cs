namespace Zelk.Rendering;

[StoredType("GraphicsQualitySettingsCollection")]
public sealed class GraphicsQualitySettingsCollection : DataAsset
{
    /// <summary>By the stored graphics level.</summary>
    public GraphicsQualitySettings[] graphicsSettings = [];
}
