/*
 * Recolours a graphic by writing the palette place into red and green of its vertices, and hands
 * its keywords to the material. The setters store a value and call SetDirty, after which the mesh
 * and material are asked for again through ModifyMesh and GetModifiedMaterial. A text is told
 * through its own flag or update call, because it writes the colours of its letters itself.
 * OnAnimated catches fields that changed without a setter by comparing them with the settings last
 * seen.
 */
namespace Zelk.UI;

/// <summary>Gives any graphic or text on its object a colour of a palette, and a material that can glow.</summary>
public class HdrMeshEffect : MeshEffect, IPaletteColorizer, IMaterialModifier
{
    private readonly record struct Settings(ColorPalette? Palette, float ColorIndex, string? Keywords);

    [Stored] private ColorPalette? palette;
    [Stored] private float colorIndex;
    [Stored] private string? m_additionalKeywords;

    /// <summary>Also tells the shader where in the graphic each vertex lies.</summary>
    public bool assignNormalizedPosToUV0zw;

    private SdfText? _textComponent;
    /// <summary>
    /// Null after enabling, so the next OnAnimated finds a difference and refreshes even if no
    /// setting has changed.
    /// </summary>
    private Settings? _renderedWithSettings;

    public ColorPalette? Palette
    {
        get => palette;
        set
        {
            if (Utils.SetIfDifferent(ref palette, value))
                SetDirty();
        }
    }

    public float ColorIndex
    {
        get => colorIndex;
        set
        {
            if (Utils.UpdateValue(ref colorIndex, value))
                SetDirty();
        }
    }

    /// <summary>More shader keywords for the material, separated by ";".</summary>
    public string? AdditionalKeywords
    {
        get => m_additionalKeywords;
        set
        {
            // Keywords touch the material and not the vertices, so the mesh is left alone.
            if (Utils.UpdateClass(ref m_additionalKeywords, value))
                Graphic?.SetMaterialDirty();
        }
    }

    /// <summary>The colour of the graphic itself.</summary>
    public Color Tint
    {
        get => Graphic?.Color ?? Color.White;
        set
        {
            if (Graphic is { } graphic)
                graphic.Color = value;
        }
    }

    public float Alpha { get => Tint.a; set => Tint = Tint.WithAlpha(value); }

    public ShaderModValues ShaderModValues => new(1, m_additionalKeywords);

    public static float GetMaxRGBChannel(Color color) => color.MaxComponent;

    public Material? GetModifiedMaterial(Material baseMaterial) =>
        GraphicsSystem.GetModifiedMaterial(baseMaterial, ShaderModValues) ?? baseMaterial;

    /// <summary>Texts colour their own letters.</summary>
    public override void ModifyMesh(MeshBuilder mesh)
    {
        // One place serves the whole mesh. With palette number 1 and index 2.5 it is 1 * 8 + 2
        // plus 128 << 8, so red becomes 10 and green 128.
        var coordinate = this.GetGlobalPalettePixelPos();
        var rect = assignNormalizedPosToUV0zw && Graphic is { } graphic ? graphic.GetPixelAdjustedRect() : default;
        foreach (ref var vertex in mesh.Vertices)
        {
            vertex.color.ApplyColorPaletteIndex(coordinate);
            if (!assignNormalizedPosToUV0zw)
                continue;
            // Runs from 0 at the left or lower edge to 1 at the opposite one; vertices outside the
            // rectangle are clamped.
            vertex.uv0.Z = MathUtils.UnlerpClamped(rect.xMin, rect.xMax, vertex.position.X);
            vertex.uv0.W = MathUtils.UnlerpClamped(rect.yMin, rect.yMax, vertex.position.Y);
        }
    }

    public void SetDirty()
    {
        if (_textComponent is ICustomText customText)
            customText.ForceVertexUpdate();
        else if (_textComponent.IsAlive())
            _textComponent.HavePropertiesChanged = true;
        Graphic?.SetMaterialDirty();
        Graphic?.SetVerticesDirty();
    }

    protected override void OnCreated()
    {
        // The newest effect on an object wins: it destroys those already there, since two would
        // overwrite each other's red and green.
        using var others = ListPool<HdrMeshEffect>.GetBorrowBlock();
        SceneObject.GetAll(others.List);
        foreach (var other in others.List)
        {
            if (other != this)
                Destroy(other);
        }
    }

    protected override void OnEnable()
    {
        _renderedWithSettings = null;
        base.OnEnable();
        AttachTo(Graphic as SdfText);
    }

    protected override void OnDisable()
    {
        // Lets go of the text but marks it changed first, so that it is built again without this
        // effect.
        AttachTo(null);
        base.OnDisable();
    }

    protected override void OnAnimated()
    {
        if (Utils.UpdateValue(ref _renderedWithSettings, new Settings(palette, colorIndex, m_additionalKeywords)))
            SetDirty();
    }

    private void AttachTo(SdfText? text)
    {
        // Both the text left behind and the new one must rebuild; either may be missing.
        if (_textComponent.IsAlive())
            _textComponent.HavePropertiesChanged = true;
        _textComponent = text;
        if (text.IsAlive())
            text.HavePropertiesChanged = true;
    }
}
