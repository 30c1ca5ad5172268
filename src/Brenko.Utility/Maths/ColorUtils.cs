namespace Brenko.Utility;

public static partial class ColorUtils
{
    public static Color WithA(this Color color, float a) => color.WithAlpha(a);

    public static Color RGB1(float v) => new(v, v, v);

    public static Color ScaleRGB(this Color color, float scale) => (color * scale).WithA(color.a);

    /// <summary>The opacity stays that of the first.</summary>
    public static Color LerpRGB(Color a, Color b, float t) => Color.Lerp(a, b, t).WithA(a.a);

    /// <summary>Blends squares, so that the way between two strong colours does not get dark.</summary>
    public static Color sRGBLerp(Color a, Color b, float t) =>
        Color.Lerp(a.LinearTosRGB(), b.LinearTosRGB(), t).sRGBtoLinear();

    /// <summary>Squares every channel. The names of this and its inverse stand the wrong way round.</summary>
    public static Color LinearTosRGB(this Color color) => color * color;

    /// <summary>The square root of every channel.</summary>
    public static Color sRGBtoLinear(this Color color) => Vector4.SquareRoot(color);

    /// <summary>The colour at a place from 0 to 1 along a list; a missing list is transparent.</summary>
    public static Color SampleColorArrayFloatIndex(this IReadOnlyList<Color>? colors, float position)
    {
        var index = (colors.GetLengthOrZero() - 1) * position;
        var below = colors.GetClampedElementOrDefault(index.FloorToInt());
        var above = colors.GetClampedElementOrDefault(index.CeilToInt());
        return Color.Lerp(above, below, index.Ceil() - index);
    }

    public static bool Equals32(this Color32 a, Color32 b) => a == b;

    /// <summary>Sets a text in bold, whatever the colour.</summary>
    public static string? ColorifyStringHTML(this string? text, Color color) =>
        text.IsNullOrEmpty() ? text : $"<b>{text}</b>";
}
