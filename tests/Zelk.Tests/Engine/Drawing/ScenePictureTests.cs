/*
 * Renders small scenes offscreen and compares single pixels with what the scene should show, from
 * instancing, fog and bloom to textures and meshes that must outlive their window. A test places
 * the camera and objects, calls Step to draw a frame, and then reads a Picture, where At finds the
 * pixel of a world position through the camera. Load gives each caller a new material, Show puts a
 * mesh into the scene, and Quads feeds instanced draws to the pipeline. Values set after Step need
 * another Step before a new Picture can show them.
 */
namespace Zelk.Tests.Engine.Drawing;

/// <summary>Draws scenes for real. The pictures lie in "pictures" beside the tests.</summary>
public sealed class ScenePictureTests : IDisposable
{
    private static readonly int ColorId = ShaderIds.Of("_Color");

    private readonly TestHost _host = new(graphics: true);
    /// <summary>
    /// Made after the host, because field initialisers run in the order they are written and a
    /// scene object needs the host first.
    /// </summary>
    private readonly Camera _camera = new SceneObject("camera").Add<Camera>();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Two_thousand_quads_in_two_draws_each_with_its_own_colour()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -10f);
        var places = new Mat4[2000];
        var colors = new Vector4[2000];
        for (var i = 0; i < places.Length; i++)
        {
            int column = i % 50, row = i / 50;
            // 50 columns and 40 rows centred on the origin: x runs from -9.8 to 9.8 and y from
            // -5.46 to 5.46.
            places[i] = Mat4.TRS(new Vector3((column - 24.5f) * 0.4f, (row - 19.5f) * 0.28f, 0f), Quaternion.Identity, new Vector3(0.12f));
            // Red grows with the column and blue with the row, so the first quad has neither and
            // the last has both in full. Colours given to the wrong instance show up at these two
            // corners.
            colors[i] = new Vector4(column / 49f, 0.1f, row / 39f, 1f);
        }
        RenderPipeline.Add(new Quads(places, colors, Load("basic/unlit")));

        _host.Step();

        var picture = new Picture().Save("instanced-quads");
        // The quads account for two draws, as Pass.Execute splits the 2000 places at MaxInstances.
        // The 8 covers the other draws of the frame and must change whenever their number does.
        Assert.Equal(2, RenderPipeline.DrawCalls - 8);
        var corner = At(picture, places[0].Position);
        var opposite = At(picture, places[^1].Position);
        Assert.True(corner is { r: < 10, b: < 10 } && opposite is { r: > 200, b: > 200 }, $"{corner} {opposite}");
    }

    [Fact]
    public void A_lit_cube_fades_into_the_fog()
    {
        _camera.Transform.Position = new Vector3(0f, 2f, -6f);
        _camera.Transform.Rotation = Rotation.Euler(12f, 0f, 0f);
        new SceneObject("sun").Add<Light>().Transform.Rotation = Rotation.Euler(50f, 30f, 0f);
        (RenderSettings.FogColor, RenderSettings.FogDensity) = (new Color(0.1f, 0.05f, 0.3f), 0.06f);
        // The background has the colour of the fog, so distant cubes melt into it instead of
        // standing out against it.
        _camera.Background = RenderSettings.FogColor;
        var material = Load("basic/lit");
        material.SetColor(ColorId, new Color(0.9f, 0.5f, 0.2f));
        for (var i = 0; i < 4; i++)
        {
            var cube = Show(Shapes.Cube(), material);
            cube.Transform.Position = new Vector3(-2.5f + i * 2f, 0f, i * 6f);
            cube.Transform.Rotation = Rotation.Euler(0f, 30f, 0f);
        }

        _host.Step();

        var picture = new Picture().Save("lit-fog");
        // Both places lie just above the top of a cube, which is at y = 1: the first cube at z = 0
        // and the fourth at x = -2.5 + 3 * 2 = 3.5, z = 18.
        Color32 near = At(picture, new Vector3(-2.5f, 1.01f, 0f)), far = At(picture, new Vector3(3.5f, 1.01f, 18f));
        // The fog has less red and more blue than the material, so distance must take red away and
        // add blue.
        Assert.True(near.r > far.r + 60 && far.b > near.b, $"{near} {far}");
    }

    [Fact]
    public void A_texture_changes_while_others_are_drawn()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var textures = new Texture[3];
        for (var i = 0; i < textures.Length; i++)
        {
            textures[i] = new Texture(1, 1);
            textures[i].SetPixels<Color32>([new Color32(200, 0, 0, 255)]);
            var material = Load("basic/unlit");
            material.SetTexture(ShaderIds.Of("_MainTex"), textures[i]);
            Show(Shapes.Cube(), material).Transform.Position = new Vector3(i * 2f - 2f, 0f, 0f);
        }
        _host.Step();

        foreach (var texture in textures)
        {
            // The materials are not touched again, so the new pixels must reach the card through
            // the texture that is already in use.
            texture.SetPixels<Color32>([new Color32(0, 200, 0, 255)]);
            _host.Step();
            var picture = new Picture();
            for (var i = 0; i < textures.Length; i++)
            {
                var isGreen = At(picture, new Vector3(i * 2f - 2f, 0f, 0f)) is { g: > 100, r: < 100 };
                // After the texture at index 1 has changed, cubes 0 and 1 are green and cube 2 is
                // still red. This also catches a change that lands in a neighbour's texture.
                Assert.Equal(i <= Array.IndexOf(textures, texture), isGreen);
            }
        }
    }

    /// <summary>Once drawn, only the card has it.</summary>
    [Theory]
    [InlineData(TextureFormat.Color)]
    [InlineData(TextureFormat.Single)]
    public void A_texture_keeps_its_pixels_through_draws_changes_and_windows(TextureFormat format)
    {
        var texture = new Texture(5, 3, format);
        var pixels = new byte[texture.Pixels.Length];
        new Random(1).NextBytes(pixels);
        texture.SetPixels<byte>(pixels);
        var material = Load("basic/unlit");
        material.SetTexture(ShaderIds.Of("_MainTex"), texture);
        Show(Shapes.Cube(), material);
        // Drawing hands the pixels to the card, so the comparison after it has to get them back
        // from there.
        _host.Step();
        Assert.Equal(pixels, texture.Pixels);

        // Bytes per pixel, from the 5 * 3 = 15 pixels, so that the test works for both formats.
        var size = pixels.Length / 15;
        byte[] part = [.. Enumerable.Repeat((byte)7, 2 * size)];
        // Makes the same change in the expected bytes: row 2, column 3 is pixel 2 * 5 + 3 = 13, so
        // pixels 13 and 14, the last two, become sevens.
        part.CopyTo(pixels, (2 * 5 + 3) * size);
        texture.SetPixels(3, 2, 2, 1, part);
        Assert.Equal(pixels, texture.Pixels);
        Window.Close();
        Assert.Equal(pixels, texture.Pixels);
        // The new window knows nothing of the old one's textures, so the step after it must upload
        // the pixels again without losing them.
        Window.OpenOffscreen(new Int2(64, 64));
        _host.Step();
        Assert.Equal(pixels, texture.Pixels);
    }

    /// <summary>The program would end later the more pictures it has shown.</summary>
    [Fact]
    public void A_window_that_ends_for_good_reads_nothing_back()
    {
        var texture = new Texture(1, 1);
        texture.SetPixels<byte>([1, 2, 3, 4]);
        var material = Load("basic/unlit");
        material.SetTexture(ShaderIds.Of("_MainTex"), texture);
        Show(Shapes.Cube(), material);
        _host.Step();
        Assert.Equal([1, 2, 3, 4], texture.Pixels.ToArray());
        // Unlike Close in the test above, End does not fetch the pixels from the card, so zeros
        // are left.
        Window.End();
        Assert.Equal([0, 0, 0, 0], texture.Pixels.ToArray());
    }

    [Fact]
    public void A_mesh_that_another_thread_builds_keeps_its_corners_through_draws_and_windows()
    {
        // A static lambda cannot capture locals, so the corners are written out here and again
        // below for the comparison.
        var mesh = new Mesh().Build(static () =>
        {
            var data = new MeshData(3);
            ((Vector3[])[new(-1f, -1f, 0f), new(0f, 1f, 0f), new(1f, -1f, 0f)]).CopyTo(data.Vertices);
            // Indices 1 and 2 are set below but not the first, which has to start as 0 to give the
            // triangle 0, 1, 2.
            data.Colors.Fill(Color.White);
            (data.Indices[1], data.Indices[2]) = (1, 2);
            return data;
        });
        Vector3[] corners = [new(-1f, -1f, 0f), new(0f, 1f, 0f), new(1f, -1f, 0f)];
        Show(mesh, Load("basic/unlit"));
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        // The second round draws in a reopened window, so it passes only if the mesh was uploaded
        // anew from the corners kept at Close.
        for (var i = 0; i < 2; i++)
        {
            _host.Step();
            Assert.True(At(new Picture(), Vector3.Zero).r > 200);
            Assert.Equal(corners, mesh.Vertices.ToArray());
            Window.Close();
            Assert.Equal(corners, mesh.Vertices.ToArray());
            Window.OpenOffscreen(new Int2(320, 240));
        }
    }

    [Fact]
    public void What_is_hidden_has_its_shader_ready_when_it_comes()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var hidden = Show(Shapes.Cube(), Load("basic/unlit")).SceneObject;
        // Hidden before the first frame, so that no draw of the cube can compile its shader early.
        hidden.SetActive(false);
        _host.Step();
        // The colour of the empty scene is kept to tell later whether the cube is visible.
        var (before, empty) = (ShaderPreparation.CompiledCount, At(new Picture(), Vector3.Zero));
        ShaderPreparation.RunSlowly("_IS_HUD_BACKING");
        _host.Step(10);
        var ready = ShaderPreparation.CompiledCount;
        Assert.True(ready > before);
        Assert.Equal(empty, At(new Picture(), Vector3.Zero));
        hidden.SetActive(true);
        _host.Step();
        Assert.NotEqual(empty, At(new Picture(), Vector3.Zero));
        // The cube is now drawn, yet the count is the same: preparation had compiled what it
        // needs, and showing it causes no hitch for compiling.
        Assert.Equal(ready, ShaderPreparation.CompiledCount);
    }

    [Fact]
    public void A_picture_that_nobody_has_drawn_yet_can_be_shown()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var empty = Load("basic/unlit");
        empty.SetTexture(ShaderIds.Of("_MainTex"), new RenderTexture(8, 8));
        Show(Shapes.Cube(), empty).Transform.Position = new Vector3(-2f, 0f, 0f);
        // A second, ordinary cube proves that the frame was drawn to its end despite the texture
        // without content.
        Show(Shapes.Cube(), Load("basic/unlit")).Transform.Position = new Vector3(2f, 0f, 3f);
        _host.Step();
        Assert.True(At(new Picture(), new Vector3(2f, 0f, 3f)).r > 200);
    }

    [Fact]
    public void A_strip_bends_with_its_bones()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var strip = new SceneObject("strip").Add<SkinnedMeshRenderer>();
        var material = Load("basic/unlit");
        material.SetKeyword("SKINNED", true);
        material.SetColor(ColorId, new Color(0.2f, 0.6f, 1f));
        strip.SharedMaterial = material;
        strip.SharedMesh = Shapes.BonedStrip(18, 0.4f);
        for (var i = 0; i < 18; i++)
        {
            var bone = new SceneObject("bone", strip.Transform).Transform;
            // The bones lie 0.3 apart from x = -2.55 to 2.55 and follow a sine, so a strip that
            // ignored them would miss the places probed below.
            bone.LocalPosition = new Vector3((i - 8.5f) * 0.3f, MathF.Sin(i * 0.6f), 0f);
            // The order matters: the mesh refers to bones by their index in this list, and their
            // number matches the 18 given to BonedStrip.
            strip.Bones.Add(bone);
        }

        _host.Step();

        var picture = new Picture().Save("skinned-strip");
        // Probes bones 1, 4, 7, 10, 13 and 16, leaving out both ends, where the strip stops and a
        // pixel may fall beside it.
        for (var i = 1; i < 17; i += 3) Assert.True(At(picture, strip.Bones[i].Position).b > 200);
        Assert.True(At(picture, new Vector3(0f, -2f, 0f)).b < 10);
    }

    [Fact]
    public void Bright_light_glows_into_the_dark()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var bright = Load("basic/unlit");
        // Blue is 6, far above the 1 of plain white; such excess is what should glow.
        bright.SetVector(ColorId, new Vector4(0.4f, 1.5f, 6f, 1f));
        var plain = Load("basic/unlit");
        plain.SetColor(ColorId, Color.White);
        Show(Shapes.Quad(), bright).Transform.SetLocalPose(new Vector3(-2f, 0f, 0f), Quaternion.Identity);
        Show(Shapes.Quad(), plain).Transform.SetLocalPose(new Vector3(2f, 0f, 0f), Quaternion.Identity);

        _host.Step();

        var picture = new Picture().Save("bloom");
        // The quad reaches 1 to each side of x = -2, so this place is 0.2 outside its edge and
        // gets its blue from the glow. The next line probes the same distance beside the white
        // quad, which must not glow.
        Assert.True(At(picture, new Vector3(-0.8f, 0f, 0f)).b > 30);
        Assert.True(At(picture, new Vector3(3.2f, 0f, 0f)).b < 12);
        Assert.True(At(picture, new Vector3(2f, 0f, 0f)) is { r: > 250, g: > 250, b: > 250 });
    }

    [Fact]
    public void Who_was_hurt_sees_red_at_the_edges()
    {
        // In an even grey, red and blue are equal, so any surplus of red comes from the hurt
        // effect.
        _camera.Background = Color.Gray(0.3f);
        RenderSettings.HurtWeight = 1f;
        _host.Step();

        var picture = new Picture().Save("hurt");
        Assert.True(picture[3, 3] is var corner && corner.r > corner.b + 40);
        Assert.True(picture[320, 180] is var middle && middle.r < middle.b + 5);
    }

    [Fact]
    public void One_material_of_a_renderer_can_have_values_of_its_own()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var material = Load("basic/unlit");
        var mesh = Shapes.Quad();
        // Splits the quad along its diagonal into two parts of one triangle each, so that each has
        // its own material slot.
        mesh.SetIndices([0, 1, 2]).AddPart([0, 2, 3]);
        var renderer = Show(mesh, material);
        renderer.SharedMaterials = [material, material];
        var block = new PropertyBlock();
        block.SetColor(ColorId, new Color(1f, 0f, 0f));
        renderer.SetBlock(block);
        // The block is filled again after it was handed over. The first part must still come out
        // red, so the renderer may not depend on later changes to the block.
        block.SetColor(ColorId, new Color(0f, 1f, 0f));
        renderer.SetBlock(block, materialIndex: 1);

        _host.Step();

        var picture = new Picture();
        Assert.Equal(255, At(picture, new Vector3(-0.5f, 0.5f, 0f)).r);
        Assert.Equal(255, At(picture, new Vector3(0.5f, -0.5f, 0f)).g);
        // Index 0 has no block of its own, just the one for the whole renderer, so the green left
        // in the block must be cleared.
        renderer.GetBlock(block, materialIndex: 0);
        Assert.True(block.IsEmpty);
    }

    [Fact]
    public void Instances_without_colours_of_their_own_have_that_of_their_material()
    {
        _camera.Transform.Position = new Vector3(0f, 0f, -6f);
        var material = Load("basic/unlit");
        material.SetColor(ColorId, new Color(0f, 1f, 0f));
        // Without colours Execute leaves the property block empty, and the green of the material
        // has to reach the instance.
        RenderPipeline.Add(new Quads([Mat4.Identity], null, material));

        _host.Step();

        Assert.True(At(new Picture(), Vector3.Zero) is { r: 0, g: 255 });
    }

    [Fact]
    public void A_renderer_takes_only_its_own_material_with_it()
    {
        var shared = new Material();
        var renderer = Show(Shapes.Quad(), new Material());
        var own = renderer.Material;
        // The renderer's own material stays in use beside a shared one, so asking for Material
        // again must not make another copy.
        renderer.SharedMaterials = [own, shared];
        Assert.Same(own, renderer.Material);
        renderer.SharedMaterials = [shared];
        // The first slot now holds a material that others may use, so the renderer has to answer
        // with a copy.
        Assert.NotSame(shared, renderer.Material);

        renderer.SharedMaterials = [shared];
        // The shared material is back in its slot at this point, and destroying the renderer must
        // leave it alive for others.
        EngineObject.DestroyNow(renderer.SceneObject);
        Assert.False(shared.IsDestroyed);
    }

    [Fact]
    public void A_broken_shader_names_its_file_and_line()
    {
        _host.ExpectErrors();
        var file = Path.Combine(_host.DataFolder, "broken.glsl");
        File.WriteAllText(file, "#ifdef VERTEX\nvoid main() { gl_Position = vec4(0.0); }\n#else\nvoid main() { nonsense(); }\n#endif\n");
        var material = new Material(Shader.FromFile(file));
        Show(Shapes.Quad(), material);

        // The message is looked for after a draw, which needs the shader compiled.
        _host.Step();

        Assert.Contains("broken.glsl:4", string.Join('\n', _host.Errors));
    }

    private static Material Load(string shader) => new(ContentStore.Load<Shader>("shaders", shader));

    /// <summary>
    /// Returns the renderer so that callers can place the shape through its Transform or give it
    /// more materials.
    /// </summary>
    private static MeshRenderer Show(Mesh mesh, Material material)
    {
        var o = new SceneObject("shape", typeof(MeshFilter), typeof(MeshRenderer));
        o.Get<MeshFilter>()!.SharedMesh = mesh;
        o.Get<MeshRenderer>()!.SharedMaterial = material;
        return o.Get<MeshRenderer>()!;
    }

    private Color32 At(Picture picture, Vector3 world)
    {
        // Reads a single pixel, with fractions cut off, so probes should keep clear of edges. The
        // camera must stand where it stood when the picture was drawn.
        var place = _camera.WorldToScreen(world);
        return picture[(int)place.X, (int)place.Y];
    }

    /// <summary>
    /// A null for colours leaves the material's colour in force. Otherwise there must be a colour
    /// for each place, at the same index.
    /// </summary>
    private sealed class Quads(Mat4[] places, Vector4[]? colors, Material material) : RenderFeature
    {
        public override void AddPasses(PassQueue queue, Camera camera) => queue.Add(new Pass(places, colors, material));

        private sealed class Pass(Mat4[] places, Vector4[]? colors, Material material) : RenderPass
        {
            private readonly Mesh _quad = Shapes.Quad();

            public override void Execute(RenderContext context)
            {
                var block = new PropertyBlock();
                // Takes the places in runs of at most MaxInstances, the last one shorter if need
                // be. No places mean no draw.
                for (var first = 0; first < places.Length; first += RenderContext.MaxInstances)
                {
                    var count = Math.Min(RenderContext.MaxInstances, places.Length - first);
                    // Colours are cut to the same run as the places, because instance 0 of the
                    // second draw is not the first quad overall.
                    if (colors is not null) block.SetVectorArray(ColorId, colors[first..(first + count)]);
                    context.DrawInstanced(_quad, places.AsSpan(first, count), material, 0, block);
                }
            }
        }
    }
}
