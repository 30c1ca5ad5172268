namespace Zelk.Rendering;

public partial class GraphicsSystem : GameSystemSingleton<GraphicsSystem, GraphicsSystemSettings>
{
    /// <summary>Lets a shader read the vertex colour as a place in a palette.</summary>
    public const string PaletteKeyword = "USE_PALETTE";

    private static readonly Dictionary<(Material, ShaderModValues), Material> Variants = [];

    static GraphicsSystem() => StaticState.OnReset(Variants.Clear);

    /// <summary>The variant of a material with these changes, made when it is first asked for.</summary>
    public static Material? GetModifiedMaterial(Material? baseMaterial, ShaderModValues modValues)
    {
        if (!baseMaterial.IsAlive())
            return baseMaterial;
        if (Settings?.boostColorShaderModifications.Alive() is { } modifications)
            return modifications.GetModifiedMaterial(baseMaterial, modValues);
        if (Variants.TryGetValue((baseMaterial, modValues), out var known))
            return known;
        var variant = new Material(baseMaterial);
        variant.EnableKeyword(PaletteKeyword);
        modValues.ApplyKeywordsToMaterial(variant);
        return Variants[(baseMaterial, modValues)] = variant;
    }
}
