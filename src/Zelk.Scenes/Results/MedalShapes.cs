/*
 * Builds the meshes of medals: coins with a rank or a cross, settings and badges. Each public
 * method starts a new ShapeBuilder, passes it through the helpers, which add faces and hand it
 * back, and ends with Build. AddBand makes everything round or many-sided from an outline of
 * radius 1, scaled to two sizes at two heights; Write and AddStroke lay letters on the coin. Faces
 * list their corners clockwise as the viewer sees them, and new ones have to keep to that.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>
/// The parts of medals, cut like stones: a setting whose sides tell the difficulty, and a coin with the letter of the rank.
/// They face the viewer, and lie in a circle around their middle.
/// </summary>
internal static class MedalShapes
{
    /// <summary>A coin fits into the narrowest setting.</summary>
    private const float Coin = 0.66f;

    private const int CoinSides = 24;
    /// <summary>
    /// Not scaled with the letter: a plus written at size 0.6 has strokes as thick as the letter
    /// beside it.
    /// </summary>
    private const float HalfStroke = 0.075f, StrokeHeight = 0.1f;

    /// <summary>Lines of letters, one high. Those that end where they begin are closed.</summary>
    private static readonly Dictionary<char, Vector2[][]> Letters = new()
    {
        ['D'] = [[new(0f, 0f), new(0f, 1f), new(0.42f, 1f), new(0.72f, 0.72f), new(0.72f, 0.28f), new(0.42f, 0f), new(0f, 0f)]],
        ['C'] = [[new(0.72f, 0.8f), new(0.5f, 1f), new(0.26f, 1f), new(0f, 0.74f), new(0f, 0.26f), new(0.26f, 0f), new(0.5f, 0f), new(0.72f, 0.2f)]],
        ['B'] =
        [
            [new(0f, 0.53f), new(0f, 1f), new(0.46f, 1f), new(0.66f, 0.85f), new(0.66f, 0.68f), new(0.46f, 0.53f), new(0f, 0.53f)],
            [new(0f, 0f), new(0f, 0.53f), new(0.48f, 0.53f), new(0.72f, 0.36f), new(0.72f, 0.17f), new(0.48f, 0f), new(0f, 0f)],
        ],
        ['A'] = [[new(0.17f, 0.34f), new(0.63f, 0.34f)], [new(0f, 0f), new(0.32f, 1f), new(0.48f, 1f), new(0.8f, 0f)]],
        ['S'] =
        [
            [
                new(0.7f, 0.84f), new(0.5f, 1f), new(0.22f, 1f), new(0f, 0.84f), new(0f, 0.68f), new(0.2f, 0.54f),
                new(0.5f, 0.46f), new(0.7f, 0.32f), new(0.7f, 0.16f), new(0.48f, 0f), new(0.2f, 0f), new(0f, 0.16f),
            ],
        ],
        ['+'] = [[new(0f, 0.5f), new(0.4f, 0.5f)], [new(0.2f, 0.3f), new(0.2f, 0.7f)]],
        ['x'] = [[new(0f, 0f), new(0.8f, 1f)], [new(0f, 1f), new(0.8f, 0f)]],
    };

    /// <param name="rank">One letter, and a plus for the better half.</param>
    public static Mesh Rank(string rank)
    {
        var coin = AddCoin(new ShapeBuilder(), Shade(0.95f), Shade(0.2f));
        // Any second character counts as the plus. The first has to be a key of Letters, or the
        // lookup in Write throws.
        var hasPlus = rank.Length > 1;
        Write(coin, rank[0], new Vector2(hasPlus ? -0.09f : 0f, 0f), 0.66f, Shade(1.5f, 0.34f));
        if (hasPlus) Write(coin, '+', new Vector2(0.33f, 0.2f), 0.6f, Shade(1.5f, 0.34f));
        return coin.Build($"Rank {rank}");
    }

    /// <summary>A dull coin, crossed out.</summary>
    public static Mesh Failed() =>
        Write(AddCoin(new ShapeBuilder(), Shade(0.5f), Shade(0.2f)), 'x', Vector2.Zero, 0.5f, Shade(1.1f)).Build("Failed");

    /// <param name="isEmpty">Only the outline, where no medal lies yet.</param>
    public static Mesh Setting(TrackData.DifficultyType difficulty, bool isEmpty)
    {
        var outline = GetOutline(MedalDisplay.GetPolygonSidesForDifficulty(difficulty));
        var b = new ShapeBuilder();
        if (isEmpty) AddBand(b, outline, 1f, 0f, 0.94f, 0f, Shade(0.8f));
        else
        {
            // Each band begins at the size and height where the one before ended, so that no gap
            // opens: up to 0.12, flat, then down to 0.02 in the middle.
            AddBand(b, outline, 1f, 0f, 0.9f, 0.12f, Shade(1.1f));
            AddBand(b, outline, 0.9f, 0.12f, 0.82f, 0.12f, Shade(0.9f, 0.1f));
            AddBand(b, outline, 0.82f, 0.12f, 0f, 0.02f, Shade(0.4f));
        }
        return b.Build($"{difficulty} {(isEmpty ? "outline" : "setting")}");
    }

    /// <summary>A star of light on the rim.</summary>
    /// <param name="isPerfect">With twice the rays.</param>
    public static Mesh Badge(bool isPerfect)
    {
        var rays = isPerfect ? 8 : 5;
        var star = new Vector2[rays * 2];
        // Tips lie at even places and notches at odd ones: 8 rays give 16 corners 22.5 degrees
        // apart, 5 rays give 10 corners 36 degrees apart.
        for (var i = 0; i < star.Length; i++)
            star[i] = At(i * MathF.PI / rays) * (i % 2 == 0 ? 1f : isPerfect ? 0.62f : 0.48f);
        var b = new ShapeBuilder();
        AddBand(b, star, 1f, 0f, 0f, 0.5f, Shade(1.4f, isPerfect ? 0.3f : 0.1f));
        return b.Build(isPerfect ? "Perfect badge" : "Full combo badge");
    }

    private static ShapeBuilder AddCoin(ShapeBuilder b, Color rim, Color ground)
    {
        var circle = GetOutline(CoinSides);
        AddBand(b, circle, Coin, 0f, Coin * 0.95f, 0.14f, rim);
        AddBand(b, circle, Coin * 0.95f, 0.14f, Coin * 0.88f, 0.14f, Shade(rim.r, 0.25f));
        AddBand(b, circle, Coin * 0.88f, 0.14f, Coin * 0.83f, 0.08f, rim);
        return AddBand(b, circle, Coin * 0.83f, 0.08f, 0f, 0.1f, ground);
    }

    /// <summary>The polygon that menus draw for a difficulty. Half a side more closes it below.</summary>
    private static Vector2[] GetOutline(float sides)
    {
        var sector = 2f * MathF.PI / sides;
        var corners = new List<Vector2>();
        var angle = 0f;
        // Collects the right half from the top down. The 0.01 keeps a corner at the very bottom
        // out despite rounding, as the step after the loop adds it.
        for (; angle < MathF.PI - 0.01f; angle += sector) corners.Add(At(angle));
        var right = corners.Count;
        // This is where the edge after the last corner crosses the vertical axis. With 5 sides the
        // loop stops at 216 degrees, and the factor is cos 36 / cos 0 = 0.81, the middle of the
        // flat bottom edge. With an even number of sides it is 1, a true corner.
        corners.Add(At(MathF.PI) * (MathF.Cos(sector / 2f) / MathF.Cos(MathF.PI - angle + sector / 2f)));
        // Mirrors from the bottom up and leaves out the top corner, which lies on the axis: 5
        // sides give 3 + 1 + 2 = 6 corners.
        for (var i = right - 1; i > 0; i--) corners.Add(corners[i] with { X = -corners[i].X });
        return [.. corners];
    }

    /// <summary>Clockwise from above.</summary>
    private static Vector2 At(float angle) => new(MathF.Sin(angle), MathF.Cos(angle));

    /// <summary>The slope between two sizes of an outline at two heights.</summary>
    private static ShapeBuilder AddBand(ShapeBuilder b, Vector2[] outline, float outer, float outerHeight, float inner, float innerHeight, Color shade)
    {
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            // At size 0 both inner corners would fall together, so a triangle to the middle takes
            // the place of the four-cornered face.
            if (inner > 0f)
                b.Face(shade, Raise(from * outer, outerHeight), Raise(to * outer, outerHeight),
                    Raise(to * inner, innerHeight), Raise(from * inner, innerHeight));
            else b.Face(shade, Raise(from * outer, outerHeight), Raise(to * outer, outerHeight), Raise(Vector2.Zero, innerHeight));
        }
        return b;
    }

    private static ShapeBuilder Write(ShapeBuilder b, char letter, Vector2 middle, float size, Color shade)
    {
        var lines = Letters[letter];
        // Letters start at x 0 and are centred on a height of 0.5, so taking off half the width
        // and 0.5 puts them around the given middle.
        var width = lines.Max(static line => line.Max(static corner => corner.X));
        foreach (var line in lines) AddStroke(b, Array.ConvertAll(line, corner => middle + (corner - new Vector2(width / 2f, 0.5f)) * size), shade);
        return b;
    }

    /// <summary>Along a line with a ridge in its middle, as if a chisel had left it standing.</summary>
    private static void AddStroke(ShapeBuilder b, Vector2[] line, Color shade)
    {
        // Equals the height of the coin's face at its middle. The face falls to 0.08 at its edge,
        // so the feet of strokes do not sink into it.
        const float ground = 0.1f;
        // First and last point have to be exactly equal to count as closed. Neighbouring points
        // have to differ, or their direction cannot be normalized.
        var isClosed = line[0] == line[^1];
        var last = line.Length - 1;
        for (var i = 0; i < last; i++)
        {
            var (from, to) = (line[i], line[i + 1]);
            var way = Vector2.Normalize(to - from);
            var (fromSide, toSide) = (Miter(i), Miter(i + 1));
            var (ridgeFrom, ridgeTo) = (from, to);
            if (!isClosed && i == 0)
            {
                // Has to be taken before from moves: the ridge begins 0.0375 inside the end and
                // the foot 0.0375 outside it, and the face between them closes the end with a
                // slope.
                ridgeFrom = from + way * HalfStroke * 0.5f;
                (from, fromSide) = (from - way * HalfStroke * 0.5f, Side(way));
                b.Face(shade, Raise(from + fromSide, ground), Top(ridgeFrom), Raise(from - fromSide, ground));
            }
            if (!isClosed && i == last - 1)
            {
                ridgeTo = to - way * HalfStroke * 0.5f;
                (to, toSide) = (to + way * HalfStroke * 0.5f, Side(way));
                b.Face(shade, Raise(to - toSide, ground), Top(ridgeTo), Raise(to + toSide, ground));
            }
            b.Face(shade, Raise(from + fromSide, ground), Raise(to + toSide, ground), Top(ridgeTo), Top(ridgeFrom));
            b.Face(shade, Top(ridgeFrom), Top(ridgeTo), Raise(to - toSide, ground), Raise(from - fromSide, ground));
        }

        // To the left of the line, as far as neighbouring strokes meet.
        Vector2 Miter(int corner)
        {
            // A closed line holds its first point twice, so there the last stroke and the first
            // are neighbours. An open end has only one stroke and takes it for both.
            var before = corner > 0 ? line[corner] - line[corner - 1] : isClosed ? line[last] - line[last - 1] : line[1] - line[0];
            var after = corner < last ? line[corner + 1] - line[corner] : isClosed ? line[1] - line[0] : before;
            var (one, other) = (Side(Vector2.Normalize(before)), Side(Vector2.Normalize(after)));
            var middle = Vector2.Normalize(one + other);
            // The dot product over HalfStroke is the cosine of half the turn. A right angle gives
            // 0.075 / 0.71 = 0.106; the floor of 0.4 keeps sharp corners from reaching further
            // than 0.1875.
            return middle * (HalfStroke / MathF.Max(Vector2.Dot(middle, one) / HalfStroke, 0.4f));
        }

        static Vector2 Side(Vector2 way) => new Vector2(-way.Y, way.X) * HalfStroke;

        static Vector3 Top(Vector2 place) => Raise(place, ground + StrokeHeight);
    }

    /// <summary>
    /// Height goes towards the viewer, along negative z.
    /// </summary>
    private static Vector3 Raise(Vector2 place, float height) => new(place, -height);
}
