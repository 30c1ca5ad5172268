namespace Brenko.Utility;

public static partial class MathUtils
{
    /// <summary>The turn from one rotation to the other, as seen from the first.</summary>
    public static Quaternion RotationBetween(Quaternion fromRotation, Quaternion toRotation) =>
        Quaternion.Inverse(fromRotation) * toRotation;

    /// <summary>That turn as an axis as long as its angle in degrees, taken the shorter way round.</summary>
    public static Vector3 TorqueVectorFromToRotation(Quaternion fromRotation, Quaternion toRotation)
    {
        var turn = RotationBetween(fromRotation, toRotation);
        if (!turn.IsValidQuaternion())
            return Vector3.Zero;

        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var angle = 2 * MathF.Atan2(axis.Length(), turn.W) * Numbers.RadiansToDegrees;
        if (angle > 180)
            angle -= 360;
        return Rotation.Normalize(axis) * angle;
    }

    public static Vector3 ForwardVector(this Quaternion rotation) => Vector3.Transform(Vector3.UnitZ, rotation);

    /// <summary>The rotation of a matrix, in the one of its two forms whose w is not negative.</summary>
    public static Quaternion QuaternionFromMatrix(in Mat4 m)
    {
        var rotation = m.Rotation;
        return rotation.W < 0 ? -rotation : rotation;
    }

    public static Vector3 GetTranslation(this in Mat4 m) => m.Position;

    public static Pose GetPose(this in Mat4 m) => new(m.Position, m.Rotation);

    /// <summary>No rotation when the matrix leaves nothing of the forward or the upward direction.</summary>
    public static Quaternion GetRotation(this in Mat4 m)
    {
        var forward = m.MultiplyVector(Vector3.UnitZ);
        var up = m.MultiplyVector(Vector3.UnitY);
        return forward == Vector3.Zero || up == Vector3.Zero ? Quaternion.Identity : Rotation.Look(forward, up);
    }

    /// <summary>A mirrored matrix has its first scale negative.</summary>
    public static Vector3 GetScale(this in Mat4 matrix)
    {
        var scale = matrix.Scale;
        return matrix.Determinant < 0 ? scale.WithX(-scale.X) : scale;
    }

    /// <summary>Each element by itself, t not clamped.</summary>
    public static Mat4 Lerp(in Mat4 a, in Mat4 b, float t) => new(
        Vector4.Lerp(a.GetColumn(0), b.GetColumn(0), t), Vector4.Lerp(a.GetColumn(1), b.GetColumn(1), t),
        Vector4.Lerp(a.GetColumn(2), b.GetColumn(2), t), Vector4.Lerp(a.GetColumn(3), b.GetColumn(3), t));

    /// <summary>What the matrix does, followed by a scaling about a point.</summary>
    public static Mat4 ScaleAroundPoint(this in Mat4 mtx, Vector3 point, float scale) =>
        Mat4.Translate(point) * Mat4.Scaling(new Vector3(scale)) * Mat4.Translate(-point) * mtx;
}
