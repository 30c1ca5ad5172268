namespace Brenko.Utility;

/// <summary>Changes to materials that may be missing.</summary>
public static class MaterialUtils
{
    public static void SetKeywordEnabled(this Material? material, string keyword, bool enable) =>
        material.Alive()?.SetKeyword(keyword, enable);

    /// <summary>On the renderer's own copy of its material.</summary>
    public static void SetMaterialValue(this Renderer? renderer, int propertyId, Vector4 value)
    {
        if (renderer.Alive()?.SharedMaterial.IsAlive() == true)
            renderer!.Material.SetVector(propertyId, value);
    }

    public static Texture? GetTextureOrDefault(this Material? material, int propertyId) =>
        material.Alive()?.GetTexture(propertyId);
}
