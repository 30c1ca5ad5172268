namespace Zelk.Backgrounds;

/// <summary>
/// Lets an animation write up to four values of materials, on copies that belong to these renderers alone.
/// </summary>
public sealed class AnimateMaterialInstanceProperties : Behaviour
{
    /// <summary>All show the first one's copy.</summary>
    public bool copyFirstMaterialToTheRest;
    public Renderer?[] renderers = [];
    public PropertyName property1 = new(), property2 = new(), property3 = new(), property4 = new();
    public Vector4 value1, value2, value3, value4;

    protected override void OnEnable() => UpdateValues();

    protected override void OnAnimated() => UpdateValues();

    private void UpdateValues()
    {
        Material? first = null;
        foreach (var renderer in renderers)
        {
            if (!renderer.IsAlive()) continue;
            if (copyFirstMaterialToTheRest && first != null)
            {
                renderer.SharedMaterial = first;
                continue;
            }
            first = renderer.Material;
            property1.ApplyTo(first, value1);
            property2.ApplyTo(first, value2);
            property3.ApplyTo(first, value3);
            property4.ApplyTo(first, value4);
        }
    }

    public sealed class PropertyName
    {
        public string property = "";

        private int? _propertyId;

        public int PropertyId => _propertyId ??= ShaderIds.Of(property);

        /// <summary>As what the shader takes it for: a colour, a vector or a number.</summary>
        public void ApplyTo(Material? material, Vector4 value)
        {
            if (!material.IsAlive() || property == "") return;
            if (material.HasColor(PropertyId)) material.SetColor(PropertyId, value);
            else if (material.HasVector(PropertyId)) material.SetVector(PropertyId, value);
            else if (material.HasFloat(PropertyId)) material.SetFloat(PropertyId, value.X);
        }
    }
}
