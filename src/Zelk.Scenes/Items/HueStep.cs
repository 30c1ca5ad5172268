namespace Zelk.Scenes;

/// <summary>A shape in a pure colour that no palette holds.</summary>
internal sealed class HueStep : Behaviour
{
    public float hue;

    protected override void OnStart()
    {
        if (SceneObject.Get<SlantedRectangle>() is not { DefaultMaterial: { } shared } shape) return;
        shape.Material = new Material(shared);
        shape.Material.SetColor(ShaderIds.Of("_Color"), ColorUtils.HSLAToRGBA(hue, 0.9f, 0.55f, 1f));
    }
}
