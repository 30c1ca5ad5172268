using static StbTrueTypeSharp.StbTrueType;

namespace Brenko.Engine;

/// <summary>The outline of a glyph as short straight pieces, in pixels of its picture.</summary>
internal sealed class GlyphShape
{
    // Further than this from the true curve is seen even in letters that fill the screen.
    private const float Tolerance = 0.05f;

    public readonly record struct Piece(Vector2 From, Vector2 To);

    private Vector2 _pen;

    public unsafe GlyphShape(stbtt_vertex* vertices, int count, float scale)
    {
        for (var i = 0; i < count; i++)
        {
            ref var v = ref vertices[i];
            var to = new Vector2(v.x, v.y) * scale;
            Vector2 c0 = new Vector2(v.cx, v.cy) * scale, c1 = new Vector2(v.cx1, v.cy1) * scale;
            switch (v.type)
            {
                case STBTT_vmove: _pen = to; break;
                case STBTT_vline: LineTo(to); break;
                case STBTT_vcurve: CurveTo(_pen + (c0 - _pen) * (2f / 3f), to + (c0 - to) * (2f / 3f), to); break;
                case STBTT_vcubic: CurveTo(c0, c1, to); break;
            }
        }
    }

    public List<Piece> Pieces { get; } = [];

    public Vector2 Min { get; private set; } = new(float.PositiveInfinity);

    public Vector2 Max { get; private set; } = new(float.NegativeInfinity);

    private void LineTo(Vector2 to)
    {
        if (to == _pen) return;
        Pieces.Add(new Piece(_pen, to));
        Min = Vector2.Min(Min, Vector2.Min(_pen, to));
        Max = Vector2.Max(Max, Vector2.Max(_pen, to));
        _pen = to;
    }

    private void CurveTo(Vector2 c0, Vector2 c1, Vector2 to)
    {
        var from = _pen;
        // How far the curve bends decides how many pieces stay within the tolerance.
        var bend = MathF.Max((from - 2f * c0 + c1).Length(), (c0 - 2f * c1 + to).Length());
        var steps = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend * 0.75f / Tolerance)), 1, 32);
        for (var i = 1; i <= steps; i++)
        {
            float t = (float)i / steps, u = 1f - t;
            LineTo(u * u * u * from + 3f * u * u * t * c0 + 3f * u * t * t * c1 + t * t * t * to);
        }
    }
}
