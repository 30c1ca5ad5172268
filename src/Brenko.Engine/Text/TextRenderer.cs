using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>
/// Draws a text in the world with the materials that texts on canvases use. What lies before the text hides it.
/// </summary>
public sealed class TextRenderer : Renderer, IDrawable
{
    private readonly record struct Part(Texture? Texture, int FirstIndex, int IndexCount);

    private readonly List<Part> _parts = [];
    private readonly List<Material?> _partMaterials = [];
    private readonly List<CanvasVertex> _vertices = [];
    private readonly List<int> _indices = [];
    private readonly GpuBuffer _element = new();
    private readonly PropertyBlock _values = new();
    private CanvasBuffers? _buffers;
    private bool _changed;

    /// <summary>Multiplies the light of every pixel. It may exceed 1.</summary>
    public Color Tint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            DescribeElement();
        }
    } = Color.White;

    /// <summary>
    /// Another renderer whose letters this one shows too, at its own place and with its own tint. None for those of the
    /// text beside it.
    /// </summary>
    public TextRenderer? Original
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            DescribeElement();
        }
    }

    int IDrawable.MaterialCount => Source.MaterialCount;

    private TextRenderer Source => Original.Alive() ?? this;

    Material? IDrawable.GetMaterial(int index) => Source.GetMaterial(index);

    public override void Draw(RenderContext context, int materialIndex)
    {
        var source = Source;
        if (materialIndex >= source._parts.Count) return;
        if (source.GetMaterial(materialIndex).Alive() is not { } material) return;
        var part = source._parts[materialIndex];
        _values.Clear();
        if (BlockOf(materialIndex) is { } own) _values.CopyPropertiesFrom(own);
        _values.SetBuffer(CanvasPainter.ElementsId, _element);
        if (!context.Use(material, Transform.LocalToWorld, _values, part.Texture, testsDepth: true)) return;
        source.BindLetters(context);
        context.DrawBound(part.FirstIndex, part.IndexCount);
    }

    private void BindLetters(RenderContext context)
    {
        if (_buffers is null or { IsLost: true })
        {
            _buffers = new CanvasBuffers();
            _changed = true;
        }
        _buffers.Bind(context);
        if (_changed) _buffers.Send(CollectionsMarshal.AsSpan(_vertices), CollectionsMarshal.AsSpan(_indices));
        _changed = false;
    }

    internal void Show(TextInfo info, Color tint)
    {
        Clear();
        for (var i = 0; i < info.MaterialCount; i++) Add(info.Meshes[i]);
        SetMaterials(_partMaterials);
        if (_element.Count == 0) DescribeElement();
        Tint = tint;
    }

    internal void Clear()
    {
        _parts.Clear();
        _partMaterials.Clear();
        _vertices.Clear();
        _indices.Clear();
        _changed = true;
        SetMaterials(_partMaterials);
    }

    protected internal override void OnDestroy()
    {
        base.OnDestroy();
        _buffers?.Release();
        DestroyNow(_element);
    }

    private void Add(TextMesh part)
    {
        var first = _vertices.Count;
        _parts.Add(new Part(part.Texture, _indices.Count, part.Mesh.IndexCount));
        _partMaterials.Add(part.Material);
        foreach (ref readonly var vertex in part.Mesh.Vertices) _vertices.Add(new CanvasVertex(vertex, 0));
        foreach (var index in part.Mesh.Indices) _indices.Add(first + index);
    }

    /// <summary>The text is the only element: at its own place, without a mask.</summary>
    private void DescribeElement() => _element.SetData<CanvasElementData>([new CanvasElementData
    {
        row0 = Vector4.UnitX,
        row1 = Vector4.UnitY,
        row2 = Vector4.UnitZ,
        tint = Tint,
        clip = CanvasElementData.NoClip,
    }]);
}
