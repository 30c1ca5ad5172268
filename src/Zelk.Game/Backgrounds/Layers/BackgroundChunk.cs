/*
 * Sorts the renderers below it by shared material once, in OnStart; ApplyMaterialChanges then
 * fills the one property block of each material concerned and sets it on all renderers of that
 * group. Before OnStart, or for a material that no group has, a call changes nothing.
 */
namespace Zelk.Backgrounds;

/// <summary>Changes the look of everything below it that is drawn with the same material.</summary>
public sealed class BackgroundChunk : Behaviour
{
    public BackgroundActiveLayer? backgroundLayer;

    private readonly Dictionary<Material, (List<Renderer> renderers, PropertyBlock block)> _groups = [];

    public void ApplyMaterialChanges(
        MaterialPropertyBlockSettings[]? settings, int fromIndex, int toIndex, float blendAmount)
    {
        foreach (var entry in settings ?? [])
        {
            if (entry.material.Alive() is not { } material || !_groups.TryGetValue(material, out var group)) continue;
            entry.FillMaterialPropertyBlock(group.block, fromIndex, toIndex, blendAmount);
            foreach (var renderer in group.renderers) renderer.SetBlock(group.block);
        }
    }

    protected override void OnStart()
    {
        using var renderers = ListPool<Renderer>.GetBorrowBlock();
        // Inactive ones are included because the groups are built only once: a renderer that is
        // switched on later would otherwise be left out.
        SceneObject.GetAllInDescendants(renderers.List, inactiveToo: true);
        foreach (var renderer in renderers.List)
        {
            if (renderer.SharedMaterial is not { } material) continue;
            if (!_groups.TryGetValue(material, out var group)) _groups.Add(material, group = ([], new PropertyBlock()));
            group.renderers.Add(renderer);
        }
    }
}
