/*
 * Checks the line indices that MakeWireFrame puts in place of a mesh's triangles, with and without
 * the edges that two triangles share.
 */
using Zelk.Tests.Engine.Drawing;

namespace Zelk.Tests.Rendering;

public sealed class MeshWireframeTests
{
    /// <summary>
    /// The triangles share the edge 0-2. It is listed once when kept, and left out when shared
    /// lines are removed.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 0, 1, 1, 2, 0, 2, 2, 3, 0, 3 })]
    [InlineData(true, new[] { 0, 1, 1, 2, 2, 3, 0, 3 })]
    public void A_square_keeps_or_loses_its_diagonal(bool removeShared, int[] lines)
    {
        var mesh = Shapes.Quad();
        MakeMeshWireframe.MakeWireFrame(mesh, removeShared, seperateUVs: false);
        Assert.Equal(lines, mesh.GetIndices(0).ToArray());
        Assert.Equal(MeshTopology.Lines, mesh.GetTopology(0));

        // A mesh that is already made of lines must come through unchanged.
        MakeMeshWireframe.MakeWireFrame(mesh, removeShared, seperateUVs: false);
        Assert.Equal(lines, mesh.GetIndices(0).ToArray());
    }

    [Fact]
    public void A_cube_shows_the_border_of_each_side()
    {
        var mesh = Shapes.Cube();
        MakeMeshWireframe.MakeWireFrame(mesh, removedSharedLines: true, seperateUVs: false);
        // Six sides with four border lines of two indices each make 48; edges between neighbouring
        // sides are not taken as shared.
        Assert.Equal(48, mesh.GetIndices(0).Length);
    }
}
