namespace Zelk.UI;

/// <summary>A text in the world, with a font by name and a colour of a palette.</summary>
public class CustomText : SdfWorldText, ICustomText, IRenderMaskAssignable
{
    [Stored] private string? fontName;

    private readonly CustomTextHelper _helper;

    public CustomText() => _helper = new CustomTextHelper(this);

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

    protected override Color32 LetterColor => CustomTextHelper.GetLetterColor(VertexColor);

    public void SetRenderingLayerMask(uint mask) => TextRenderer.RenderingLayerMask = mask;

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
