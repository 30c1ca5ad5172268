namespace Zelk.UI;

/// <summary>A text on a canvas, with a font by name and a colour of a palette.</summary>
public class CustomUIText : SdfUiText, ICustomText
{
    [Stored] private string? fontName;

    public CustomUIText() => Hooks = new CustomTextHelper(this);

    public string? FontName
    {
        get => fontName;
        set
        {
            if (Utils.UpdateClass(ref fontName, value))
                Helper.SetFont();
        }
    }

    public float SpriteResolutionScale => SceneObjectsToRenderTexture.GetResolutionScale(this);

    public CustomTextHelper Helper => (CustomTextHelper)Hooks!;

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        foreach (var child in Transform.EachChildTransform())
        {
            if ((child!.SceneObject.HideFlags & HideFlags.DontSave) != 0)
                child.SceneObject.GetOrAdd<CustomTextSubMesh>();
        }
    }
}
