/*
 * Converts between angles and directions in a plane, and turns vectors. Sine goes to X and cosine
 * to Y, so 0 points along +Y and 90 degrees along +X; reading an angle back therefore hands X to
 * Atan2 first.
 */
namespace Brenko.Utility;

public static partial class MathUtils
{
    public static Vector2 AngleToVector2(float angle) => RadianToVector2(angle * DegreesToRadians);

    public static Vector3 AngleToVector3_X0Z(float angle) =>
        RadianToVector2(angle * DegreesToRadians).ToVector3_X0Z();

    public static Vector2 RadianToVector2(float angle)
    {
        var (sin, cos) = Math.SinCos(angle);
        return new((float)sin, (float)cos);
    }

    /// <summary>Turns counter-clockwise, against the sense in which angles grow.</summary>
    public static Vector2 RotatedVector(this Vector2 v, float angle)
    {
        // The usual rotation matrix: (0, 1) turned by 90 gives (-1, 0), whereas the angle 90
        // itself points to (1, 0).
        var (s, c) = Math.SinCos(angle * DegreesToRadians);
        float sin = (float)s, cos = (float)c;
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>The inverse of <see cref="RadianToVector2"/>.</summary>
    public static float Atan2(this Vector2 v2) => MathF.Atan2(v2.X, v2.Y);

    /// <summary>The inverse of <see cref="AngleToVector2"/>.</summary>
    public static float ToAngle(this Vector2 v2) => v2.Atan2() * RadiansToDegrees;
}
