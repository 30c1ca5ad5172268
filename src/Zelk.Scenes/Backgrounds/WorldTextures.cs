namespace Zelk.Scenes;

/// <summary>Paints the pictures of which worlds are made.</summary>
internal static class WorldTextures
{
    /// <summary>Hills and valleys that meet at all edges.</summary>
    /// <param name="sharpness">Above 1 there are more valleys than hills.</param>
    public static Texture Hills(int hills, float sharpness)
    {
        const int Size = 128;
        var heights = new byte[Size * Size];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var (height, share) = (0f, 0.6f);
                for (var waves = hills; waves <= hills * 4; waves *= 2, share *= 0.45f)
                    height += SimplexNoise.Sample(new Vector2(x, y) / Size * waves, new Vector2(waves), out _) * share;
                heights[y * Size + x] = Numbers.ToByte(MathF.Pow(Numbers.Clamp01(height * 0.6f + 0.5f), sharpness));
            }
        var texture = new Texture(Size, Size, TextureFormat.Single) { WrapMode = WrapMode.Repeat };
        texture.SetPixels<byte>(heights);
        return texture;
    }

    /// <summary>How a surface looks by where it faces: lit from above, with a rim where it turns away.</summary>
    public static Texture Shades(Color dark, Color light, Color rim) => Paint(32, 32, (x, y) =>
    {
        var away = new Vector2(x, y) * 2f - Vector2.One;
        var edge = MathF.Pow(Numbers.Clamp01(away.Length()), 5f);
        return Color.Lerp(dark, light, Numbers.Clamp01(y * 1.3f - 0.2f)) + rim * edge;
    });

    public static Texture Ramp(Color near, Color far) => Paint(32, 1, (x, _) => Color.Lerp(near, far, x));

    /// <summary>All the way round, straight ahead in the middle, from straight down to straight up.</summary>
    /// <param name="sun">It stands ahead, over the end of the track.</param>
    public static Texture Sky(Color below, Color horizon, Color above, Color sun, float sunSize, float sunHeight) =>
        Paint(512, 256, (x, y) =>
        {
            var height = y * 2f - 1f;
            var color = height < 0f
                // The ground ends below the horizon: the world is small.
                ? Color.Lerp(horizon, below, Numbers.Clamp01(-height * 4f - 0.5f))
                : Color.Lerp(horizon, above, MathF.Pow(Numbers.Clamp01(height * 1.6f), 0.55f));
            var away = new Vector2((x - 0.5f) * 4f, (height - sunHeight) * 1.35f).Length();
            var disc = height > 0f ? Numbers.Clamp01((sunSize - away) * 45f) : 0f;
            return color + sun * (disc * 0.5f + MathF.Exp(-away * 3.2f) * 0.35f);
        });

    private static Texture Paint(int width, int height, Func<float, float, Color> paint)
    {
        var pixels = new Color32[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var color = paint((x + 0.5f) / width, (y + 0.5f) / height);
                pixels[y * width + x] = new Color32(Numbers.ToByte(color.r), Numbers.ToByte(color.g),
                    Numbers.ToByte(color.b), 255);
            }
        var texture = new Texture(width, height);
        texture.SetPixels<Color32>(pixels);
        return texture;
    }
}
