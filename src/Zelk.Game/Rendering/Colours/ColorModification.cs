namespace Zelk.Rendering;

/// <summary>How one slot of a palette departs from the palette's colour.</summary>
[StoredType("ColorModification")]
public sealed class ColorModification : DataAsset
{
    public enum ModifyFromColor
    {
        BaseColor = 0,

        /// <summary>The pure colour of the place that the palette has on the circle of hues.</summary>
        Pretend = 1,
    }

    private const float SameWithin = 0.001f;

    /// <summary>In degrees.</summary>
    public int hueOffset;
    public float saturationOffset;
    public float lightnessOffset;
    public float alphaOffset;

    /// <summary>Doublings of the light.</summary>
    public float intensity;
    public ModifyFromColor modifyFromColor;

    public Color ApplyToColor(Color baseColor, Color pretendingColor)
    {
        var hsla = (modifyFromColor == ModifyFromColor.BaseColor ? baseColor : pretendingColor).ToHSLA();
        // Grey has no hue that saturation could bring out.
        if (hsla.Y > 0f) hsla.Y = (hsla.Y + saturationOffset).Clamp01();
        // The whole part of the hue carries the brightness of colours above 1.
        var hue = hsla.X % 1f;
        hsla.X = hsla.X - hue + (hue + hueOffset / 360f).Repeat(1f).Clamp01();
        hsla.Z = (hsla.Z + lightnessOffset).Clamp01();
        var color = ColorUtils.HSLAToRGBA(hsla);
        var light = MathF.Pow(2f, intensity);
        return new Color(color.r * light, color.g * light, color.b * light, (color.a + alphaOffset).Clamp01());
    }

    public bool IsEqual(ColorModification other) =>
        hueOffset == other.hueOffset && modifyFromColor == other.modifyFromColor &&
        IsSame(saturationOffset, other.saturationOffset) && IsSame(lightnessOffset, other.lightnessOffset) &&
        IsSame(alphaOffset, other.alphaOffset) && IsSame(intensity, other.intensity);

    public override string ToString() =>
        $"Hue:{hueOffset} Sat:{saturationOffset} Lit:{lightnessOffset} Alpha:{alphaOffset} Intensity:{intensity}";

    private static bool IsSame(float a, float b) => MathF.Abs(a - b) <= SameWithin;
}
