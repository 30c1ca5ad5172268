using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>Collects the vertices and triangles of a graphic. Its lists keep their storage from one mesh to the next.</summary>
public sealed class MeshBuilder
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<int> _indices = [];

    public int VertexCount => _vertices.Count;

    public int IndexCount => _indices.Count;

    /// <summary>Valid until the next vertex is added.</summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Three for each triangle, clockwise. Valid until the next triangle is added.</summary>
    public Span<int> Indices => CollectionsMarshal.AsSpan(_indices);

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
    }

    public void AddVertex(in UiVertex vertex) => _vertices.Add(vertex);

    public void AddVertex(Vector3 position, Color32 color, Vector4 uv0)
    {
        var vertex = UiVertex.Default;
        vertex.position = position;
        vertex.color = color;
        vertex.uv0 = uv0;
        _vertices.Add(vertex);
    }

    public UiVertex GetVertex(int index) => _vertices[index];

    public void AddTriangle(int a, int b, int c)
    {
        _indices.Add(a);
        _indices.Add(b);
        _indices.Add(c);
    }

    /// <summary>A rectangle with a texture over it.</summary>
    /// <param name="uv">The part of the texture, from 0 to 1.</param>
    public void AddQuad(Rect rect, Color32 color, Rect uv)
    {
        var first = VertexCount;
        AddVertex(new Vector3(rect.xMin, rect.yMin, 0f), color, new Vector4(uv.xMin, uv.yMin, 0f, 0f));
        AddVertex(new Vector3(rect.xMin, rect.yMax, 0f), color, new Vector4(uv.xMin, uv.yMax, 0f, 0f));
        AddVertex(new Vector3(rect.xMax, rect.yMax, 0f), color, new Vector4(uv.xMax, uv.yMax, 0f, 0f));
        AddVertex(new Vector3(rect.xMax, rect.yMin, 0f), color, new Vector4(uv.xMax, uv.yMin, 0f, 0f));
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>Replaces everything.</summary>
    public void SetStream(List<UiVertex> vertices, List<int> indices)
    {
        Clear();
        _vertices.AddRange(CollectionsMarshal.AsSpan(vertices));
        _indices.AddRange(CollectionsMarshal.AsSpan(indices));
    }
}
