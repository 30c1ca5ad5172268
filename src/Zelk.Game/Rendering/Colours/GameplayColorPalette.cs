namespace Zelk.Rendering;

/// <summary>The colours of all slots for one hue, or for none. Blenders mix a player's colours from such palettes.</summary>
public sealed class GameplayColorPalette : Component
{
    public GameplayColorPaletteType paletteType;

    /// <summary>Its place on the circle of hues, in degrees.</summary>
    public int pretendToBeHue;

    /// <summary>What its colour really is, since the eye does not see all hues equally far apart.</summary>
    public int actualHue;

    /// <summary>Only for palettes without a hue.</summary>
    public float lightnessOffset;

    public ParticleColorReplacements particleColorReplacements = new();

    /// <summary>By slot. A slot without one has the base colour.</summary>
    public ColorModification?[] colorModifiers = [];

    [NotStored] public Color pretendingColor;
    [NotStored] public Color baseColor;
    [NotStored] public Color[] modifiedColors = [];
    [NotStored] private bool _canStartApplying;

    public void ApplyModifications(bool canStartApplying)
    {
        // Once: the blenders of all notes share the palettes.
        if (_canStartApplying || !canStartApplying) return;
        _canStartApplying = true;

        (pretendingColor, baseColor) = paletteType switch
        {
            GameplayColorPaletteType.Hue => (PureHue(pretendToBeHue), PureHue(actualHue)),
            GameplayColorPaletteType.Grey => WithoutHue(0.5f),
            GameplayColorPaletteType.Black => WithoutHue(0f),
            GameplayColorPaletteType.White => WithoutHue(1f),
            _ => (pretendingColor, baseColor),
        };
        Array.Resize(ref modifiedColors, colorModifiers.Length);
        for (var i = 0; i < modifiedColors.Length; i++)
            modifiedColors[i] = colorModifiers[i].Alive()?.ApplyToColor(baseColor, pretendingColor) ?? baseColor;
    }

    private static Color PureHue(int degrees) => ColorUtils.HSLAToRGBA(degrees / 360f, 1f, 0.5f, 1f);

    private (Color, Color) WithoutHue(float lightness) =>
        (ColorUtils.HSLAToRGBA(0f, 0f, lightness, 1f),
            ColorUtils.HSLAToRGBA(0f, 0f, (lightness + lightnessOffset).Clamp01(), 1f));
}
