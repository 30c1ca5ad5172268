/*
 * Builds pictures from distance functions. A factory in Shapes returns a closure and the extension
 * methods wrap it in further ones, so nothing is computed until a point comes in, as Sheet.Draw
 * does for each pixel.
 */
namespace Glyphs;

/// <summary>
/// A shape is the distance of every point from its edge, negative inside. Cells reach from -1 to 1, y up.
/// </summary>
internal delegate float Shape(Vector2 p);

internal static class Shapes
{
    public static Shape Disc(Vector2 centre, float radius) => p => Vector2.Distance(p, centre) - radius;

    public static Shape Box(Vector2 centre, Vector2 half, float corner) => p =>
    {
        // Measured from a box shrunk by the corner and grown again at the end, so half includes
        // the rounding: half 0.5 by 0.3, corner 0.1 and a point 0.5 to the right give q = (0.1,
        // -0.2) and 0.1 + 0 - 0.1 = 0.
        var q = Vector2.Abs(p - centre) - half + new Vector2(corner);
        return Vector2.Max(q, Vector2.Zero).Length() + Min(Max(q.X, q.Y), 0f) - corner;
    };

    public static Shape Line(Vector2 a, Vector2 b, float width) => p =>
    {
        // The ends must differ, or this is 0/0.
        var along = Math.Clamp(Vector2.Dot(p - a, b - a) / (b - a).LengthSquared(), 0f, 1f);
        return Vector2.Distance(p, a + (b - a) * along) - width / 2f;
    };

    /// <summary>Filled, with the corners in either direction.</summary>
    public static Shape Polygon(params Vector2[] corners) => p =>
    {
        var distance = float.MaxValue;
        var inside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (a, b) = (corners[i], corners[j]);
            distance = Min(distance, Line(a, b, 0f)(p));
            // Each edge crossed to the right of the point flips the state. The first test also
            // keeps level edges from dividing by zero.
            if (a.Y > p.Y != b.Y > p.Y && p.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside ? -distance : distance;
    };

    /// <summary>Only the edge.</summary>
    public static Shape Edge(this Shape shape, float width) => p => Abs(shape(p)) - width / 2f;

    public static Shape And(this Shape a, Shape b) => p => Min(a(p), b(p));

    /// <summary>Where both are.</summary>
    public static Shape Within(this Shape a, Shape b) => p => Max(a(p), b(p));

    public static Shape Without(this Shape a, Shape b) => p => Max(a(p), -b(p));

    public static Shape Rounded(this Shape shape, float by) => p => shape(p) - by;

    public static Shape Turned(this Shape shape, float degrees)
    {
        // The point is turned back, so the shape turns counterclockwise.
        var turn = Matrix3x2.CreateRotation(-degrees * PI / 180f);
        return p => shape(Vector2.Transform(p, turn));
    }

    public static Shape Moved(this Shape shape, float x, float y) => p => shape(p - new Vector2(x, y));
}
