namespace Brenko.Utility;

/// <summary>
/// Colours as hue, saturation, lightness and alpha, each from 0 to 1. The whole part of a hue says how much brighter
/// than 1 the colour is.
/// </summary>
public static partial class ColorUtils
{
    public static Vector4 ToHSLA(this Color color) => RGBAToHSLA(color.r, color.g, color.b, color.a);

    public static Vector4 ToHSLA(this Color32 color) => ToHSLA((Color)color);

    public static Vector4 RGBAToHSLA(float red, float green, float blue, float alpha)
    {
        var largest = red.Max(green).Max(blue);
        var brightness = largest <= 1 ? 1 : (largest - 1).Ceil() + 1;
        red /= brightness;
        green /= brightness;
        blue /= brightness;

        var max = largest / brightness;
        var min = red.Min(green).Min(blue);
        var chroma = max - min;
        var lightness = (max + min) / 2;
        if (chroma == 0)
            return new(brightness - 1, 0, lightness, alpha);

        var saturation = chroma / (1 - MathF.Abs(2 * lightness - 1));
        var hue = GetHue(red, green, blue, max, chroma);
        return new(brightness - 1 + hue, saturation, lightness, alpha);
    }

    public static Color HSLAToRGBA(Vector4 hsla) => HSLAToRGBA(hsla.X, hsla.Y, hsla.Z, hsla.W);

    public static Color HSLAToRGBA(float hue, float saturation, float lightness, float alpha)
    {
        var chroma = saturation * (1 - MathF.Abs(2 * lightness - 1));
        var color = FromHue(hue % 1, chroma) + RGB1(lightness - chroma / 2);
        return color.ScaleRGB(hue.Max(1)).WithA(alpha);
    }

    public static Color WithMultipliedSL(this Color color, float saturation, float lightness) =>
        HSLAToRGBA(color.ToHSLA() * new Vector4(1, saturation, lightness, 1));

    /// <summary>Sixteen bits of hue and eight each of saturation and lightness; the alpha is dropped.</summary>
    public static int HSLAToInt(Vector4 hsla) =>
        (int)(hsla.X.Clamp01() * 65535) << 16 | (int)(hsla.Y.Clamp01() * 255) << 8 | (int)(hsla.Z.Clamp01() * 255);

    public static Vector4 IntToHSLA(int packed) =>
        new((packed >>> 16) / 65535f, (packed >> 8 & 255) / 255f, (packed & 255) / 255f, 1);

    /// <summary>
    /// Blends hue, saturation and value one by one. The hue does not take the shorter way round; the result is opaque.
    /// </summary>
    public static Color HSVLerp(Color a, Color b, float t) => FromHSV(Vector3.Lerp(ToHSV(a), ToHSV(b), t.Clamp01()));

    public static Color FromHSV(Vector3 hsv)
    {
        var chroma = hsv.Y * hsv.Z;
        return (FromHue(hsv.X, chroma) + RGB1(hsv.Z - chroma)).WithA(1);
    }

    public static Vector3 ToHSV(Color color)
    {
        var max = color.MaxComponent;
        var chroma = max - color.r.Min(color.g).Min(color.b);
        return chroma == 0 ? new(0, 0, max) : new(GetHue(color.r, color.g, color.b, max, chroma), chroma / max, max);
    }

    private static float GetHue(float red, float green, float blue, float max, float chroma)
    {
        float sector;
        if (max == red)
            sector = (green - blue) / chroma % 6;
        else if (max == green)
            sector = (blue - red) / chroma + 2;
        else
            sector = (red - green) / chroma + 4;

        var hue = sector / 6;
        if (hue < 0)
            return hue + 1;
        return hue > 1 ? hue - 1 : hue;
    }

    /// <summary>The pure colour of a hue, its strongest channel as strong as the chroma and its weakest 0.</summary>
    private static Color FromHue(float hue, float chroma)
    {
        var second = chroma * (1 - MathF.Abs(hue / (1 / 6f) % 2 - 1));
        return hue switch
        {
            < 1 / 6f => new(chroma, second, 0),
            < 1 / 3f => new(second, chroma, 0),
            < 1 / 2f => new(0, chroma, second),
            < 2 / 3f => new(0, second, chroma),
            < 5 / 6f => new(second, 0, chroma),
            _ => new(chroma, 0, second),
        };
    }
}
