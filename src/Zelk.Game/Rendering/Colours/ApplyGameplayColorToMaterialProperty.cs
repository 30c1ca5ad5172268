/*
 * Writes note colours into a property block and sets that block on one renderer. ColourFollower
 * calls ApplyColor when the object is created and when its note colour changes, and OnEnable
 * applies the colours once more. Floats and vectors set from outside go into the same block, so
 * they stay in force when the colours are written again.
 */
namespace Zelk.Rendering;

/// <summary>Colours properties of one renderer, and leaves the material to the others that share it.</summary>
public sealed class ApplyGameplayColorToMaterialProperty : ColourFollower
{
    public struct MaterialColorProperty
    {
        public GameplayColorType colorTextureType;
        public string propertyName;
    }

    public Renderer? applyToRenderer;
    public MaterialColorProperty[] colorProperties = [];
    [NotStored] private readonly PropertyBlock _propertyBlock = new();

    public void SetFloatProperty(int id, float value)
    {
        _propertyBlock.SetFloat(id, value);
        applyToRenderer.Alive()?.SetBlock(_propertyBlock);
    }

    public void SetVectorProperty(int id, Vector4 value)
    {
        _propertyBlock.SetVector(id, value);
        applyToRenderer.Alive()?.SetBlock(_propertyBlock);
    }

    protected override void ApplyColor(GameplayColorBlend blend)
    {
        // Without a live renderer the block is left as it was.
        if (!applyToRenderer.IsAlive()) return;
        foreach (var property in colorProperties)
            _propertyBlock.SetColor(ShaderIds.Of(property.propertyName), blend.GetColor(property.colorTextureType));
        applyToRenderer.SetBlock(_propertyBlock);
    }

    protected override void OnEnable() => Apply();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        applyToRenderer.Alive()?.SetBlock(null);
    }
}
