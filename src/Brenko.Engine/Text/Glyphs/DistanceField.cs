/*
 * Renders the straight pieces of a glyph's outline into a bitmap of signed distances. Draw makes
 * room for the shape plus the spread on each side, then gives each piece to Near, which lowers
 * squared distances, and to Wind, which marks crossings. ToBytes joins the two: the distance gives
 * the amount, the winding the side. The arrays belong to one call.
 */
namespace Brenko.Engine;

/// <summary>Draws an outline as how far each pixel lies from it.</summary>
internal static class DistanceField
{
    public static GlyphBitmap Draw(GlyphShape shape)
    {
        if (shape.Pieces.Count == 0) return GlyphBitmap.Empty;
        const int spread = GlyphBitmap.Spread;
        int left = Numbers.FloorToInt(shape.Min.X) - spread, bottom = Numbers.FloorToInt(shape.Min.Y) - spread;
        int width = Numbers.CeilToInt(shape.Max.X) + spread - left, height = Numbers.CeilToInt(shape.Max.Y) + spread - bottom;
        var squares = new float[width * height];
        var windings = new int[width * height];
        // Pixels that no piece comes near keep this greatest distance, which ends as 0 outside the
        // shape.
        Array.Fill(squares, spread * spread);
        foreach (var piece in shape.Pieces)
        {
            // From here on the first pixel's middle is the origin.
            var corner = new Vector2(left + 0.5f, bottom + 0.5f);
            Vector2 from = piece.From - corner, to = piece.To - corner;
            Near(from, to, squares, width, height);
            Wind(from, to, windings, width, height);
        }
        return new GlyphBitmap(width, height, left, bottom, ToBytes(squares, windings, width));
    }

    /// <summary>Only pixels that the piece can be near to look how near it is.</summary>
    private static void Near(Vector2 from, Vector2 to, float[] squares, int width, int height)
    {
        const int spread = GlyphBitmap.Spread;
        Vector2 min = Vector2.Min(from, to), max = Vector2.Max(from, to), way = to - from;
        // With whole numbers at pixel middles, a piece from x = 3.4 to 5.2 concerns columns 4 -
        // spread to 5 + spread.
        int x0 = Math.Max(Numbers.CeilToInt(min.X) - spread, 0), x1 = Math.Min(Numbers.FloorToInt(max.X) + spread, width - 1);
        int y0 = Math.Max(Numbers.CeilToInt(min.Y) - spread, 0), y1 = Math.Min(Numbers.FloorToInt(max.Y) + spread, height - 1);
        var perLength = 1f / way.LengthSquared();
        for (var y = y0; y <= y1; y++)
            for (var x = x0; x <= x1; x++)
            {
                var pixel = new Vector2(x, y) - from;
                // Clamping makes pixels beyond either end measure to that end point, not to the
                // endless line.
                var t = Numbers.Clamp01(Vector2.Dot(pixel, way) * perLength);
                ref var square = ref squares[y * width + x];
                square = MathF.Min(square, (pixel - way * t).LengthSquared());
            }
    }

    /// <summary>Notes where the outline crosses the middle of each row, and in which direction.</summary>
    private static void Wind(Vector2 from, Vector2 to, int[] windings, int width, int height)
    {
        var direction = from.Y < to.Y ? 1 : -1;
        if (direction < 0) (from, to) = (to, from);
        // The upper end is left out, so a corner shared by two rising pieces counts once: 1 to 3
        // crosses rows 1 and 2. A level piece crosses none, which also avoids dividing by zero
        // below.
        for (var y = Math.Max(Numbers.CeilToInt(from.Y), 0); y < to.Y && y < height; y++)
        {
            var x = from.X + (y - from.Y) * (to.X - from.X) / (to.Y - from.Y);
            // A crossing left of the bitmap still counts, from column 0 on.
            var first = Math.Max(Numbers.CeilToInt(x), 0);
            if (first < width) windings[y * width + first] += direction;
        }
    }

    private static byte[] ToBytes(float[] squares, int[] windings, int width)
    {
        var pixels = new byte[squares.Length];
        var winding = 0;
        for (var i = 0; i < pixels.Length; i++)
        {
            // Sums crossings along the row, starting anew at each row: +1 at column 2 and -1 at
            // column 5 leave columns 2 to 4 inside.
            winding = i % width == 0 ? windings[i] : winding + windings[i];
            var distance = MathF.Sqrt(squares[i]) * GlyphBitmap.Edge / GlyphBitmap.Spread;
            // The outline itself lies at Edge; half the spread outside gives half of Edge. The
            // cast cuts off fractions, so 0.5 rounds.
            pixels[i] = (byte)Numbers.Clamp(GlyphBitmap.Edge + (winding != 0 ? distance : -distance) + 0.5f, 0f, 255f);
        }
        return pixels;
    }
}
