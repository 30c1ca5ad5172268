namespace Zelk.UI;

/// <summary>A text on a canvas, with a font by name and a colour of a palette.</summary>
public class CustomUIText : SdfUiText, ICustomText
{
    [Stored] private string? fontName;

    private readonly CustomTextHelper _helper;

    public CustomUIText() => _helper = new CustomTextHelper(this);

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

    protected override Color32 LetterColor => CustomTextHelper.GetLetterColor(VertexColor);

    public void ForceVertexUpdate()
    {
        HavePropertiesChanged = true;
        SetVerticesDirty();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _helper.Awake();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _helper.UpdateActiveRenderedSprites();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _helper.UpdateActiveRenderedSprites();
    }

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        foreach (var child in Transform.EachChildTransform())
        {
            if ((child!.SceneObject.HideFlags & HideFlags.DontSave) != 0)
                child.SceneObject.GetOrAdd<CustomTextSubMesh>();
        }
    }

    public override void Rebuild(CanvasPhase phase)
    {
        base.Rebuild(phase);
        _helper.UpdateIfNeeded();
    }

    protected override void GenerateTextMesh()
    {
        _helper.PreGenerateTextMesh();
        base.GenerateTextMesh();
        _helper.TextMeshGenerated();
    }

    protected override void FillCharacterVertices(TextInfo info, int index, Span<UiVertex> quad) =>
        _helper.FillCharacterVertexBuffers(quad);

    protected override void FillSpriteVertices(TextInfo info, int index, Span<UiVertex> quad) =>
        _helper.FillSpriteVertexBuffers(info, index, quad);
}
