using System.Runtime.CompilerServices;

namespace Zelk.Scenes;

/// <summary>Paints the pictures of which worlds are made.</summary>
internal static class WorldTextures
{
    /// <summary>Where the planet begins, from -1 straight below to 1 straight above.</summary>
    private const float PlanetRim = -0.09f;

    /// <summary>Hills and valleys that meet at all edges.</summary>
    /// <param name="sharpness">Above 1 there are more valleys than hills.</param>
    public static Texture Hills(int hills, float sharpness)
    {
        const int Size = 128;
        var texture = new Texture(Size, Size, TextureFormat.Single) { WrapMode = WrapMode.Repeat };
        texture.SetPixels(() =>
        {
            var heights = new byte[Size * Size];
            for (var y = 0; y < Size; y++)
                for (var x = 0; x < Size; x++)
                {
                    var (height, share) = (0f, 0.6f);
                    for (var waves = hills; waves <= hills * 4; waves *= 2, share *= 0.45f)
                        height += SimplexNoise.Sample(new Vector2(x, y) / Size * waves, new Vector2(waves), out _) * share;
                    heights[y * Size + x] = MathF.Pow((height * 0.6f + 0.5f).Clamp01(), sharpness).ToByte();
                }
            return heights;
        });
        return texture;
    }

    /// <summary>
    /// How a surface looks by where it faces. What is seen from above is dark, what is seen from the side shines like
    /// wet stone, with a rim where it turns away.
    /// </summary>
    public static Texture Shades(Color dark, Color light, Color rim) => Paint(32, 32, (x, y) =>
    {
        var away = new Vector2(x, y) * 2f - Vector2.One;
        var edge = MathF.Pow(away.Length().Clamp01(), 5f);
        return Color.Lerp(dark, light, MathF.Pow((y * 1.25f - 0.25f).Clamp01(), 1.7f)) + rim * edge;
    });

    public static Texture Ramp(Color near, Color far) => Paint(32, 1, (x, _) => Color.Lerp(near, far, x));

    /// <summary>
    /// All the way round, straight ahead in the middle, from straight down to straight up. The light stands ahead.
    /// </summary>
    /// <param name="isInSpace">Below lies a planet with a bright rim of air, and not the mist in which the ground
    /// ends.</param>
    public static Texture Sky(Color above, Color horizon, Color light, Color below, bool isInSpace) =>
        // From left to right it changes slowly. Several skies are painted at once: while the runtime still counts how often a method
        // is called, they would wait for each other.
        Paint(256, 256, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y) =>
        {
            var height = y * 2f - 1f;
            var away = new Vector2((x - 0.5f) * 3f, height * 1.5f).Length();
            var glow = light * MathF.Exp(-away * 5f);
            if (isInSpace && height < PlanetRim)
            {
                var depth = PlanetRim - height;
                var place = new Vector2(MathF.Cos(x * MathF.Tau), depth * 7f) * 3f;
                var land = SimplexNoise.Sample(place, new Vector2(9f), out _);
                return Color.Lerp(horizon, below, (depth * 7f - land.Clamp01() * 0.5f).Clamp01()) +
                    light * MathF.Exp(-depth * 90f);
            }
            var rise = isInSpace ? (height - PlanetRim) * 4.5f : height * 7f;
            var air = Color.Lerp(horizon, above, MathF.Pow(rise.Clamp01(), 0.85f));
            if (height < 0f && !isInSpace) air = Color.Lerp(air, below, (-height * 6f).Clamp01());
            return air + glow;
        });

    private static Texture Paint(int width, int height, Func<float, float, Color> paint)
    {
        var texture = new Texture(width, height);
        texture.SetPixels([MethodImpl(MethodImplOptions.AggressiveOptimization)] () =>
        {
            var pixels = new Color32[width * height];
            for (var y = 0; y < height; y++)
                for (var x = 0; x < width; x++)
                {
                    var color = paint((x + 0.5f) / width, (y + 0.5f) / height);
                    pixels[y * width + x] = new Color32(color.r.ToByte(), color.g.ToByte(),
                        color.b.ToByte(), 255);
                }
            return pixels;
        });
        return texture;
    }
}
