/*
 * Checks how a gradient with four points recolours a mesh and cuts its triangles where the points
 * lie. Both tests hand a mesh straight to the effect, without drawing a frame, and read the
 * vertices back. The shape is 100 wide and centred, so a point at 0.25 lies at x = -25.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public sealed class FourPointGradientTests
{
    [Fact]
    public void A_graphic_fades_evenly_between_its_points()
    {
        using var host = new TestHost();
        var shape = new SceneObject("Shape", typeof(RectTransform));
        shape.RectTransform!.SizeDelta = new Vector2(100f, 10f);
        shape.Add<Image>();
        var gradient = shape.Add<FourPointGradientMeshEffect>();
        (gradient.Point0, gradient.Point1, gradient.Point2, gradient.Point3) = (new(0f, 0f, 1f), new(0.25f, 1f, 1f), new(0.75f, 1f, 0f), new(1f, 1f, 0f));
        var mesh = new MeshBuilder();
        gradient.ModifyMesh(mesh);
        // An empty mesh has to stay empty instead of getting vertices of its own.
        Assert.Equal(0, mesh.VertexCount);

        mesh.AddQuad(new Rect(-50f, -5f, 100f, 10f), new Color32(7, 9, 200, 255), new Rect(0f, 0f, 1f, 1f));
        gradient.ModifyMesh(mesh);
        var places = new SortedDictionary<float, (byte Blue, byte Alpha)>();
        foreach (var vertex in mesh.Vertices)
        {
            // Red and green pass through unchanged; the points act on blue and alpha here.
            Assert.Equal((7, 9), (vertex.color.r, vertex.color.g));
            // Vertices that share an x fall into one entry, and rounding joins those that differ
            // by a tiny fraction.
            places[MathF.Round(vertex.position.X, 2)] = (vertex.color.b, vertex.color.a);
        }
        Assert.Equal((0, 255), ((int, int))places[-50f]);
        // The point at 0.25 keeps blue at 200 * 1 and alpha at 255; the first point takes blue
        // down to 200 * 0.
        Assert.Equal((200, 255), ((int, int))places[-25f]);
        Assert.Equal((200, 0), ((int, int))places[25f]);
        Assert.Equal((200, 0), ((int, int))places[50f]);
        var area = 0f;
        for (var i = 0; i < mesh.IndexCount; i += 3)
        {
            var (a, b, c) = (mesh.GetVertex(mesh.Indices[i]).position,
                mesh.GetVertex(mesh.Indices[i + 1]).position, mesh.GetVertex(mesh.Indices[i + 2]).position);
            // Half the cross product is a triangle's area, whichever way it winds. The pieces must
            // add up to 100 * 10 = 1000, so a lost or doubled piece shows.
            area += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y)) / 2f;
        }
        Assert.Equal(1000f, area, 0.5f);
    }

    [Fact]
    public void A_line_through_a_corner_cuts_the_side_opposite()
    {
        using var host = new TestHost();
        var shape = new SceneObject("Shape", typeof(RectTransform));
        shape.RectTransform!.SizeDelta = new Vector2(100f, 10f);
        shape.Add<Image>();
        var gradient = shape.Add<FourPointGradientMeshEffect>();
        (gradient.Point0, gradient.Point1, gradient.Point2, gradient.Point3) = (new(0f, 1f, 0f), new(0.5f, 1f, 1f), new(0.9f, 1f, 0f), new(1f, 1f, 0f));
        var mesh = new MeshBuilder();
        // The point at 0.5 lies at x = 0, right on the upper corner, and the one at 0.9 at x = 40,
        // on the right corner.
        foreach (var (x, y) in new[] { (-50f, -5f), (0f, 5f), (40f, -5f) })
            mesh.AddVertex(new UiVertex { position = new Vector3(x, y, 0f), color = new Color32(0, 0, 255, 255) });
        mesh.AddTriangle(0, 1, 2);
        gradient.ModifyMesh(mesh);
        // One new vertex on the lower side makes two triangles of one. Cutting at the corner as
        // well would add needless vertices and slivers without area.
        Assert.Equal((4, 6), (mesh.VertexCount, mesh.IndexCount));
        var added = mesh.GetVertex(3);
        Assert.Equal((0f, -5f, 255), (MathF.Round(added.position.X, 3), added.position.Y, added.color.a));
    }
}
