namespace Zelk.UI;

/// <summary>A text in the world, with a font by name and a colour of a palette.</summary>
public class CustomText : SdfWorldText, ICustomText, IRenderMaskAssignable
{
    [Stored] private string? fontName;

    public CustomText() => Hooks = new CustomTextHelper(this);

    public string? FontName
    {
        get => fontName;
        set
        {
            if (Utils.UpdateClass(ref fontName, value))
                Helper.SetFont();
        }
    }

    public float SpriteResolutionScale => 2f;

    public CustomTextHelper Helper => (CustomTextHelper)Hooks!;

    public void SetRenderingLayerMask(uint mask) => TextRenderer.RenderingLayerMask = mask;
}
