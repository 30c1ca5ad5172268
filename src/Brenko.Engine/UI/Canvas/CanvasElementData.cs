using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>What all vertices of one graphic share: a fade, a mask or a movement changes these numbers and no mesh.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct CanvasElementData : IEquatable<CanvasElementData>
{
    /// <summary>From the graphic to its canvas, row by row.</summary>
    public Vector4 row0, row1, row2;
    public Vector4 tint;

    public static readonly Vector4 NoClip = new(-1e9f, -1e9f, 1e9f, 1e9f);

    /// <summary>Left, bottom, right and top of what masks leave, on the canvas.</summary>
    public Vector4 clip;
    public Vector4 softness;

    public readonly bool Equals(CanvasElementData o) =>
        row0 == o.row0 && row1 == o.row1 && row2 == o.row2 && tint == o.tint && clip == o.clip && softness == o.softness;

    public override readonly bool Equals(object? o) => o is CanvasElementData d && Equals(d);
    public override readonly int GetHashCode() => HashCode.Combine(row0, row1, row2, tint, clip, softness);
}
