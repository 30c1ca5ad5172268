using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>A float and its bit pattern in the same four bytes.</summary>
[StructLayout(LayoutKind.Explicit)]
public struct FloatIntUnion
{
    [FieldOffset(0)] public int i;
    [FieldOffset(0)] public float f;

    /// <summary>The float next to <paramref name="x"/> in the direction of <paramref name="y"/>.</summary>
    public static float NextAfter(float x, float y)
    {
        if (float.IsNaN(x) || float.IsNaN(y)) return x + y;
        if (x == y) return y;
        if (x == 0f) return y > 0f ? float.Epsilon : -float.Epsilon;

        var next = new FloatIntUnion { f = x };
        next.i += x < y == x > 0f ? 1 : -1;
        return next.f;
    }
}
