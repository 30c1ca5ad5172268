/*
 * Builds small meshes by hand for drawing tests: a flat square, a cube of six separate sides and a
 * strip whose corners follow bones. The methods share no state, and each call gives a new Mesh.
 */
namespace Zelk.Tests.Engine.Drawing;

internal static class Shapes
{
    /// <summary>From -1 to 1, facing a viewer who looks forward.</summary>
    public static Mesh Quad() => new Mesh()
        .SetVertices([new(-1f, -1f, 0f), new(-1f, 1f, 0f), new(1f, 1f, 0f), new(1f, -1f, 0f)])
        .SetUvs(0, [new Vector2(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)])
        .SetIndices([0, 1, 2, 0, 2, 3])
        .RecalculateBounds();

    public static Mesh Cube()
    {
        // Sides share no corners: 6 sides of 4 make 24 corners and 36 indices, so each side can
        // get a flat normal of its own.
        var corners = new List<Vector3>();
        var indices = new List<int>();
        Quaternion[] sides =
        [
            Quaternion.Identity, Rotation.Euler(0f, 90f, 0f), Rotation.Euler(0f, 180f, 0f), Rotation.Euler(0f, 270f, 0f),
            Rotation.Euler(90f, 0f, 0f), Rotation.Euler(-90f, 0f, 0f),
        ];
        foreach (var side in sides)
        {
            // The indices go in before the corners of the same side, because corners.Count is then
            // the index of its first corner. The second side gets 4, 5, 6, 4, 6, 7.
            foreach (var i in (int[])[0, 1, 2, 0, 2, 3]) indices.Add(corners.Count + i);
            foreach (var corner in (Vector3[])[new(-1f, -1f, -1f), new(-1f, 1f, -1f), new(1f, 1f, -1f), new(1f, -1f, -1f)])
                corners.Add(Vector3.Transform(corner, side));
        }
        return new Mesh().SetVertices(corners.ToArray()).SetIndices(indices.ToArray()).RecalculateNormals().RecalculateBounds();
    }

    /// <summary>Two corners for each bone, above and below it.</summary>
    public static Mesh BonedStrip(int bones, float height)
    {
        var corners = new Vector3[bones * 2];
        var follows = new float[bones * 2];
        var indices = new List<int>();
        for (var i = 0; i < bones; i++)
        {
            (corners[i * 2], corners[i * 2 + 1]) = (new Vector3(0f, -height, 0f), new Vector3(0f, height, 0f));
            follows[i * 2] = follows[i * 2 + 1] = i;
            // Two triangles join this pair to the one before: for i = 1 they are 0, 1, 3 and 0, 3,
            // 2. All pairs stand at x = 0, so the strip has no area until its bones are set apart.
            if (i > 0) indices.AddRange([i * 2 - 2, i * 2 - 1, i * 2 + 1, i * 2 - 2, i * 2 + 1, i * 2]);
        }
        var mesh = new Mesh().SetVertices(corners).SetBones(follows).SetIndices(indices.ToArray());
        mesh.BindPoses = [.. Enumerable.Repeat(Mat4.Identity, bones)];
        return mesh;
    }
}
