/*
 * Checks the grid mesh that SpriteMesh builds over its RectTransform and how it switches its
 * renderer. The constructor prepares a 40 by 20 object, and each test changes the component and
 * steps the host before it looks at the result.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public class SpriteMeshTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly SpriteMesh _sprite;
    private readonly MeshRenderer _renderer;

    public SpriteMeshTests()
    {
        var o = new SceneObject("sprite", typeof(RectTransform), typeof(MeshFilter), typeof(MeshRenderer));
        o.RectTransform!.SizeDelta = new Vector2(40f, 20f);
        _renderer = o.Get<MeshRenderer>()!;
        _sprite = o.Add<SpriteMesh>();
        // The sprite covers the right half of its texture, so its own u runs from 0.5 to 1.
        _sprite.sprite = new Sprite(new Texture(100, 100), new Rect(50f, 0f, 50f, 100f), Vector2.Zero);
        (_sprite.xDivisions, _sprite.yDivisions) = (0, 3);
    }

    private Mesh Mesh => _sprite.Get<MeshFilter>()!.SharedMesh!;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_grid_lies_over_the_rectangle_and_shows_a_part_of_the_sprite()
    {
        _sprite.minUV = new Vector2(0.5f, 0f);
        _host.Step();
        // Zero divisions count as one: 2 columns by 4 rows of vertices make 8, and 3 cells of 6
        // indices make 18.
        Assert.Equal((8, 18), (Mesh.VertexCount, Mesh.Indices.Length));
        Assert.Equal((new Vector3(-20f, -10f, 0f), new Vector3(20f, 10f, 0f)), (Mesh.Vertices[0], Mesh.Vertices[7]));
        // minUV is a fraction of the sprite, not of the texture: 0.5 + 0.5 * 0.5 = 0.75.
        Assert.Equal((new Vector4(0.75f, 0f, 0f, 0f), new Vector4(1f, 1f, 0f, 0f)), (Mesh.GetUvs(0)[0], Mesh.GetUvs(0)[7]));
        Assert.Equal([0, 2, 3, 0, 3, 1], Mesh.GetIndices(0)[..6].ToArray());
    }

    [Fact]
    public void One_without_alpha_is_hidden_until_it_has_some()
    {
        (_sprite.disableIfNoAlpha, _sprite.ColorTint) = (true, Color.Clear);
        _host.Step();
        Assert.False(_renderer.Enabled);
        _sprite.ColorTint = Color.White;
        // The component must keep updating while its renderer is off, or the new tint could not
        // bring it back.
        _host.Step();
        Assert.True(_renderer.Enabled);
        Assert.Equal(1f, Mesh.Colors[0].a);
    }
}
