using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>Triangles as plain data, which any thread may make. A mesh takes it over as it is.</summary>
public sealed class MeshData(int cornerCount)
{
    public Span<Vector3> Vertices => MemoryMarshal.Cast<float, Vector3>(Positions.AsSpan());

    public Span<Vector3> Normals => MemoryMarshal.Cast<float, Vector3>(NormalValues.AsSpan());

    public Span<Color> Colors => MemoryMarshal.Cast<float, Color>(ColorValues.AsSpan());

    /// <summary>Three for each triangle.</summary>
    public int[] Indices { get; } = new int[cornerCount];

    internal float[] Positions { get; } = new float[cornerCount * 3];

    internal float[] NormalValues { get; } = new float[cornerCount * 3];

    internal float[] ColorValues { get; } = new float[cornerCount * 4];

    internal float[][] UvValues { get; } = [new float[cornerCount * 4], new float[cornerCount * 4]];

    /// <param name="channel">The first or the second.</param>
    public Span<Vector4> Uvs(int channel) => MemoryMarshal.Cast<float, Vector4>(UvValues[channel].AsSpan());
}
