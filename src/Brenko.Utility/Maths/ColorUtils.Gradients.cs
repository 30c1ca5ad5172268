namespace Brenko.Utility;

public static partial class ColorUtils
{
    private const int BlendKeyCount = 8;

    /// <summary>A new gradient between two: a copy of either at the ends, else sampled at eight places.</summary>
    public static Gradient GradientBlend(Gradient a, Gradient b, float amount)
    {
        if (amount <= 0)
            return CopyKeys(a);
        if (amount >= 1)
            return CopyKeys(b);

        var blend = new Gradient();
        for (var i = 0; i < BlendKeyCount; i++)
        {
            var time = i / (BlendKeyCount - 1f);
            var color = Color.Lerp(a.Evaluate(time), b.Evaluate(time), amount);
            blend.colorKeys.Add(new(color.WithA(1), time));
            blend.alphaKeys.Add(new(color.a, time));
        }

        return blend;
    }

    /// <summary>A new gradient; the source stays as it is.</summary>
    public static Gradient MultiplyByColor(this Gradient gradient, Color color)
    {
        var product = new Gradient { mode = gradient.mode };
        foreach (var key in gradient.colorKeys)
            product.colorKeys.Add(new(key.color * color, key.time));
        foreach (var key in gradient.alphaKeys)
            product.alphaKeys.Add(new(key.alpha * color.a, key.time));
        return product;
    }

    private static Gradient CopyKeys(Gradient source) =>
        new() { colorKeys = [.. source.colorKeys], alphaKeys = [.. source.alphaKeys] };
}
