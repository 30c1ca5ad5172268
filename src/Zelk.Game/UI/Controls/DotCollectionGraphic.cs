/*
 * Draws a row of dots or a bar and remembers its layout, so that a pointer position can be turned
 * back into a value. The setters mark the graphic dirty, and OnPopulateMesh then chooses AddBar or
 * AddDots. Both store start and step in _positionToLookup, which GetSelectedValueForLocalPoint
 * reads, so a lookup reflects the last drawn layout and not a setter called since. Count and
 * choice are fractions, which lets both be animated.
 */
namespace Zelk.UI;

/// <summary>
/// A dot for each value that can be chosen, large where the choice is; or, for long ranges, a bar. It tells which value
/// lies below a pointer.
/// </summary>
public class DotCollectionGraphic : PaletteGraphic
{
    public const int MaxDotCount = 64;

    // A little more than the shape, so that its edge can fade.
    private const float Edge = 0.51f;

    [Stored] private float _separation;
    [Stored] private bool _showAsBar;
    [Stored] private float _nonSelectedDotScalar = 0.5f;
    [Stored] private float _nonSelectedDotAlpha = 0.5f;
    [Stored] private float _selectedDot;
    [Stored] private float _numDots;

    /// <summary>
    /// In local units. For dots the start is the left edge of the first one, for a bar the place of
    /// value 0 itself. A step of 0 means a bar without a range.
    /// </summary>
    [NotStored] private (float Start, float Step)? _positionToLookup;

    /// <summary>The gap between dots, in dots, where there is room for it.</summary>
    public float Separation { get => _separation; set => this.UpdateValueAndMakeDirty(ref _separation, value); }

    public bool ShowAsBar { get => _showAsBar; set => this.UpdateValueAndMakeDirty(ref _showAsBar, value); }

    /// <summary>How large and how clear the others are beside the chosen one.</summary>
    public float NonSelectedDotScalar { get => _nonSelectedDotScalar; set => this.UpdateValueAndMakeDirty(ref _nonSelectedDotScalar, value); }

    public float NonSelectedDotAlpha { get => _nonSelectedDotAlpha; set => this.UpdateValueAndMakeDirty(ref _nonSelectedDotAlpha, value); }

    /// <summary>Between two dots while the choice moves.</summary>
    public float SelectedDot { get => _selectedDot; set => this.UpdateValueAndMakeDirty(ref _selectedDot, value); }

    public float NumDots { get => _numDots; set => this.UpdateValueAndMakeDirty(ref _numDots, value); }

    public override Material? DefaultMaterial => GraphicsSystem.Settings?.slantedRectangleMaterial;

    /// <summary>None before it was drawn. With a single value, the side of it.</summary>
    public float? GetSelectedValueForLocalPoint(Vector2 localPoint)
    {
        if (_positionToLookup is not var (start, step)) return null;
        // Neither rounded nor clamped: with start 10 and step 20, x = 50 gives 2 and x = 0 gives
        // -0.5. In a row of dots a whole number is the left edge of a dot, on a bar it is the
        // value's exact place.
        var way = localPoint.X - start;
        return step == 0f ? MathF.Sign(way) : way / step;
    }

    public static void AddDot(MeshBuilder mesh, in UiVertex defaultVertex, Vector2 position, float radius)
    {
        // The mesh may already hold other shapes, so the triangles count from here.
        var first = mesh.VertexCount;
        Add(mesh, defaultVertex, position.X - radius, position.Y - radius, -Edge, -Edge);
        Add(mesh, defaultVertex, position.X - radius, position.Y + radius, -Edge, Edge);
        Add(mesh, defaultVertex, position.X + radius, position.Y + radius, Edge, Edge);
        Add(mesh, defaultVertex, position.X + radius, position.Y - radius, Edge, -Edge);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>A thick line with round ends, which reach past its length.</summary>
    public static void AddLine(MeshBuilder mesh, in UiVertex defaultVertex, Vector2 position, float length, float radius)
    {
        if (length < 0f)
        {
            AddDot(mesh, defaultVertex, position, radius);
            return;
        }
        // Four pairs of vertices make three quads. The inner pairs share u = 0, so the middle
        // stretches without distortion while the outer quads draw the round ends. At length 0 the
        // middle is flat and a dot remains.
        var first = mesh.VertexCount;
        AddPair(defaultVertex, position.X - radius, -Edge);
        AddPair(defaultVertex, position.X, 0f);
        AddPair(defaultVertex, position.X + length, 0f);
        AddPair(defaultVertex, position.X + length + radius, Edge);
        for (var i = first; i < first + 6; i += 2)
        {
            mesh.AddTriangle(i, i + 1, i + 2);
            mesh.AddTriangle(i + 2, i + 1, i + 3);
        }

        void AddPair(in UiVertex vertex, float x, float u)
        {
            Add(mesh, vertex, x, position.Y - radius, u, -Edge);
            Add(mesh, vertex, x, position.Y + radius, u, Edge);
        }
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        mesh.Clear();
        // Dots cost a quad each and are capped; a bar has the same mesh for any count.
        var count = _showAsBar ? _numDots : MathF.Min(_numDots, MaxDotCount);
        // Written as a negation so that NaN ends here too.
        if (!(count > 0f)) return;
        var vertex = MakeVertex();
        vertex.uv2 = new Vector4(0f, 0.5f, 0.5f, 0f);
        if (_showAsBar) AddBar(mesh, vertex, GetPixelAdjustedRect(), count);
        else AddDots(mesh, vertex, GetPixelAdjustedRect(), count);
    }

    private static void Add(MeshBuilder mesh, in UiVertex defaultVertex, float x, float y, float u, float v) =>
        mesh.AddVertex(defaultVertex.WithPositionAndUV(new Vector3(x, y, 0f), new Vector4(u, v, 0f, 0f)));

    private static UiVertex Fade(UiVertex vertex, float alpha)
    {
        // Clamped before the cast, since a factor above 1 could otherwise wrap round in the byte.
        vertex.color.a = (byte)(vertex.color.a * alpha).RoundToInt().Clamp(0, byte.MaxValue);
        return vertex;
    }

    private void AddBar(MeshBuilder mesh, in UiVertex vertex, Rect rect, float count)
    {
        // The line is shortened by a radius at both ends, so the round ends stay inside. A
        // rectangle of 200 by 20 has radius 10 and length 180; ten values then lie 20 apart.
        var radius = MathF.Min(rect.width, rect.height) / 2f;
        var length = rect.width - 2f * radius;
        var start = rect.Center - new Vector2(length / 2f, 0f);
        var steps = count - 1f;
        _positionToLookup = (start.X, steps > 0f ? length / steps : 0f);
        AddLine(mesh, Fade(vertex, _nonSelectedDotAlpha), start, length, radius * _nonSelectedDotScalar);
        // Drawn after the faint full line, so it covers it from the start to the choice. With
        // value 3 of the ten above it is 60 long; a single value leaves just a dot.
        AddLine(mesh, vertex, start, steps > 0f ? length * (_selectedDot / steps).Clamp01() : 0f, radius);
    }

    private void AddDots(MeshBuilder mesh, in UiVertex vertex, Rect rect, float count)
    {
        // The largest size at which the row fits. In 100 by 10, five dots are 10 wide and leave 50
        // free, at most 12.5 per gap; a separation of 1 takes 10.
        var size = MathF.Min(rect.height, rect.width / MathF.Max(count, 1f));
        var total = size * count;
        var gap = 0f;
        if (total < rect.width - 0.001f)
        {
            // A single dot has no gap to divide by, and a count below 1 would give a negative one.
            var room = count == 1f ? 0f : MathF.Max((rect.width - total) / (count - 1f), 0f);
            gap = MathF.Min(size * MathF.Max(_separation, 0f), room);
        }
        var start = rect.Center.X - (total + MathF.Max(count - 1f, 0f) * gap) / 2f;
        _positionToLookup = (start, size + gap);
        // A count of 4.25 draws five dots, the last at a quarter of its size.
        for (var i = 0; i < count.CeilToInt(); i++)
        {
            // 0 at the choice, 1 from a full step away. At 2.5, dots 2 and 3 both get 0.5 and so
            // share the emphasis.
            var away = MathF.Abs(_selectedDot - i).Clamp01();
            var shown = (count - i).Clamp01();
            // The last dot brings only its shown part of size and gap, so the row ends exactly at
            // the width that centred it and grows smoothly.
            var x = start + size * i + size / 2f * shown + gap * MathF.Max(i - 1, 0) + (i > 0 ? gap * shown : 0f);
            var radius = size / 2f * shown * (away * (_nonSelectedDotScalar - 1f) + 1f);
            AddDot(mesh, Fade(vertex, (_nonSelectedDotAlpha - 1f) * away + 1f), new Vector2(x, rect.Center.Y), radius);
        }
    }
}
