namespace Zelk.Backgrounds;

/// <summary>
/// The materials that a background shows in place of others. Two that replace the same are equal: each load of a song makes
/// its own, and what was prepared for one serves the next.
/// </summary>
public sealed class BackgroundMaterialReplacements : IEquatable<BackgroundMaterialReplacements>
{
    private readonly (Material? original, Material? replacement)[] _pairs;

    public BackgroundMaterialReplacements(IReadOnlyList<BackgroundMaterialReplacementSettings>? settings)
    {
        _pairs = new (Material?, Material?)[settings.GetLengthOrZero()];
        for (var i = 0; i < _pairs.Length; i++)
            _pairs[i] = (settings![i].materialToReplace, settings[i].materialAssetReference.GetLoadedAsset());
    }

    public int Count => _pairs.Length;

    public bool Equals(BackgroundMaterialReplacements? other) => other != null && _pairs.AsSpan().SequenceEqual(other._pairs);

    public override bool Equals(object? other) => Equals(other as BackgroundMaterialReplacements);

    public override int GetHashCode()
    {
        var hash = new HashCode();
        foreach (var pair in _pairs) hash.Add(pair);
        return hash.ToHashCode();
    }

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
