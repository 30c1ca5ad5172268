/*
 * Checks effects that rewrite the vertices or colours of a mesh after it has been generated. Most
 * tests go through Draw, which builds one quad around the origin, calls the effect's ModifyMesh
 * directly and returns the result, so no frame is needed. The letter test uses a real text instead
 * and compares its mesh before, during and after the effect. Vertices of a quad run from bottom
 * left to top left, top right and bottom right, and the indices in the checks rely on that order.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Effects that change what a graphic or a text is drawn with.</summary>
public sealed class MeshEffectTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The factor is width / height, capped at 1. A 50 by 100 place gives 0.5, so the top left
    /// corner moves from (-25, 50) to (-12.5, 25); 200 by 100 would give 2 and stays at 1. A height
    /// of zero must give 0 and not a division by zero.
    /// </summary>
    [Theory]
    [InlineData(50f, 100f, 0.5f)]
    [InlineData(200f, 100f, 1f)]
    [InlineData(50f, 0f, 0f)]
    public void A_graphic_shrinks_in_a_place_that_is_too_narrow(float width, float height, float factor)
    {
        var mesh = Draw<AspectRatioMeshEffect>(width, height);
        Assert.Equal((-width / 2f * factor, height / 2f * factor), (mesh.GetVertex(1).position.X, mesh.GetVertex(1).position.Y));
    }

    /// <summary>
    /// A scale of 1.0005 is close enough to 1 to be ignored, as 50 * 1.0005 = 50.025 would miss the
    /// tolerance. 1.002 does apply and gives 50.1, and NaN leaves the mesh as it was.
    /// </summary>
    [Theory]
    [InlineData(1.0005f, 50f)]
    [InlineData(1.002f, 50.1f)]
    [InlineData(float.NaN, 50f)]
    public void A_graphic_is_scaled_about_its_middle(float scale, float right)
    {
        var mesh = Draw<ScaleMeshEffect>(100f, 10f, effect => effect.scale = new Vector3(scale, 1f, 1f));
        Assert.Equal(right, mesh.GetVertex(2).position.X, 0.001f);
    }

    [Fact]
    public void A_line_is_bent_round_a_circle()
    {
        // X is read as a length along the circle: 50 pi on a radius of 100 is a quarter turn. The
        // point ends at 100 to the right and 100 below the top, and its depth stays 3.
        var quarter = CircleWrapMeshEffect.WrapPos(new Vector3(MathF.PI * 50f, 0f, 3f), 100f, out var angle);
        Assert.Equal((100f, -100f, 3f, 90f), (MathF.Round(quarter.X, 3), MathF.Round(quarter.Y, 3), quarter.Z, MathF.Round(angle * 180f / MathF.PI, 3)));
        // A small radius is a share of the width, so 0.5 of 300 must give the same mesh as a
        // radius of 150.
        var share = Draw<CircleWrapMeshEffect>(300f, 10f, static effect => effect.Radius = 0.5f);
        var length = Draw<CircleWrapMeshEffect>(300f, 10f, static effect => effect.Radius = 150f);
        Assert.Equal(length.Vertices.ToArray(), share.Vertices.ToArray());
        // The corner at (150, 5) lies 150 / 150 = 1 radian along the circle and 5 units outside
        // it, hence 155 * sin(1).
        Assert.Equal(155f * MathF.Sin(1f), length.GetVertex(2).position.X, 0.01f);
    }

    [Fact]
    public void Letters_are_turned_and_keep_their_shape()
    {
        var text = UiBuilder.Canvas().Add<SdfUiText>("Text", 0f, 0f, 400f, 50f);
        (text.Font, text.FontSize, text.Text, text.Alignment) = (UiBuilder.Font(), 40f, "III", TextAlignment.Center);
        text.RectTransform.Pivot = new Vector2(0.5f);
        // Glyphs are finished and frames stepped twice so that the mesh has settled before the
        // snapshot. A late glyph would otherwise look like a change made by the effect.
        GlyphAtlas.FinishNow();
        _host.Step(2);
        GlyphAtlas.FinishNow();
        _host.Step(2);
        var before = text.TextInfo.Meshes[0].Mesh.Vertices.ToArray();
        text.SceneObject.Add<CircleWrapMeshEffect>().Radius = 40f;
        _host.Step();
        var after = text.TextInfo.Meshes[0].Mesh.Vertices.ToArray();
        // Three letters with four vertices each: 0 to 3 belong to the first, 4 to 7 to the middle
        // one and 8 to 11 to the last.
        Assert.Equal(12, after.Length);
        // The middle one stands still, the outer ones lean outwards.
        Assert.Equal(before[5].position.X, after[5].position.X, 0.5f);
        Assert.True(after[1].position.X < after[0].position.X - 1f && after[9].position.X > after[8].position.X + 1f);
        // The diagonal of each letter keeps its length, so letters are turned as a whole and not
        // bent.
        for (var i = 0; i < 12; i += 4)
            Assert.Equal(Vector3.Distance(before[i].position, before[i + 2].position), Vector3.Distance(after[i].position, after[i + 2].position), 0.01f);
        text.SceneObject.Get<CircleWrapMeshEffect>()!.Enabled = false;
        _host.Step();
        Assert.Equal(before, text.TextInfo.Meshes[0].Mesh.Vertices.ToArray());
    }

    [Fact]
    public void Colours_run_from_corner_to_corner()
    {
        var plain = Draw<GradientMeshEffect>(100f, 10f);
        // With four white corners the effect leaves the mesh alone and does not even write the
        // second texture coordinates.
        Assert.All(plain.Vertices.ToArray(), static vertex => Assert.Equal((Color32.White, default), (vertex.color, vertex.uv1)));
        var mesh = Draw<GradientMeshEffect>(100f, 10f, static effect => effect.ColorTopRight = new Color(1f, 0.5f, 0f));
        // The colour reaches the top right vertex alone, and 0.5 * 255 = 127.5 is rounded up to
        // 128.
        Assert.Equal([Color32.White, Color32.White, new Color32(255, 128, 0), Color32.White], mesh.Vertices.ToArray().Select(static vertex => vertex.color));
        Assert.Equal(new Vector4(1f, 1f, 0f, 0f), mesh.GetVertex(2).uv1);
        // Without a height only the lower colours count.
        var flat = Draw<GradientMeshEffect>(100f, 0f, static effect => effect.ColorTopRight = Color.Black);
        Assert.All(flat.Vertices.ToArray(), static vertex => Assert.Equal(Color32.White, vertex.color));
    }

    /// <summary>
    /// The quad matches the object's rectangle, so effects that read the size and effects that read
    /// the vertices see the same shape. The settings are applied before ModifyMesh, which runs
    /// once.
    /// </summary>
    private static MeshBuilder Draw<T>(float width, float height, Action<T>? set = null) where T : MeshEffect, new()
    {
        var shape = new SceneObject("Shape", typeof(RectTransform));
        shape.RectTransform!.SizeDelta = new Vector2(width, height);
        shape.Add<Image>();
        var effect = shape.Add<T>();
        set?.Invoke(effect);
        var mesh = new MeshBuilder();
        mesh.AddQuad(new Rect(-width / 2f, -height / 2f, width, height), Color32.White, new Rect(0f, 0f, 1f, 1f));
        effect.ModifyMesh(mesh);
        return mesh;
    }
}
