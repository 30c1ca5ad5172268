/*
 * Joins a canvas text to its CustomTextHelper, which receives the text's hooks and sets its font
 * whenever the name changes.
 */
namespace Zelk.UI;

/// <summary>A text on a canvas, with a font by name and a colour of a palette.</summary>
public class CustomUIText : SdfUiText, ICustomText
{
    [Stored] private string? fontName;
    private readonly CustomTextHelper _helper;

    public CustomUIText() => Hooks = _helper = new CustomTextHelper(this);

    public string? FontName
    {
        get => fontName;
        set
        {
            if (Utils.UpdateClass(ref fontName, value))
                _helper.SetFont();
        }
    }

    public float SpriteResolutionScale => SceneObjectsToRenderTexture.GetResolutionScale(this);

    public CustomTextHelper Helper => _helper;

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        foreach (var child in Transform.EachChildTransform())
        {
            // Only children flagged as not saved get the component that takes over the palette;
            // GetOrAdd keeps repeated calls from adding a second one.
            if ((child!.SceneObject.HideFlags & HideFlags.DontSave) != 0)
                child.SceneObject.GetOrAdd<CustomTextSubMesh>();
        }
    }
}
