using System.Runtime.InteropServices;

namespace Zelk.Chart;

/// <summary>
/// Turns the path of a hold into a band: x across the columns, y in seconds from the start of the hold. The first texture
/// coordinate runs from 0 at the low edge to 1 at the high one.
/// </summary>
internal static class FreestyleSectionMesh
{
    private const float ColumnWidth = -288f / 11f;
    private const int Columns = 8;
    private const float Margin = 0.01f;
    private const int RowsPerPart = 16;
    private const float SameEdge = 0.001f;

    private static readonly TrackTick FadeLength = TrackTick.FromMilliseconds(50);

    public static void Build(Mesh mesh, FreestyleSection hold)
    {
        using var vertices = ListPool<Vector3>.GetBorrowBlock();
        using var uvs = ListPool<Vector4>.GetBorrowBlock();
        using var colors = ListPool<Color>.GetBorrowBlock();
        using var indices = ListPool<int>.GetBorrowBlock();
        var band = new Band(hold, vertices.List, uvs.List, colors.List, indices.List);
        for (var i = 1; i < hold.segments.Count; i++) band.AddPart(hold.segments[i - 1], hold.segments[i]);

        mesh.Clear();
        mesh.SetVertices(CollectionsMarshal.AsSpan(vertices.List));
        mesh.SetUvs(0, CollectionsMarshal.AsSpan(uvs.List));
        mesh.SetColors(CollectionsMarshal.AsSpan(colors.List));
        mesh.SetIndices(CollectionsMarshal.AsSpan(indices.List));
        var length = hold.TickRange.Length.ToSecondsFloat() + Margin;
        mesh.Bounds = new Bounds(
            new Vector3(0f, length / 2f, 0f), new Vector3(Columns * MathF.Abs(ColumnWidth) + Margin, length, Margin));
    }

    private readonly struct Band(
        FreestyleSection hold, List<Vector3> vertices, List<Vector4> uvs, List<Color> colors, List<int> indices)
    {
        private readonly TrackTick _start = hold.segments[0].tick;

        public void AddPart(FreestyleSection.Segment from, FreestyleSection.Segment to)
        {
            var fills = from.curveType == FreestyleSection.CurveType.Fill;
            if (fills && (MathF.Abs(from.Min - to.Min) > SameEdge || MathF.Abs(from.Max - to.Max) > SameEdge))
            {
                // A hold may begin with a step, which then needs an edge to start from.
                if (vertices.Count == 0) AddRow(from.Min, from.Max, from.tick, 1f);
                AddStep(from, to);
                return;
            }

            // The first row is the last one of the part before.
            for (var row = vertices.Count == 0 ? 0 : 1; row <= RowsPerPart; row++)
            {
                var tick = from.tick + (to.tick - from.tick) * row / RowsPerPart;
                var at = fills ? to : hold.GetMinMaxColumnForTick(tick, false);
                AddRow(at.Min, at.Max, tick, GetAlpha(tick));
            }
        }

        private float GetAlpha(TrackTick tick) => hold.endType == FreestyleSection.EndType.FadeOff
            ? 1f - tick.LinearMap(hold.EndTick - FadeLength, hold.EndTick)
            : 1f;

        private void AddRow(float min, float max, TrackTick tick, float alpha)
        {
            AddVertex(min, tick, 0f, alpha);
            AddVertex(max, tick, 1f, alpha);
            var next = vertices.Count;
            if (next < 4) return;
            AddTriangle(next - 3, next - 4, next - 2);
            AddTriangle(next - 3, next - 2, next - 1);
        }

        /// <summary>Covers the way from one point to the next at once, as a quad, and goes on at the next point.</summary>
        private void AddStep(FreestyleSection.Segment from, FreestyleSection.Segment to)
        {
            var next = vertices.Count;
            var toLower = to.center < from.center;
            var lower = toLower ? 1 : 0;
            var higher = 1 - lower;
            AddVertex(toLower ? from.Max : from.Min, to.tick, lower, 1f);
            AddVertex(toLower ? to.Min : to.Max, from.tick, higher, 1f);
            AddVertex(to.Min, to.tick, 0f, 1f);
            AddVertex(to.Max, to.tick, 1f, 1f);
            AddTriangle(next - 2 + higher, next - 2 + lower, next);
            AddTriangle(next, next + 1, next - 2 + higher);
            AddTriangle(next, next + 1, next + 2 + lower);
            AddTriangle(next + 2 + lower, next + 2 + higher, next + 1);
        }

        private void AddVertex(float column, TrackTick tick, float u, float alpha)
        {
            vertices.Add(new Vector3(column * ColumnWidth, (tick - _start).ToSecondsFloat(), 0f));
            uvs.Add(new Vector4(u, 0f, 0f, 0f));
            colors.Add(new Color(1f, 1f, 1f, alpha));
        }

        private void AddTriangle(int a, int b, int c)
        {
            indices.Add(a);
            indices.Add(b);
            indices.Add(c);
        }
    }
}
