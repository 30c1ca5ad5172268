/*
 * Builds its mesh from the practice sections: an outlined box for each, a fill for the share of
 * score made, dots for cue points and a bright outline around the active section. OnUpdate marks
 * the vertices dirty so that OnPopulateMesh runs again with the present score. Sections and places
 * come from ZuNavigablePracticeGraph, and AddQuad lays out all the shapes.
 */
namespace Zelk.UI;

/// <summary>Draws the parts of a song that is practised: how long each is, how much of its score was made, and where the player is.</summary>
public sealed class PracticeGraphDisplay : PaletteGraphic
{
    private const float OutOfLoopColor = 0.15f, ActiveColor = 2f;
    private const float Stroke = 2f, BoxInset = 5f, FillInset = 11f;
    private const float DotSize = 8f, DotRadius = 5f, DotDistance = 12f;
    private const int MostDots = 51;

    public ZuNavigablePracticeGraph? parentGraph;

    [Stored] private float _radius;

    /// <summary>Of the corners.</summary>
    public float Radius { get => _radius; set => this.UpdateShapeValue(ref _radius, value); }

    public override Material? DefaultMaterial => GraphicsSystem.Settings?.slantedRectangleMaterial;

    /// <summary>The score may change in every frame.</summary>
    protected override void OnUpdate() => SetVerticesDirty();

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        // Cleared before the early return, so no old shapes remain once the graph or its data is
        // gone.
        mesh.Clear();
        if (!parentGraph.IsAlive() || !ZuNavigablePracticeGraph.TryGetData(out var play, out var sections)) return;
        var rect = GetPixelAdjustedRect();
        var (loop, active) = (parentGraph.SelectedLoopingSections, parentGraph.ActiveSection);
        var whole = ZuNavigablePracticeGraph.GetWholeRange(sections);
        var (inside, outside) = (GetColor(ColorIndex), GetColor(OutOfLoopColor));
        // Remembered until the end, so that the bright outline is added after the boxes and dots.
        Rect? activeBox = null;
        foreach (var section in sections)
        {
            // Places are shares of the width: in a rect 400 wide, 0.25 to 0.5 gives a box that
            // starts 100 from the left and is 100 wide.
            var (from, to) = (GetPlace(section.TickRange.min), GetPlace(section.TickRange.max));
            var box = new Rect(rect.x + rect.width * from, rect.y, rect.width * (to - from), rect.height);
            var color = IsInside(section.SectionIndex) ? inside : outside;
            if (section.SectionIndex == active) activeBox = box;
            AddQuad(mesh, box, _radius, color, Stroke, BoxInset, 1f);
            // The maximum counts as at least 1 below, which avoids dividing by zero. A score of
            // 300 out of 400 fills three quarters.
            var (score, _, maximum) = play.GetCurrentTotalsForPracticeSection(section.SectionIndex);
            // A combo that was brought along can be worth more than the part alone.
            if (score >= 1) AddQuad(mesh, box, _radius, color, 0f, FillInset, MathF.Min(score / (float)Math.Max(maximum, 1), 1f));
        }
        AddCuePoints();
        if (activeBox is not { } chosen) return;
        var bright = GetColor(ActiveColor);
        if (!parentGraph.IsSelected) bright.a /= 6;
        AddQuad(mesh, chosen, _radius, bright, Stroke, 0f, 1f);

        float GetPlace(TrackTick tick) => ZuNavigablePracticeGraph.GetPlace(tick, whole);

        // Without a selected loop, every section counts as inside.
        bool IsInside(int section) => loop is not { } range || IntRangeHelpers.IsIndexInRange(section, range);

        void AddCuePoints()
        {
            var cues = play.TrackData!.EditorTrackCuePoints;
            // The limit applies to the cue points looked at, so one that lies in no section still
            // uses up a place.
            for (var i = 0; i < Math.Min(cues.Count, MostDots); i++)
            {
                var tick = cues[i].time.ToTrackTick();
                var section = sections.GetSectionForIndexTick(tick);
                if (section < 0) continue;
                // Centred on its tick. With a size of 8 and a distance of 12, the dot ends 4
                // before the edge at rect.y.
                var dot = new Rect(rect.x + rect.width * GetPlace(tick) - DotSize / 2f, rect.y - DotDistance, DotSize, DotSize);
                AddQuad(mesh, dot, DotRadius, IsInside(section) ? inside : outside, 0f, 0f, 1f);
            }
        }
    }

    /// <param name="stroke">Of the outline; 0 fills the shape.</param>
    /// <param name="fill">How much of the width there is, from the left.</param>
    private static void AddQuad(MeshBuilder mesh, Rect box, float radius, Color32 color, float stroke, float inset, float fill)
    {
        // The radius shrinks with the inset, so that inner corners follow the outer ones: 20 with
        // an inset of 5 becomes 15.
        var corner = MathF.Max(radius - inset, 0f);
        var (width, height) = ((box.width - 2f * inset) * fill, box.height - 2f * inset);
        var left = box.x + inset;
        var smaller = MathF.Min(corner, MathF.Min(width, height) / 2f);
        // A corner can't exceed half the shorter side. For width 100, height 12 and corner 10, the
        // corner becomes 6, and the shape moves in by 2 on each side, to a width of 96.
        if (smaller < corner)
        {
            var aside = (corner - smaller) / 2f;
            (left, width, corner) = (left + aside, width - 2f * aside, smaller);
        }
        var vertex = UiVertex.Default;
        vertex.color = color;
        // A filled shape is passed on as an outline whose stroke is as thick as the shape is high.
        vertex.uv2 = new Vector4(0f, corner, stroke > 0f ? stroke : height, 0f);
        var middle = new Vector2(left + width / 2f, box.y + box.height / 2f);
        // The quad reaches half a corner past the shape on each side, while the core is what lies
        // between the corners: width 100 and corner 10 give a half width of 55 and a core of 80.
        var half = new Vector2(width + corner, height + corner) / 2f;
        var core = new Vector2(width, height) - new Vector2(2f * corner);

        var first = mesh.VertexCount;
        Add(-half.X, -half.Y);
        Add(-half.X, half.Y);
        Add(half.X, half.Y);
        Add(half.X, -half.Y);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);

        // Each vertex carries its offset from the middle, which is interpolated across the quad,
        // and the core size, which is the same at all four.
        void Add(float x, float y) =>
            mesh.AddVertex(vertex.WithPositionAndUV(new Vector3(middle.X + x, middle.Y + y, 0f), new Vector4(x, y, core.X, core.Y)));
    }
}
