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
        var line = 1f - Numbers.Clamp01((MathF.Sqrt(far) - MathF.Sqrt(near)) / 0.09f);
        var lit = cell * 7 % 11 < 3 ? 0.22f : 0.05f;
        return new Vector3(0.30f, 0.42f, 0.95f) * (line * 0.75f + lit);

        static (int Cell, float Distance) Nearest(float u, float v, float shift)
        {
            float column = MathF.Round(u - shift), row = MathF.Round(v - shift);
            float dx = u - column - shift, dy = v - row - shift;
            var cell = Numbers.Wrap((int)column, Cells) + Cells * Numbers.Wrap((int)row, Cells);
            return (cell, dx * dx * 1.15f + dy * dy * 0.85f);
        }
    });

    /// <summary>Wide arrows that run towards the player.</summary>
    public static Texture Chevrons() => Draw("Chevrons", static (x, y) =>
    {
        var arrow = Numbers.Wrap(y * 2f + MathF.Abs(x - 0.5f) * 1.1f, 1f);
        var body = arrow < 0.5f ? arrow * 2f : 0f;
        var edge = Numbers.Clamp01(1f - MathF.Abs(arrow - 0.5f) / 0.025f);
        return new Vector3(0.36f, 0.30f, 0.95f) * (body * body * 0.4f + edge * 0.8f);
    });

    private static Texture Draw(string name, Func<float, float, Vector3> colorAt)
    {
        var pixels = new Color32[Size * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var color = colorAt((i % Size + 0.5f) / Size, (i / Size + 0.5f) / Size);
            pixels[i] = (Color32)new Color(color.X, color.Y, color.Z, 1f);
        }
        var texture = new Texture(Size, Size, mipmaps: true) { Name = name, WrapMode = WrapMode.Repeat };
        texture.SetPixels<Color32>(pixels);
        return texture;
    }
}
