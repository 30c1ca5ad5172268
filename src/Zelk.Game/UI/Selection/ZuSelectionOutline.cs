/*
 * Supplies the graphic with a copy of its material that carries the selection amount and the phase
 * of the running outline. OnAnimated marks the material dirty, which leads the graphic to ask
 * GetModifiedMaterial again. The copy is kept between calls and belongs to this component, which
 * destroys it.
 */
namespace Zelk.UI;

/// <summary>Lets the outline of what is selected run round it. Without selection there is none.</summary>
public sealed class ZuSelectionOutline : Behaviour, IMaterialModifier
{
    private const float CyclesPerSecond = 0.25f;
    private static readonly int SelectionParamsId = ShaderIds.Of("_SelectionParams");

    /// <summary>From 0 to 1. Clips write it.</summary>
    public float selectionAmount;

    [NotStored] private Material? _baseMaterial, _materialOverride;

    public Material? GetModifiedMaterial(Material baseMaterial)
    {
        if (selectionAmount <= 0f) return null;
        if (!baseMaterial.Has(SelectionParamsId)) return baseMaterial;
        // A copy fits only the material it was made from; for another one it is destroyed and made
        // anew.
        if (_baseMaterial != baseMaterial || !_materialOverride.IsAlive())
        {
            if (_materialOverride.IsAlive()) DestroyNow(_materialOverride);
            (_baseMaterial, _materialOverride) = (baseMaterial, new Material(baseMaterial));
        }
        // One round takes four seconds: at 10 seconds the product is 2.5 and the phase 0.5. It is
        // wrapped before the cast to float, which would lose precision as the time grows.
        var phase = (float)(Clock.UnscaledNow * CyclesPerSecond % 1.0);
        _materialOverride.SetVector(SelectionParamsId, new Vector4(selectionAmount, phase, 0f, 0f));
        return _materialOverride;
    }

    public void ApplyMaterialProperty() => SceneObject.Get<Graphic>()?.SetMaterialDirty();

    protected override void OnAnimated() => ApplyMaterialProperty();

    protected override void OnDestroy()
    {
        if (_materialOverride.IsAlive()) DestroyNow(_materialOverride);
    }
}
