/*
 * Compares two stored counters with the current ones for each camera, and queues the pass when
 * either has moved. The pass first walks the marked objects and their children, gathering meshes
 * and the size that holds them, then draws that list into a texture it keeps. Collecting must come
 * before drawing, since both the list and the size are read there. Shaders reach the texture
 * through globals, which stay set between drawings.
 */
namespace Zelk.Rendering;

/// <summary>
/// Draws a repeating pattern for panels to show behind them: words and shapes that stand somewhere out of sight. It is
/// drawn anew only when one comes or goes, or the language changes.
/// </summary>
public sealed class ScrollableBackingRenderFeature : RenderFeature
{
    private readonly BackingPass _pass = new();
    private int? _renderedForChangeCount, _languageChange;

    /// <summary>The pattern; none before the first picture.</summary>
    public RenderTexture? Target => _pass.Target;

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        // A new language empties the stored count, so the next line sees a change even though no
        // object came or went.
        if (Utils.UpdateValue(ref _languageChange, TranslationSystem.GenerationId)) _renderedForChangeCount = null;
        if (!Utils.UpdateValue(ref _renderedForChangeCount, RenderToScrollingBack.ChangeCount)) return;
        _pass.Collect();
        queue.Add(_pass);
    }

    public override void Dispose() => _pass.Dispose();

    private readonly record struct RenderMesh(Mesh Mesh, Material Material, Mat4 Transform);

    private sealed class BackingPass : RenderPass
    {
        private const float PixelsPerUnit = 20f;
        private const float SmallestSize = 8f;
        private const float Near = -10f, Far = 10f;
        private static readonly int BackingId = ShaderIds.Of("_ScrollingBacking");
        private static readonly int BackingSizeId = ShaderIds.Of("_ScrollBackingSize");

        private readonly List<RenderMesh> _meshes = [];
        private Vector2 _size;

        public BackingPass() => Event = PassEvent.BeforeRendering;

        public RenderTexture? Target { get; private set; }

        public void Collect()
        {
            _meshes.Clear();
            // Starting from 8 units keeps the projection from being empty and the divisions by the
            // size from meeting zero.
            _size = new Vector2(SmallestSize);
            foreach (var marked in RenderToScrollingBack.ActiveObjects)
            {
                Grow(marked.viewportSize);
                Collect(marked.Transform, marked.viewportSize);
            }
        }

        public override void Execute(RenderContext context)
        {
            var (width, height) = (PixelsFor(_size.X), PixelsFor(_size.Y));
            // A texture of the same pixel size is drawn over, and the globals go on pointing to
            // it.
            if (Target is null || Target.Width != width || Target.Height != height)
            {
                Dispose();
                Target = new RenderTexture(width, height, TextureFormat.Single, mipmaps: true) { WrapMode = WrapMode.Repeat };
                ShaderGlobals.SetTexture(BackingId, Target);
                ShaderGlobals.SetVector(BackingSizeId, new Vector4(_size, 1f / _size.X, 1f / _size.Y));
            }
            context.SetTarget(Target);
            context.Clear(Color.Black);
            // Centred on the world's origin: a width of 32 shows x from -16 to 16, so what stands
            // farther out is cut off.
            context.SetMatrices(Mat4.Identity, Mat4.Ortho(-_size.X * 0.5f, _size.X * 0.5f, -_size.Y * 0.5f, _size.Y * 0.5f, Near, Far));
            foreach (var (mesh, material, transform) in _meshes) context.DrawMesh(mesh, transform, material);
            context.SetTarget(context.Target);
            context.ResetViewAndProjection();
        }

        public void Dispose()
        {
            if (Target.IsAlive()) EngineObject.DestroyNow(Target);
            Target = null;
        }

        private static int PixelsFor(float units) => Math.Max((units * PixelsPerUnit).RoundToInt(), (int)SmallestSize);

        /// <summary>
        /// A size that is infinite or not a number counts as zero and leaves the pattern as large
        /// as it was.
        /// </summary>
        private void Grow(Vector2 size) => _size = Vector2.Max(_size, new Vector2(size.X.FiniteOrZero(), size.Y.FiniteOrZero()));

        private void Collect(Transform at, Vector2 margin)
        {
            // Text 30 by 4 with a margin of 2 by 2 asks for 32 by 6; the height stays 8, which
            // gives 640 by 160 pixels.
            if (at.SceneObject.Get<SdfText>() is { } text) Grow(new Vector2(text.RenderedWidth, text.RenderedHeight) + margin);
            if (at.SceneObject.Get<MeshFilter>()?.SharedMesh.Alive() is { } mesh && at.SceneObject.Get<MeshRenderer>() is { } renderer &&
                renderer.SharedMaterial.Alive() is { } material)
            {
                renderer.RenderingLayerMask = 0;
                // The matrix is taken now, so later movement waits for the next collection.
                _meshes.Add(new RenderMesh(mesh, material, at.LocalToWorld));
            }
            for (var i = 0; i < at.ChildCount; i++) Collect(at.GetChild(i), margin);
        }
    }
}
