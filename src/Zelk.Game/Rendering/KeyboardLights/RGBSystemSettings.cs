namespace Zelk.Rendering;

public sealed class RGBSystemSettings : DataAsset
{
    /// <summary>Small figures before a camera of their own, whose picture the lights show.</summary>
    public SceneObject? rgbKeyboardTemplate;
}
