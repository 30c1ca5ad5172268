/*
 * Builds, combines, applies and inverts the matrices for placing objects and projecting them.
 * Scaling is the start that Ortho and both Perspective methods fill in, and Rotate is TRS without
 * a move or scale. Products, comparison and indexing work on whole columns through GetColumn.
 * Determinant and Inverse leave the arithmetic to System.Numerics, with AsNumerics carrying the
 * numbers over.
 */
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>
/// A 4x4 matrix for column vectors: mRC stands in row R and column C, the translation in the fourth column, and a
/// product applies its right side first. Its memory runs column by column and goes to OpenGL as it is.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Mat4 : IEquatable<Mat4>
{
    /// <summary>
    /// The order of declaration is the order in memory, one column to a line. Reordering these
    /// fields or adding one would change what OpenGL receives.
    /// </summary>
    public float m00, m10, m20, m30;
    public float m01, m11, m21, m31;
    public float m02, m12, m22, m32;
    public float m03, m13, m23, m33;

    public Mat4(Vector4 column0, Vector4 column1, Vector4 column2, Vector4 column3)
    {
        (m00, m10, m20, m30) = (column0.X, column0.Y, column0.Z, column0.W);
        (m01, m11, m21, m31) = (column1.X, column1.Y, column1.Z, column1.W);
        (m02, m12, m22, m32) = (column2.X, column2.Y, column2.Z, column2.W);
        (m03, m13, m23, m33) = (column3.X, column3.Y, column3.Z, column3.W);
    }

    public static Mat4 Identity => new(Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ, Vector4.UnitW);

    public float this[int row, int column]
    {
        readonly get => GetColumn(column)[row];
        set
        {
            // GetColumn returns a copy, so the changed column has to be written back. A bad row or
            // column throws before the matrix changes.
            var c = GetColumn(column);
            c[row] = value;
            SetColumn(column, c);
        }
    }

    public readonly Vector4 GetColumn(int column) => column switch
    {
        0 => new Vector4(m00, m10, m20, m30),
        1 => new Vector4(m01, m11, m21, m31),
        2 => new Vector4(m02, m12, m22, m32),
        3 => new Vector4(m03, m13, m23, m33),
        _ => throw new ArgumentOutOfRangeException(nameof(column)),
    };

    public void SetColumn(int column, Vector4 v)
    {
        switch (column)
        {
            case 0: (m00, m10, m20, m30) = (v.X, v.Y, v.Z, v.W); break;
            case 1: (m01, m11, m21, m31) = (v.X, v.Y, v.Z, v.W); break;
            case 2: (m02, m12, m22, m32) = (v.X, v.Y, v.Z, v.W); break;
            case 3: (m03, m13, m23, m33) = (v.X, v.Y, v.Z, v.W); break;
            default: throw new ArgumentOutOfRangeException(nameof(column));
        }
    }

    public readonly Vector4 GetRow(int row) =>
        new(GetColumn(0)[row], GetColumn(1)[row], GetColumn(2)[row], GetColumn(3)[row]);

    public readonly Vector3 Position => new(m03, m13, m23);

    /// <summary>The rotation alone; scale and mirroring are taken out.</summary>
    public readonly Quaternion Rotation => Engine.Rotation.Look(new Vector3(m02, m12, m22), new Vector3(m01, m11, m21));

    /// <summary>Lengths of the three axes.</summary>
    public readonly Vector3 Scale => new(
        new Vector3(m00, m10, m20).Length(), new Vector3(m01, m11, m21).Length(), new Vector3(m02, m12, m22).Length());

    public static Mat4 Translate(Vector3 t) =>
        new(Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ, new Vector4(t, 1f));

    public static Mat4 Scaling(Vector3 s) =>
        new(new Vector4(s.X, 0f, 0f, 0f), new Vector4(0f, s.Y, 0f, 0f), new Vector4(0f, 0f, s.Z, 0f), Vector4.UnitW);

    public static Mat4 Rotate(Quaternion q) => TRS(Vector3.Zero, q, Vector3.One);

    /// <summary>Scales, then rotates, then moves.</summary>
    public static Mat4 TRS(Vector3 position, Quaternion q, Vector3 scale)
    {
        // The factor 2 of the usual quaternion formula sits in x2, y2 and z2. The quaternion must
        // have length 1, or the axes come out bent or stretched. A half turn about z, (0, 0, 1,
        // 0), gives zz = 2 and the diagonal -1, -1, 1.
        float x2 = q.X + q.X, y2 = q.Y + q.Y, z2 = q.Z + q.Z;
        float xx = q.X * x2, yy = q.Y * y2, zz = q.Z * z2, xy = q.X * y2, xz = q.X * z2, yz = q.Y * z2;
        float wx = q.W * x2, wy = q.W * y2, wz = q.W * z2;
        // Scaling whole columns, not rows, is what makes the scale act before the rotation.
        return new Mat4(
            new Vector4(1f - (yy + zz), xy + wz, xz - wy, 0f) * scale.X,
            new Vector4(xy - wz, 1f - (xx + zz), yz + wx, 0f) * scale.Y,
            new Vector4(xz + wy, yz - wx, 1f - (xx + yy), 0f) * scale.Z,
            new Vector4(position, 1f));
    }

    /// <summary>View space looks down minus z; depth runs from -1 at the near plane to 1 at the far one.</summary>
    public static Mat4 Ortho(float left, float right, float bottom, float top, float near, float far)
    {
        // Scales each range to a length of 2, then the fourth column moves its middle to 0. With
        // near 1 and far 3, z is scaled by -1 and moved by -2, so -1 stays -1 and -3 becomes 1.
        // The two ends of a range must differ.
        var m = Scaling(new Vector3(2f / (right - left), 2f / (top - bottom), -2f / (far - near)));
        m.m03 = -(right + left) / (right - left);
        m.m13 = -(top + bottom) / (top - bottom);
        m.m23 = -(far + near) / (far - near);
        return m;
    }

    /// <param name="fieldOfView">Vertical, in degrees.</param>
    public static Mat4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        // At 90 degrees f is 1, so a point one unit ahead and one up lands on the upper edge. Only
        // x is divided by the aspect, so it is width over height.
        var f = 1f / MathF.Tan(fieldOfView * 0.5f * Numbers.DegreesToRadians);
        var m = Scaling(new Vector3(f / aspect, f, -(far + near) / (far - near)));
        // The last row makes w equal to -z, and the later division by w shrinks what is far away.
        // With near 1 and far 3, m22 is -2 and m23 is -3: z = -1 gives (2 - 3) / 1 = -1, and z =
        // -3 gives (6 - 3) / 3 = 1.
        m.m23 = -2f * far * near / (far - near);
        m.m32 = -1f;
        m.m33 = 0f;
        return m;
    }

    /// <summary>For an eye that does not look through the middle of its picture.</summary>
    /// <param name="view">What it sees a unit before it.</param>
    public static Mat4 Perspective(Rect view, float near, float far)
    {
        var m = Scaling(new Vector3(2f / view.width, 2f / view.height, -(far + near) / (far - near)));
        // These stand in the z column so that dividing by w = -z turns them into a constant shift.
        // A view from x = -1 to 3 has m00 = 0.5 and m02 = 0.5; at z = -1 its right edge gives 1.5
        // - 0.5 = 1.
        m.m02 = (view.xMax + view.xMin) / view.width;
        m.m12 = (view.yMax + view.yMin) / view.height;
        m.m23 = -2f * far * near / (far - near);
        m.m32 = -1f;
        m.m33 = 0f;
        return m;
    }

    /// <summary>The point with its translation; a projection is divided out.</summary>
    public readonly Vector3 MultiplyPoint(Vector3 p)
    {
        var w = m30 * p.X + m31 * p.Y + m32 * p.Z + m33;
        var v = MultiplyVector(p) + Position;
        // Without a projection w is 1 and the division is spared. At w = 0 no finite point exists,
        // and the undivided sum is returned instead of infinities.
        return w == 1f || w == 0f ? v : v / w;
    }

    /// <summary>
    /// Uses the upper left 3x3 alone, so a direction is turned and scaled but not moved.
    /// </summary>
    public readonly Vector3 MultiplyVector(Vector3 v) => new(
        m00 * v.X + m01 * v.Y + m02 * v.Z,
        m10 * v.X + m11 * v.Y + m12 * v.Z,
        m20 * v.X + m21 * v.Y + m22 * v.Z);

    public static Vector4 operator *(in Mat4 m, Vector4 v) =>
        m.GetColumn(0) * v.X + m.GetColumn(1) * v.Y + m.GetColumn(2) * v.Z + m.GetColumn(3) * v.W;

    public static Mat4 operator *(in Mat4 a, in Mat4 b)
    {
        // Each column of the product is a applied to that column of b, written as a weighted sum
        // of a's columns.
        Vector4 c0 = a.GetColumn(0), c1 = a.GetColumn(1), c2 = a.GetColumn(2), c3 = a.GetColumn(3);
        return new Mat4(
            c0 * b.m00 + c1 * b.m10 + c2 * b.m20 + c3 * b.m30,
            c0 * b.m01 + c1 * b.m11 + c2 * b.m21 + c3 * b.m31,
            c0 * b.m02 + c1 * b.m12 + c2 * b.m22 + c3 * b.m32,
            c0 * b.m03 + c1 * b.m13 + c2 * b.m23 + c3 * b.m33);
    }

    // The same sixteen numbers read row by row are this matrix transposed, and both operations commute with that.
    private static Matrix4x4 AsNumerics(in Mat4 m) => new(
        m.m00, m.m10, m.m20, m.m30, m.m01, m.m11, m.m21, m.m31, m.m02, m.m12, m.m22, m.m32, m.m03, m.m13, m.m23, m.m33);

    public readonly float Determinant => AsNumerics(this).GetDeterminant();

    /// <summary>All zeros when there is no inverse.</summary>
    public readonly Mat4 Inverse
    {
        get
        {
            if (!Matrix4x4.Invert(AsNumerics(this), out var i)) return default;
            // Rows of the result become columns here, which undoes the transposition made by
            // AsNumerics. A matrix with a scale of 0 on one axis does not get this far.
            return new Mat4(
                new Vector4(i.M11, i.M12, i.M13, i.M14), new Vector4(i.M21, i.M22, i.M23, i.M24),
                new Vector4(i.M31, i.M32, i.M33, i.M34), new Vector4(i.M41, i.M42, i.M43, i.M44));
        }
    }

    public static bool operator ==(in Mat4 a, in Mat4 b) => a.Equals(b);
    public static bool operator !=(in Mat4 a, in Mat4 b) => !a.Equals(b);

    /// <summary>
    /// Vector4 compares with the float ==, so a matrix holding a NaN does not equal itself.
    /// </summary>
    public readonly bool Equals(Mat4 o) =>
        GetColumn(0) == o.GetColumn(0) && GetColumn(1) == o.GetColumn(1)
        && GetColumn(2) == o.GetColumn(2) && GetColumn(3) == o.GetColumn(3);

    public override readonly bool Equals(object? o) => o is Mat4 m && Equals(m);
    public override readonly int GetHashCode() =>
        HashCode.Combine(GetColumn(0), GetColumn(1), GetColumn(2), GetColumn(3));
    public override readonly string ToString() => $"[{GetRow(0)} {GetRow(1)} {GetRow(2)} {GetRow(3)}]";
}
