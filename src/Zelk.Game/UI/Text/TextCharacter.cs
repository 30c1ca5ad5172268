/*
 * Holds the settings of the text and passes changes on to the layers. A setter first compares,
 * then stores the value and lets ApplyToLayers copy it from the field; without layers that does
 * nothing, and their creation reads the same fields later. The plain public fields need no setter,
 * since the late update reads them afresh. Changes of Text and BaseLayerOnly also stamp
 * _changedAtTime, from which the jump and the flash take their age.
 */
namespace Zelk.UI;

/// <summary>
/// A short text of the play's display: an outline with two faces before it, which jump apart and flash white whenever the
/// text changes.
/// </summary>
public partial class TextCharacter : Behaviour, IRenderMaskAssignable
{
    private const float SizeTolerance = 0.001f;

    [Stored] private string text = "";
    public bool animateOnChange = true;
    [Stored] private bool baseLayerOnly;

    /// <summary>How far the layers lie apart.</summary>
    public float distance = 0.1f;
    public Color color = Color.White;
    [Stored] private float fontSize = 1f;
    [Stored] private float characterSpacing = 5f;
    [Stored] private FontStyles fontStyle;
    [Stored] private TextAlignment alignment = TextAlignment.Center;
    public ColorPalette? palette;
    public float colorIndex;

    /// <summary>
    /// Far enough back that the flash, which ends after 0.2 seconds, is over from the beginning.
    /// </summary>
    private float _changedAtTime = -100f;
    /// <summary>
    /// What Animate saw last, to tell when the faces come back.
    /// </summary>
    private bool _baseLayerOnlyWas;
    private uint _renderingLayerMask = 1;

    public string Text
    {
        get => text;
        set
        {
            // Null becomes an empty text, and an unchanged text does not start the animation
            // again.
            if (!Utils.UpdateClass(ref text!, value ?? ""))
                return;
            _changedAtTime = Clock.UnscaledTime;
            ApplyToLayers(static (layer, me) => layer.Text = me.text);
        }
    }

    public bool BaseLayerOnly
    {
        get => baseLayerOnly;
        set
        {
            if (!Utils.UpdateValue(ref baseLayerOnly, value))
                return;
            _changedAtTime = Clock.UnscaledTime;
            ShowLayers();
        }
    }

    public float FontSize
    {
        get => fontSize;
        set
        {
            if (UpdateSize(ref fontSize, value))
                ApplyToLayers(static (layer, me) => layer.FontSize = me.fontSize);
        }
    }

    public float CharacterSpacing
    {
        get => characterSpacing;
        set
        {
            if (UpdateSize(ref characterSpacing, value))
                ApplyToLayers(static (layer, me) => layer.CharacterSpacing = me.characterSpacing);
        }
    }

    public FontStyles FontStyle
    {
        get => fontStyle;
        set
        {
            if (Utils.UpdateStruct(ref fontStyle, value))
                ApplyToLayers(static (layer, me) => layer.FontStyle = me.fontStyle);
        }
    }

    public TextAlignment Alignment
    {
        get => alignment;
        set
        {
            if (!Utils.UpdateStruct(ref alignment, value))
                return;
            // Align reads Pivot, so it must be worked out before the layers are told.
            Pivot = CalculatePivot(alignment);
            ApplyToLayers(Align);
        }
    }

    /// <summary>The point of the text that stays where it is.</summary>
    [field: NotStored] public Vector2 Pivot { get; set; } = new(0.5f);

    public static Vector2 CalculatePivot(TextAlignment alignment)
    {
        // The low byte holds the horizontal place and the next byte the vertical one, so the two
        // are tested apart. Bits of left and top together give (0, 0); a direction without a match
        // gets 0.5.
        const int left = (int)TextAlignment.Left & 0xFF, justified = (int)TextAlignment.Justified & 0xFF;
        const int right = (int)TextAlignment.Right & 0xFF, top = (int)TextAlignment.Top & 0xFF00, bottom = (int)TextAlignment.Bottom & 0xFF00;
        return new Vector2(
            Has(left | justified) ? 0f : Has(right) ? 1f : 0.5f,
            Has(top) ? 0f : Has(bottom) ? 1f : 0.5f);

        // One shared bit is enough, which lets left and justified be asked for in one call.
        bool Has(int places) => ((int)alignment & places) != 0;
    }

    /// <summary>Reaches the layers at the end of the frame.</summary>
    public void SetRenderingLayerMask(uint mask) => _renderingLayerMask = mask;

    /// <summary>
    /// Drops the stamp of a text set before the start, so that the first text appears without a
    /// flash.
    /// </summary>
    protected override void OnStart() => _changedAtTime = float.MinValue;

    protected override void OnDestroy() => DestroyLayers();

    /// <summary>
    /// Compares with the stored size, not the last one offered: from 1, a step to 1.0005 is
    /// ignored, but one to 1.002 is taken.
    /// </summary>
    private static bool UpdateSize(ref float size, float value)
    {
        if (MathF.Abs(size - value) <= SizeTolerance)
            return false;
        size = value;
        return true;
    }
}
