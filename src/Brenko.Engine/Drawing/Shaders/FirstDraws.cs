using System.Diagnostics;

namespace Brenko.Engine;

/// <summary>
/// Draws once with everything that it is given, a few materials each frame, and nobody sees it: cards finish a shader when it
/// first draws, and some do so for each kind of picture that it reads.
/// </summary>
internal sealed class FirstDraws : RenderFeature
{
    private const double MillisecondsInFrame = 6.0;

    private static readonly int[] OneTriangle = [0, 0, 0];

    private readonly IEnumerator<Item> _items;
    private readonly HashSet<(ShaderVariant, Texture?)> _drawn = [];
    private readonly Dictionary<TextureKind, Texture> _standIns = [];

    // The card has not received them yet. Those with smaller levels may take as long as many draws.
    private readonly Queue<Texture> _unsent = new();
    private readonly GpuBuffer _numbers = new();
    private readonly Mesh _point = new Mesh { Name = "Point" }.SetVertices([Vector3.Zero]).SetIndices(OneTriangle);
    private readonly Pass _pass;
    private CanvasBuffers? _canvas;
    private bool _waits;

    /// <param name="Picture">What a canvas may show with the material, in place of its own picture.</param>
    /// <param name="PassKeyword">Switched on by a pass, or none.</param>
    public readonly record struct Item(
        Material Material, bool IsOnCanvas, Texture? Picture = null, bool IsInstanced = false, string? PassKeyword = null);

    /// <summary>What drivers tell pictures apart by.</summary>
    private readonly record struct TextureKind(
        TextureFormat Format, bool HasMipmaps, FilterMode Filter, WrapMode Wrap, bool HasEvenWidth, bool HasEvenHeight);

    public FirstDraws(IEnumerable<Item> items)
    {
        _items = items.GetEnumerator();
        _numbers.SetData<Vector4>([default, default, default]);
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
        EngineObject.Destroy(_numbers);
        foreach (var texture in _standIns.Values) EngineObject.Destroy(texture);
        _items.Dispose();
    }

    private void DrawSome(RenderContext context)
    {
        var start = Stopwatch.GetTimestamp();
        while (TakeStep(context))
            if (_waits || Stopwatch.GetElapsedTime(start).TotalMilliseconds > MillisecondsInFrame) return;
        RenderPipeline.Remove(this);
    }

    /// <returns>False when all is done.</returns>
    private bool TakeStep(RenderContext context)
    {
        if (_unsent.TryDequeue(out var picture))
        {
            picture.Bind(GpuDevice.Current, unit: 0);
            if (!_standIns.ContainsValue(picture)) EngineObject.Destroy(picture);
            return true;
        }
        if (!_waits && !_items.MoveNext()) return false;
        var item = _items.Current;
        if (item.PassKeyword is { } keyword) ShaderGlobals.SetKeyword(keyword, true);
        _waits = !TryDraw(context, item);
        if (item.PassKeyword is { } used) ShaderGlobals.SetKeyword(used, false);
        return true;
    }

    /// <returns>False when the card has to receive its pictures first.</returns>
    private bool TryDraw(RenderContext context, in Item item)
    {
        if (item.Material.FindVariant(item.IsInstanced) is not { } variant) return true;
        var drawn = (variant, StandIn(item.Picture));
        if (_drawn.Contains(drawn)) return true;
        var bare = Bare(item);
        if (_unsent.Count > 0) return false;
        _drawn.Add(drawn);
        Draw(context, item with { Material = bare });
        return true;
    }

    /// <summary>With small pictures of the same kinds: its own may be large, and not wanted yet.</summary>
    private Material Bare(in Item item)
    {
        var (material, shader) = (item.Material, item.Material.Shader!);
        var bare = new Material(shader);
        foreach (var keyword in material.Keywords) bare.EnableKeyword(keyword);
        foreach (var (id, type) in shader.Declared)
        {
            var value = material.FindFor(id, null).Object;
            if (type == "samplerBuffer") bare.SetBuffer(id, value as GpuBuffer ?? _numbers);
            else if (type == "sampler2D") bare.SetTexture(id, StandIn(id == Material.MainTextureId && item.Picture is { } shown ? shown : value as Texture));
        }
        return bare;
    }

    private Texture? StandIn(Texture? texture)
    {
        if (texture is not { IsDestroyed: false }) return null;
        var kind = new TextureKind(texture.Format, texture.HasMipmaps, texture.FilterMode, texture.WrapMode,
            BitOperations.IsPow2(texture.Width), BitOperations.IsPow2(texture.Height));
        if (_standIns.TryGetValue(kind, out var known)) return known;
        // Some drivers compile something for the first smaller level and something for all others. Half as large there is only the first.
        if (kind.HasMipmaps) _unsent.Enqueue(Make(2));
        _unsent.Enqueue(_standIns[kind] = Make(4));
        return _standIns[kind];

        Texture Make(int size) => new(kind.HasEvenWidth ? size : size * 3 / 2, kind.HasEvenHeight ? size : size * 3 / 2, kind.Format, kind.HasMipmaps)
        {
            Name = "Stand-in",
            FilterMode = kind.Filter,
            WrapMode = kind.Wrap,
        };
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
