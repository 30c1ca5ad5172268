namespace Zelk.UI;

/// <summary>A text in the world, with a font by name and a colour of a palette.</summary>
public class CustomText : SdfWorldText, ICustomText, IRenderMaskAssignable
{
    [Stored] private string? fontName;
    private readonly CustomTextHelper _helper;

    public CustomText() => Hooks = _helper = new CustomTextHelper(this);

    public string? FontName
    {
        get => fontName;
        set
        {
            if (Utils.UpdateClass(ref fontName, value))
                _helper.SetFont();
        }
    }

    public float SpriteResolutionScale => 2f;

    public CustomTextHelper Helper => _helper;

    public void SetRenderingLayerMask(uint mask) => TextRenderer.RenderingLayerMask = mask;
}
