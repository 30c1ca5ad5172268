namespace Glyphs;

/// <summary>Paints emblems: on a ground that grows lighter to the top, before a faint wheel, with a soft shadow.</summary>
internal static class EmblemPainter
{
    public const int Size = 128;

    private const float Pixel = 2f / Size, ShadowReach = 0.16f, ShadowDark = 0.4f;

    /// <summary>Red, green, blue, row by row from the top.</summary>
    public static byte[] Paint(Emblem emblem)
    {
        var pixels = new byte[Size * Size * 3];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var color = Vector3.Clamp(At(emblem, new Vector2(x + 0.5f - Size / 2f, Size / 2f - y - 0.5f) * Pixel), Vector3.Zero, Vector3.One) * 255f;
                (pixels[(y * Size + x) * 3], pixels[(y * Size + x) * 3 + 1], pixels[(y * Size + x) * 3 + 2]) =
                    ((byte)Round(color.X), (byte)Round(color.Y), (byte)Round(color.Z));
            }
        return pixels;
    }

    private static Vector3 At(Emblem emblem, Vector2 p)
    {
        var color = emblem.Ground * (0.8f + 0.3f * p.Y) + new Vector3(0.05f) * Wheel(p);
        var shadow = 0f;
        foreach (var layer in emblem.Layers) shadow = Max(shadow, 1f - Max(layer.Shape(p + new Vector2(-0.02f, 0.07f)), 0f) / ShadowReach);
        color *= 1f - ShadowDark * shadow * shadow;
        foreach (var layer in emblem.Layers)
        {
            var covered = Math.Clamp(0.5f - layer.Shape(p) / Pixel, 0f, 1f);
            color = Vector3.Lerp(color, layer.Color * (0.94f + 0.08f * p.Y), covered);
        }
        return color;
    }

    /// <summary>Every other wedge of a rim that reaches past the corners.</summary>
    private static float Wheel(Vector2 p) =>
        p.Length() is > 0.86f and < 1.2f && (int)Floor((Atan2(p.Y, p.X) / PI + 1f) * 8f) % 2 == 0 ? 1f : 0f;
}
