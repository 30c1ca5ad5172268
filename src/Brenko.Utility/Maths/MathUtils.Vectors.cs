/*
 * Replaces single components, moves vectors between two and three dimensions and does arithmetic
 * component by component. The arguments are copies, so a caller has to use the returned value; its
 * own vector stays unchanged.
 */
namespace Brenko.Utility;

public static partial class MathUtils
{
    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };

    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };

    public static Vector3 WithX(this Vector3 v, float x) => v with { X = x };

    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };

    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };

    public static Vector4 WithX(this Vector4 v, float x) => v with { X = x };

    public static Vector4 WithY(this Vector4 v, float y) => v with { Y = y };

    public static Vector4 WithZ(this Vector4 v, float z) => v with { Z = z };

    public static Vector4 WithW(this Vector4 v, float w) => v with { W = w };

    public static Vector2 ToVector2_XY(this Vector3 v) => new(v.X, v.Y);

    public static Vector2 ToVector2_XZ(this Vector3 v) => new(v.X, v.Z);

    /// <summary>
    /// The second component becomes z: (3, 4) gives (3, 0, 4). ToVector2_XZ reverses this, but
    /// drops the height.
    /// </summary>
    public static Vector3 ToVector3_X0Z(this Vector2 v) => new(v.X, 0, v.Y);

    public static Vector3 ToVector3_XY0(this Vector2 v) => new(v.X, v.Y, 0);

    /// <summary>A quarter turn counter-clockwise.</summary>
    public static Vector2 Perpendicular(this Vector2 v) => new(-v.Y, v.X);

    /// <summary>
    /// Multiplies matching components; this is not a dot product.
    /// </summary>
    public static Vector2 Scale2(this Vector2 a, Vector2 b) => a * b;

    public static Vector3 Scale3(this Vector3 a, Vector3 b) => a * b;

    /// <summary>
    /// A component of 0 gives an infinity, not an error.
    /// </summary>
    public static Vector2 ScalarInverse2(this Vector2 v) => Vector2.One / v;

    public static Vector3 ScalarInverse3(this Vector3 v) => Vector3.One / v;

    public static Vector2 Abs(this Vector2 v) => Vector2.Abs(v);

    public static Vector3 Abs(this Vector3 v) => Vector3.Abs(v);

    public static Vector4 Abs(this Vector4 v) => Vector4.Abs(v);

    /// <summary>
    /// A component of 0 gives 0, so the result may hold -1, 0 or 1.
    /// </summary>
    public static Vector3 Sign(this Vector3 v) => new(v.X.Sign(), v.Y.Sign(), v.Z.Sign());

    /// <summary>
    /// Puts the distance term in w, so a dot product with (point, 1) gives the same as
    /// Plane.DotCoordinate.
    /// </summary>
    public static Vector4 AsVector4(this Plane plane) => new(plane.Normal, plane.D);

    public static int MaxValue(this Int2 v) => v.x.Max(v.y);

    public static int MinValue(this Int2 v) => v.x.Min(v.y);
}
