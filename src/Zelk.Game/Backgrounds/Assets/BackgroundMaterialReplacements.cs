namespace Zelk.Backgrounds;

/// <summary>The materials that a background shows in place of others.</summary>
public sealed class BackgroundMaterialReplacements
{
    private readonly (Material? original, Material? replacement)[] _pairs;

    public BackgroundMaterialReplacements(IReadOnlyList<BackgroundMaterialReplacementSettings>? settings)
    {
        _pairs = new (Material?, Material?)[settings.GetLengthOrZero()];
        for (var i = 0; i < _pairs.Length; i++)
            _pairs[i] = (settings![i].materialToReplace, settings[i].materialAssetReference.GetLoadedAsset());
    }

    public int Count => _pairs.Length;

    /// <summary>The first replacement counts.</summary>
    public Material? GetModifiedMaterial(Material? material, ref bool changed)
    {
        foreach (var (original, replacement) in _pairs)
        {
            if (!ReferenceEquals(original, material)) continue;
            changed = true;
            return replacement;
        }
        return material;
    }

    /// <summary>For meshes and particles alike.</summary>
    public void ModifyRenderer(Renderer renderer)
    {
        var changed = false;
        using var materials = ListPool<Material?>.GetBorrowBlock();
        foreach (var material in renderer.SharedMaterials) materials.Add(GetModifiedMaterial(material, ref changed));
        if (changed) renderer.SharedMaterials = materials.List;
    }
}
