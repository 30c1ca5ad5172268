/*
 * Converts between quaternions and angles, axes or directions. Euler multiplies three AngleAxis
 * turns, and ToEuler reads them back from the matrix of Mat4.Rotate. Look builds three axes at
 * right angles for FromAxes and falls back on FromTo. Vectors too short to have a direction lead
 * to the identity or zero instead of NaN.
 */
namespace Brenko.Engine;

/// <summary>Makes and reads quaternions, in degrees. a * b applies b first.</summary>
public static class Rotation
{
    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        var length = axis.Length();
        if (length < 1e-5f) return Quaternion.Identity;
        // A quaternion holds the sine and cosine of half the angle; dividing by length lets the
        // axis come unnormalized.
        var (sin, cos) = MathF.SinCos(degrees * 0.5f * Numbers.DegreesToRadians);
        return new Quaternion(axis * (sin / length), cos);
    }

    /// <summary>Turns about z first, then x, then y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        AngleAxis(y, Vector3.UnitY) * AngleAxis(x, Vector3.UnitX) * AngleAxis(z, Vector3.UnitZ);

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The angles that <see cref="Euler(Vector3)"/> takes, each from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var m = Mat4.Rotate(q);
        // With this order of turns m12 is -sin x. Rounding may push it just past 1, where Asin
        // would give NaN.
        var sinX = Numbers.Clamp(-m.m12, -1f, 1f);
        float x = MathF.Asin(sinX), y, z;
        if (MathF.Abs(sinX) < 0.99999f)
        {
            y = MathF.Atan2(m.m02, m.m22);
            z = MathF.Atan2(m.m10, m.m11);
        }
        else
        {
            // At x = 90 or 270 degrees, y and z turn about the same line and cannot be told apart,
            // so y takes the whole turn.
            y = MathF.Atan2(-m.m20, m.m00);
            z = 0f;
        }
        return new Vector3(Degrees(x), Degrees(y), Degrees(z));

        static float Degrees(float radians) => Numbers.Wrap(radians * Numbers.RadiansToDegrees, 360f);
    }

    /// <summary>Forward is kept exactly, up is only a hint; no direction gives no rotation.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        var z = Normalize(forward);
        if (z == Vector3.Zero) return Quaternion.Identity;
        var x = Normalize(Vector3.Cross(up, z));
        // Up is zero or parallel to forward and yields no side axis, so the roll is left to the
        // shortest turn.
        if (x == Vector3.Zero) return FromTo(Vector3.UnitZ, z);
        var y = Vector3.Cross(z, x);
        return FromAxes(x, y, z);
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>The shortest turn from one direction to the other.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        Vector3 a = Normalize(from), b = Normalize(to);
        var dot = Vector3.Dot(a, b);
        // This is the wanted quaternion times twice the cosine of half the angle, so normalizing
        // is enough: from x to y gives (0, 0, 1, 1), a quarter turn about z. For opposite
        // directions it shrinks to zero.
        if (dot > -0.999999f) return Quaternion.Normalize(new Quaternion(Vector3.Cross(a, b), 1f + dot));
        var axis = Vector3.Cross(Vector3.UnitX, a);
        // Any axis at right angles to a serves for a half turn; y steps in when a runs along x.
        return AngleAxis(180f, axis.LengthSquared() > 1e-6f ? axis : Vector3.Cross(Vector3.UnitY, a));
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Numbers.Clamp01(t));

    /// <summary>Degrees between two rotations, from 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        // q and -q are the same rotation, hence Abs; Min keeps rounding from taking Acos out of
        // its range.
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1f);
        return dot > 0.999999f ? 0f : MathF.Acos(dot) * 2f * Numbers.RadiansToDegrees;
    }

    /// <summary>Length 1, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    private static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        // Expects a right-handed set of unit axes at right angles. In each branch s is twice the
        // component it was chosen for, picked large enough to divide by: a positive trace means w
        // is above 0.5.
        var trace = x.X + y.Y + z.Z;
        if (trace > 0f)
        {
            var s = MathF.Sqrt(trace + 1f);
            var r = 0.5f / s;
            return new Quaternion((y.Z - z.Y) * r, (z.X - x.Z) * r, (x.Y - y.X) * r, s * 0.5f);
        }
        if (x.X >= y.Y && x.X >= z.Z)
        {
            var s = MathF.Sqrt(1f + x.X - y.Y - z.Z);
            var r = 0.5f / s;
            return new Quaternion(0.5f * s, (x.Y + y.X) * r, (x.Z + z.X) * r, (y.Z - z.Y) * r);
        }
        if (y.Y > z.Z)
        {
            var s = MathF.Sqrt(1f + y.Y - x.X - z.Z);
            var r = 0.5f / s;
            return new Quaternion((y.X + x.Y) * r, 0.5f * s, (z.Y + y.Z) * r, (z.X - x.Z) * r);
        }
        else
        {
            var s = MathF.Sqrt(1f + z.Z - x.X - y.Y);
            var r = 0.5f / s;
            return new Quaternion((z.X + x.Z) * r, (z.Y + y.Z) * r, 0.5f * s, (x.Y - y.X) * r);
        }
    }
}
