/*
 * Reads, alters and blends vertices, and adds triangles and quads to a mesh by vertex index. The
 * With methods change their own copy and return it, so a caller has to write the result back for
 * the mesh to change.
 */
namespace Brenko.Utility;

public static partial class UIUtils
{
    public static UiVertex GetVertex(this MeshBuilder mesh, int index) => mesh.GetVertex(index);

    public static UiVertex WithPosition(this UiVertex vertex, Vector3 position)
    {
        vertex.position = position;
        return vertex;
    }

    /// <param name="axis">0 x, 1 y, 2 z.</param>
    public static UiVertex WithPositionOnAxis(this UiVertex vertex, float pos, int axis)
    {
        // The cast turns a negative axis into a huge number, so one comparison rejects both -1 and
        // 3.
        if ((uint)axis > 2)
            throw new IndexOutOfRangeException($"There is no axis {axis}.");
        vertex.position[axis] = pos;
        return vertex;
    }

    /// <summary>Keeps the depth.</summary>
    public static UiVertex WithPositionAndUV(this UiVertex vertex, Vector2 pos, Vector2 uv) =>
        vertex.WithPositionAndUV(new Vector3(pos, vertex.position.Z), new Vector4(uv, 0f, 0f));

    public static UiVertex WithPositionAndUV(this UiVertex vertex, Vector3 pos, Vector4 uv)
    {
        vertex.position = pos;
        vertex.uv0 = uv;
        return vertex;
    }

    public static UiVertex Lerp(in UiVertex a, in UiVertex b, float t)
    {
        // Clamping here covers all fields and keeps the colour channels within the range of a
        // byte.
        t = t.Clamp01();
        return new UiVertex
        {
            position = Vector3.Lerp(a.position, b.position, t),
            normal = Vector3.Lerp(a.normal, b.normal, t),
            tangent = Vector4.Lerp(a.tangent, b.tangent, t),
            color = Lerp(a.color, b.color, t),
            uv0 = Vector4.Lerp(a.uv0, b.uv0, t),
            uv1 = Vector4.Lerp(a.uv1, b.uv1, t),
            uv2 = Vector4.Lerp(a.uv2, b.uv2, t),
            uv3 = Vector4.Lerp(a.uv3, b.uv3, t),
        };
    }

    /// <summary>The triangle of three entries of the list, from the given one on.</summary>
    public static void AddTriangle(this MeshBuilder mesh, IReadOnlyList<int> indexList, int index) =>
        mesh.AddTriangle(indexList[index], indexList[index + 1], indexList[index + 2]);

    public static void AddTriangles(this MeshBuilder mesh, IReadOnlyList<int> indexList)
    {
        // The list's length must be a multiple of three: with 7 entries the last round starts at 6
        // and asks for entries 7 and 8.
        for (var i = 0; i < indexList.Count; i += 3)
            mesh.AddTriangle(indexList, i);
    }

    /// <summary>Two triangles round the corners in order.</summary>
    public static void AddQuad(this MeshBuilder mesh, int i0, int i1, int i2, int i3)
    {
        // Both triangles share the diagonal from i0 to i2 and run the same way round, so they face
        // the same side.
        mesh.AddTriangle(i0, i1, i2);
        mesh.AddTriangle(i2, i3, i0);
    }

    // Cut toward zero, where a conversion from a float colour would round.
    private static Color32 Lerp(Color32 a, Color32 b, float t)
    {
        return new Color32(Channel(a.r, b.r), Channel(a.g, b.g), Channel(a.b, b.b), Channel(a.a, b.a));

        // From 10 to 13 at 0.5 the sum is 11.5, which becomes 11.
        byte Channel(byte from, byte to) => (byte)(from + (to - from) * t);
    }
}
