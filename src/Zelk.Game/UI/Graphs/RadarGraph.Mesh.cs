namespace Zelk.UI;

/// <summary>A ground, the values over it, and a line for each of them. Each part has a material of its own.</summary>
public sealed partial class RadarGraph
{
    /// <summary>For as many corners as there are values now.</summary>
    public void GenerateMesh()
    {
        var count = graphValues.Length;
        lastGraphLength = count;
        (animatedValues, cornerPoints, cornerPointsFinal) = (new float[count], new Vector3[count], new Vector3[count]);
        var filter = SceneObject.GetOrAdd<MeshFilter>();
        var renderer = SceneObject.GetOrAdd<MeshRenderer>();
        foreach (var material in materials) Destroy(material);
        materials = [Copy(backingMaterial), Copy(graphMaterial), Copy(lineMaterial)];
        renderer.SharedMaterials = materials;
        SetColors();

        PlaceCorners(count);
        Destroy(_mesh);
        _mesh = new Mesh { Name = $"RadarGraphMesh with {count} points" };
        _mesh.SetVertices(verts).SetIndices(MakeFan(0, count)).AddPart(MakeFan(count + 1, count)).AddPart(MakeLines(count));
        _mesh.RecalculateNormals().RecalculateBounds();
        filter.SharedMesh = _mesh;

        static Material? Copy(Material? template) => template.IsAlive() ? new Material(template) : null;
    }

    /// <summary>Corners and middle of the ground, then of the values, then the inner and the outer ends of the lines.</summary>
    private void PlaceCorners(int count)
    {
        verts = new Vector3[4 * count + 4];
        var (values, line) = (new Vector3(0f, 0f, zOffset), new Vector3(0f, 0f, 3f * zOffset));
        for (var i = 0; i < count; i++)
        {
            var angle = i / (float)count * 2f * MathF.PI;
            var way = new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0f) * size;
            verts[i] = way;
            verts[count + 1 + i] = way * graphValues[i] + values;
            verts[2 * count + 2 + i] = way * -lineThickness + line;
            verts[3 * count + 3 + i] = way + line;
        }
        (verts[2 * count + 1], verts[3 * count + 2]) = (values, line);
    }

    private static int[] MakeFan(int first, int count)
    {
        var indices = new int[3 * count];
        for (var i = 0; i < count; i++) (indices[3 * i], indices[3 * i + 1], indices[3 * i + 2]) = (first + count, first + i, first + (i + 1) % count);
        return indices;
    }

    private static int[] MakeLines(int count)
    {
        var indices = new int[3 * count];
        var (inner, outer) = (2 * count + 2, 3 * count + 3);
        for (var i = 0; i < count; i++)
            (indices[3 * i], indices[3 * i + 1], indices[3 * i + 2]) = (inner + (i + 1) % count, outer + i, inner + (i + count - 1) % count);
        return indices;
    }
}
