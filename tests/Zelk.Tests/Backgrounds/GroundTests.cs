/*
 * Checks the ground patterns and the meshes made from them: that triangles cover a tile and face
 * up, that a mesh has the expected size, and that CachedMesh shares and drops meshes. Settings
 * gives small grids of four rows that differ in their column count, which is enough for separate
 * cache entries.
 */
using Zelk.Backgrounds;
using Zelk.Rendering;

namespace Zelk.Tests.Backgrounds;

public class GroundTests
{
    private readonly TestHost _host = new();

    [Theory]
    [InlineData(TessellationPatternType.Square, 30, false)]
    [InlineData(TessellationPatternType.Triangle, 42, false)]
    [InlineData(TessellationPatternType.Hexagon, 54, false)]
    [InlineData(TessellationPatternType.SquareSmooth, 6, true)]
    [InlineData(TessellationPatternType.TriangleSmooth, 6, true)]
    public void Every_pattern_covers_its_tile_seen_from_above(TessellationPatternType type, int corners, bool isSmooth)
    {
        var pattern = TessellationPattern.Patterns[(int)type];
        Assert.Equal((corners, isSmooth), (pattern.tris.Length, pattern.IsSmooth));
        var area = 0f;
        for (var i = 0; i < corners; i += 3)
        {
            var t = pattern.tris.AsSpan(i, 3);
            // Numbers from 100 on are not looked up in positions, so triangles with such a corner
            // stay out of the area.
            if (t[0] >= 100 || t[1] >= 100 || t[2] >= 100) continue;
            var (a, b, c) = (pattern.positions[t[0]], pattern.positions[t[1]], pattern.positions[t[2]]);
            // Half the cross product, positive when the corners go clockwise: (0,0), (0,1), (1,0)
            // gives 0.5. The sum has to equal the area of one tile.
            var face = ((b.Y - a.Y) * (c.X - a.X) - (b.X - a.X) * (c.Y - a.Y)) / 2f;
            Assert.True(face > 0f);
            area += face;
        }
        // Hexagons lie half a row apart.
        Assert.Equal(pattern.xOffsetPerTile * pattern.yOffsetPerRow, area, 4);
        // Rows below zero have to be shifted like those above, although -1 % 2 is -1 in C#.
        Assert.Equal(pattern.GetTilePosition(0, 1).X, pattern.GetTilePosition(0, -1).X);
    }

    [Fact]
    public void Tiles_lie_on_both_sides_and_the_top_shrinks_to_the_middle()
    {
        var mesh = CachedMesh.GetMeshForSettings(Settings(5) with { ShapeInset = 1f, ShapeDefaultHeight = 0.5f });
        Assert.Equal(5 * 4 * 30, mesh.Mesh.VertexCount);
        var (low, high) = (mesh.Mesh.Vertices.ToArray().Min(static v => v.X),
            mesh.Mesh.Vertices.ToArray().Max(static v => v.X));
        // Five columns cannot be split evenly around zero, so two lie left and three right. With a
        // full inset the first vertex sits over the middle of the first tile, at -1.5.
        Assert.Equal((-2f, 3f), (low, high));
        Assert.Equal(new Vector3(-1.5f, 0.5f, -1.5f), mesh.Mesh.Vertices[0]);
        Assert.Same(mesh, CachedMesh.GetMeshForSettings(
            Settings(5) with { ShapeInset = 1f, ShapeDefaultHeight = 0.5f }));
    }

    [Fact]
    public void A_mesh_that_nobody_shows_goes_when_others_come()
    {
        var first = CachedMesh.GetMeshForSettings(Settings(1));
        var shown = CachedMesh.GetMeshForSettings(Settings(2));
        CachedMesh.GetMeshForSettings(Settings(3));
        CachedMesh.GetMeshForSettings(Settings(4));
        _host.Step(102);
        // Marks this mesh as just used, so that the request for a new one below drops the first
        // mesh but not this one.
        shown.LastUsedOnFrame = Clock.Frame;
        CachedMesh.GetMeshForSettings(Settings(6));
        _host.Step();
        Assert.False(first.Mesh.IsAlive());
        Assert.True(shown.Mesh.IsAlive());
        Assert.NotSame(first, CachedMesh.GetMeshForSettings(Settings(1)));
    }

    private static CachedMeshSettings Settings(int count) =>
        new() { CountX = count, CountY = 4, Scale = 1f, YOffset = -2f, sphereSizeSettings = default };
}
