/*
 * Measures the engine's work for a frame full of small meshes, with CountingGraphics in place of a
 * driver. Setup builds a camera, a few shared materials and a grid of objects, then checks that
 * all of them are drawn, since a frame that skipped some would look cheap.
 */
namespace Zelk.Benchmarks.Engine;

/// <summary>A frame that draws 1,000 small meshes: what the engine does for them before the graphics card has its turn.</summary>
[MemoryDiagnoser]
public class DrawSubmission
{
    private const int Count = 1000;

    [GlobalSetup]
    public void MakeScene()
    {
        StaticState.ResetAll();
        Window.OpenHeadless(CountingGraphics.Find);
        new SceneObject("camera").Add<Camera>();
        var shader = ContentStore.Load<Shader>("shaders", "basic/unlit");
        var materials = new Material[8];
        for (var i = 0; i < materials.Length; i++)
        {
            materials[i] = new Material(shader);
            materials[i].SetColor(ShaderIds.Of("_Color"), Color.Gray(i / 8f));
        }
        for (var i = 0; i < Count; i++)
        {
            var o = new SceneObject("mesh", typeof(MeshFilter), typeof(MeshRenderer));
            // A grid of 40 columns and 25 rows in front of the origin: object 0 is at (-20, -12),
            // object 999 at (19, 12).
            o.Transform.Position = new Vector3(i % 40 - 20f, i / 40 - 12f, 30f);
            o.Get<MeshFilter>()!.SharedMesh = new Mesh()
                .SetVertices([Vector3.Zero, Vector3.UnitY, Vector3.UnitX]).SetIndices([0, 1, 2]).RecalculateBounds();
            o.Get<MeshRenderer>()!.SharedMaterial = materials[i % materials.Length];
        }
        // The first frame also does work that comes only once, so calls are counted over the
        // second.
        FrameLoop.RunFrame();
        var before = CountingGraphics.Calls;
        FrameLoop.RunFrame();
        if (RenderPipeline.DrawCalls < Count) throw new InvalidOperationException($"Only {RenderPipeline.DrawCalls} draws.");
        Console.WriteLine($"// {RenderPipeline.DrawCalls} draws, {CountingGraphics.Calls - before} calls of OpenGL a frame");
    }

    [Benchmark]
    public void Frame() => FrameLoop.RunFrame();

    [GlobalCleanup]
    public void Close() => StaticState.ResetAll();
}
