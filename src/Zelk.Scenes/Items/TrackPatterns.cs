namespace Zelk.Scenes;

/// <summary>Pictures that repeat without a seam, worked out pixel by pixel. The track shows them faintly.</summary>
internal static class TrackPatterns
{
    private const int Size = 256;

    /// <summary>Thin lines round cells of six corners, some of them lit.</summary>
    public static Texture Hexagons() => Draw("Hexagons", static (x, y) =>
    {
        // Four cells in a row; every other row is set off by half a cell.
        const int Cells = 4;
        float u = x * Cells, v = y * Cells;
        var (a, distanceA) = Nearest(u, v, 0f);
        var (b, distanceB) = Nearest(u, v, 0.5f);
        var (cell, near, far) = distanceA < distanceB ? (a, distanceA, distanceB) : (b + 50, distanceB, distanceA);
        var line = 1f - ((MathF.Sqrt(far) - MathF.Sqrt(near)) / 0.09f).Clamp01();
        var lit = cell * 7 % 11 < 3 ? 0.22f : 0.05f;
        return new Vector3(0.30f, 0.42f, 0.95f) * (line * 0.75f + lit);

        static (int Cell, float Distance) Nearest(float u, float v, float shift)
        {
            float column = MathF.Round(u - shift), row = MathF.Round(v - shift);
            float dx = u - column - shift, dy = v - row - shift;
            var cell = ((int)column).Repeat(Cells) + Cells * ((int)row).Repeat(Cells);
            return (cell, dx * dx * 1.15f + dy * dy * 0.85f);
        }
    });

    /// <summary>Wide arrows that run towards the player.</summary>
    public static Texture Chevrons() => Draw("Chevrons", static (x, y) =>
    {
        var arrow = (y * 2f + MathF.Abs(x - 0.5f) * 1.1f).Repeat(1f);
        var body = arrow < 0.5f ? arrow * 2f : 0f;
        var edge = (1f - MathF.Abs(arrow - 0.5f) / 0.025f).Clamp01();
        return new Vector3(0.36f, 0.30f, 0.95f) * (body * body * 0.4f + edge * 0.8f);
    });

    /// <summary>Lines that swing together and apart.</summary>
    public static Texture Waves() => Draw("Waves", static (x, y) =>
    {
        const int lines = 6;
        var swing = MathF.Sin(y * MathF.Tau * 2f) * 0.045f + MathF.Sin((x + y) * MathF.Tau) * 0.03f;
        var line = MathF.Abs(((x + swing) * lines).Repeat(1f) - 0.5f) * 2f;
        return new Vector3(0.22f, 0.62f, 0.8f) * (0.65f * MathF.Pow(line, 7f) + 0.12f * line);
    });

    /// <summary>Stars of different sizes, never on one line.</summary>
    public static Texture Stars() => Draw("Stars", static (x, y) =>
    {
        const int cells = 5;
        var light = 0.03f;
        for (var i = 0; i < cells * cells; i++)
        {
            var (across, along) = (i % cells, i / cells);
            var place = new Vector2((across + 0.2f + i * 7 % 10 * 0.06f) / cells, (along + 0.2f + i * 3 % 10 * 0.06f) / cells);
            var away = new Vector2(Near(x - place.X), Near(y - place.Y)) * (cells * (1.1f + i * 13 % 7 * 0.35f));
            // Four points: bright along both axes.
            light += 0.012f / (0.012f + MathF.Abs(away.X * away.Y) * 3f + away.LengthSquared() * 0.35f);
        }
        return new Vector3(0.62f, 0.56f, 1f) * MathF.Min(light * light * 0.9f, 1f);

        static float Near(float distance) => distance - MathF.Round(distance);
    });

    /// <summary>Rings that run out from two drops.</summary>
    public static Texture Ripples() => Draw("Ripples", static (x, y) =>
    {
        var light = MathF.Max(Drop(x - 0.27f, y - 0.3f), Drop(x - 0.75f, y - 0.8f));
        return new Vector3(0.3f, 0.5f, 0.95f) * light;

        static float Drop(float x, float y)
        {
            const float rings = 7f, reach = 0.36f;
            var away = new Vector2(x - MathF.Round(x), y - MathF.Round(y)).Length();
            var ring = MathF.Abs((away * rings / reach * 0.5f).Repeat(1f) - 0.5f) * 2f;
            return MathF.Pow(ring, 9f) * (1.25f - away / reach).Clamp01();
        }
    });

    /// <summary>Long stones, each row set off by half of one.</summary>
    public static Texture Terrace() => Draw("Terrace", static (x, y) =>
    {
        const int rows = 8, stones = 4;
        var row = (int)(y * rows);
        var (across, along) = ((x * stones + row % 2 * 0.5f).Repeat(stones), (y * rows).Repeat(1f));
        var inStone = across.Repeat(1f);
        var gap = MathF.Min(MathF.Min(inStone, 1f - inStone) * rows / stones, MathF.Min(along, 1f - along));
        var tone = ((int)across * 5 + row * 3) % 7 * 0.045f;
        return new Vector3(0.5f, 0.44f, 0.9f) * (0.7f * (1f - gap / 0.07f).Clamp01() + tone);
    });

    /// <summary>Broad bands that run over and under each other.</summary>
    public static Texture Weave() => Draw("Weave", static (x, y) =>
    {
        const int bands = 6;
        float u = x * bands, v = y * bands;
        var isOver = ((int)u + (int)v) % 2 == 0;
        float across = (isOver ? u : v).Repeat(1f), along = (isOver ? v : u).Repeat(1f);
        var edge = (1f - MathF.Min(across, 1f - across) / 0.1f).Clamp01();
        // Each band dives where the next one crosses it.
        var bow = MathF.Sin(along * MathF.PI);
        return new Vector3(0.44f, 0.4f, 0.95f) * (0.05f + bow * (0.22f + 0.6f * edge));
    });

    private static Texture Draw(string name, Func<float, float, Vector3> colorAt)
    {
        var texture = new Texture(Size, Size, mipmaps: true) { Name = name, WrapMode = WrapMode.Repeat };
        texture.SetPixels(() =>
        {
            var pixels = new Color32[Size * Size];
            for (var i = 0; i < pixels.Length; i++)
            {
                var color = colorAt((i % Size + 0.5f) / Size, (i / Size + 0.5f) / Size);
                pixels[i] = (Color32)new Color(color.X, color.Y, color.Z, 1f);
            }
            return pixels;
        });
        return texture;
    }
}
