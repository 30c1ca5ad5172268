namespace Zelk.UI;

/// <summary>
/// A number whose figures roll to what it should be, like the miles of a car. One quad shows it, however it moves: a
/// shader draws the figures.
/// </summary>
public partial class TextNumber : Behaviour, IPaletteColorizer
{
    /// <summary>As many as the shader can show.</summary>
    private const int MostDigits = 8;

    private static readonly int Values = ShaderIds.Of("_Values");
    private static readonly int FaceColor = ShaderIds.Of("_FaceColor");

    public int desiredNumber;

    /// <summary>What is left of the way to the number after a sixtieth of a second.</summary>
    public float friction = 0.8f;
    public bool rightAligned = true;
    public float paletteIndex;
    public ColorPalette? palette;

    /// <summary>Above 1 the figures glow.</summary>
    public float light = 1f;

    /// <summary>A name that the font system knows.</summary>
    public string? font;

    private readonly ValueState _valueState = new();
    private MeshRenderer? _meshRenderer;
    private Material? _material;

    public ColorPalette? Palette { get => palette; set => palette = value; }

    public float ColorIndex { get => paletteIndex; set => paletteIndex = value; }

    /// <summary>Two numbers from 0 to 1 in one, each as exact as a 4096th.</summary>
    public static float PackIntoFloat(float x, float y) => MathF.Round(x * 4096f) + MathF.Round(y * 4096f) / 4096f;

    protected override void OnCreated()
    {
        _meshRenderer = SceneObject.GetOrAdd<MeshRenderer>();
        _meshRenderer.SharedMaterial = null;
        SceneObject.GetOrAdd<MeshFilter>().SharedMesh = MeshUtils.Quad16x16;
    }

    protected override void OnUpdate()
    {
        if (FontAssetSystem.Instance?.GetFontForName(font, false) is not { } known)
            return;
        _valueState.UpdateState(desiredNumber, MathF.Pow(friction, Clock.UnscaledDelta * 60f));
        FillParent();
        if (!_material.IsAlive())
            _meshRenderer!.SharedMaterial = _material = CopyMaterial(known);
        if (_material == null)
            return;
        _material.SetVector(Values, _valueState.PackedValues);
        _material.SetColor(FaceColor, GetColor());
    }

    protected override void OnDestroy() => DestroyNow(_material);

    private static Material? CopyMaterial(FontAssetSystemSettings.FontForName font) =>
        font.GetNumberMaterials().material is { } shared ? new Material(shared) : null;

    private Color GetColor()
    {
        var color = palette.IsAlive() ? palette.Colors.GetClampedElementOrDefault(paletteIndex.RoundToInt()) : Color.White;
        return new Color(color.r * light, color.g * light, color.b * light, color.a);
    }

    private void FillParent()
    {
        if (Transform is not RectTransform rect || rect.Parent is not RectTransform parent)
            return;
        var room = parent.Rect;
        var shift = rightAligned ? 0f : room.width * (MostDigits - MathF.Max(_valueState.VisibleDigits, 1f)) / MostDigits;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = Vector2.Zero;
        rect.SizeDelta = room.Size;
        rect.LocalScale = new Vector3(room.Size, 1f);
        rect.LocalPosition = new Vector3(room.xMin - shift, room.yMin, rect.LocalPosition.Z);
    }
}
