namespace Zelk.Rendering;

public partial class GraphicsSystem
{
    static GraphicsSystem() => StaticState.OnReset(static () => Settings = null);

    public static GraphicsSystemSettings? Settings { get; set; }

    /// <summary>The variant of a material with these changes; the material itself when there is none.</summary>
    public static Material? GetModifiedMaterial(Material? baseMaterial, ShaderModValues modValues) => baseMaterial;
}
