using System.Diagnostics;

namespace Brenko.Engine;

/// <summary>
/// Draws once with everything that it is given, a few materials each frame, and nobody sees it: cards finish a shader when it
/// first draws.
/// </summary>
internal sealed class FirstDraws : RenderFeature
{
    private const double MillisecondsInFrame = 6.0;

    private static readonly int[] OneTriangle = [0, 0, 0];

    private readonly Queue<Item> _items;
    private readonly HashSet<ShaderVariant> _drawn = [];
    private readonly Mesh _point = new Mesh { Name = "Point" }.SetVertices([Vector3.Zero]).SetIndices(OneTriangle);
    private readonly Pass _pass;
    private CanvasBuffers? _canvas;

    /// <param name="PassKeyword">Switched on by a pass, or none.</param>
    public readonly record struct Item(Material Material, bool IsOnCanvas, bool IsInstanced = false, string? PassKeyword = null);

    public FirstDraws(IEnumerable<Item> items)
    {
        _items = new Queue<Item>(items);
        _pass = new Pass(this) { Event = PassEvent.AfterTransparents };
    }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (camera.TargetTexture is null) queue.Add(_pass);
    }

    public override void Dispose()
    {
        _canvas?.Release();
        EngineObject.Destroy(_point);
    }

    private void DrawSome(RenderContext context)
    {
        var start = Stopwatch.GetTimestamp();
        while (_items.TryDequeue(out var item))
        {
            if (item.PassKeyword is { } keyword) ShaderGlobals.SetKeyword(keyword, true);
            if (item.Material.FindVariant(item.IsInstanced) is { } variant && _drawn.Add(variant)) Draw(context, item with { Material = Bare(item.Material) });
            if (item.PassKeyword is { } used) ShaderGlobals.SetKeyword(used, false);
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > MillisecondsInFrame) return;
        }
        RenderPipeline.Remove(this);
    }

    /// <summary>Its pictures may be large, and not wanted yet.</summary>
    private static Material Bare(Material material)
    {
        var bare = new Material(material.Shader);
        foreach (var keyword in material.Keywords) bare.EnableKeyword(keyword);
        return bare;
    }

    private void Draw(RenderContext context, in Item item)
    {
        if (item.IsInstanced) context.DrawInstanced(_point, [Mat4.Identity], item.Material);
        else if (!item.IsOnCanvas) context.DrawMesh(_point, Mat4.Identity, item.Material);
        else if (context.Use(item.Material, Mat4.Identity))
        {
            var isNew = _canvas == null;
            _canvas ??= new CanvasBuffers();
            _canvas.Bind(context);
            if (isNew) _canvas.Send([default], OneTriangle);
            context.DrawBound(0, OneTriangle.Length);
        }
    }

    private sealed class Pass(FirstDraws draws) : RenderPass
    {
        public override void Execute(RenderContext context) => draws.DrawSome(context);
    }
}
