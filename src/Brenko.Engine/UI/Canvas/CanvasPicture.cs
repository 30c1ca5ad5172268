/*
 * Gives each renderer of a canvas a slot: a reserved stretch of one shared vertex array and one
 * shared index array. Update brings the meshes up to date first, then the element data, then the
 * batches, and the batches need the tints that the element step has just written. CanvasPainter
 * reads the result: it sends everything when Layouts differs from the number it saw last,
 * otherwise only the changed ranges, and then calls ForgetChanges.
 */
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>
/// Everything that a canvas shows, gathered in one list of vertices. A graphic whose mesh is new writes over its own
/// part; only when that has become too small, or the order is another one, are all parts laid out again.
/// </summary>
internal sealed class CanvasPicture
{
    /// <summary>
    /// The rooms are capacities, not counts: a mesh may be smaller than its room. Each slot begins
    /// where the room of the one before it ends, and its place in the list is also its element
    /// number.
    /// </summary>
    private struct Slot
    {
        public CanvasRenderer renderer;
        public int meshVersion, firstVertex, vertexRoom, firstIndex, indexRoom;
    }

    /// <summary>Neighbours that are drawn at once.</summary>
    public readonly record struct Batch(Material Material, Texture? Texture, int Layer, int FirstIndex, int IndexCount);

    private readonly List<Slot> _slots = [];
    private CanvasVertex[] _vertices = [];
    private int[] _indices = [];
    private CanvasElementData[] _elements = [];
    /// <summary>
    /// The canvas's count as of the last Update. Another number means that the slots may no longer
    /// match the renderers.
    /// </summary>
    private int _orderChanges = -1;

    public List<Batch> Batches { get; } = [];

    public GpuBuffer Elements { get; } = new();

    /// <summary>
    /// The whole array, with the spare tail that no slot uses yet.
    /// </summary>
    public ReadOnlySpan<CanvasVertex> Vertices => _vertices;

    public ReadOnlySpan<int> Indices => _indices;

    /// <summary>Grows when all parts were laid out again.</summary>
    public int Layouts { get; private set; }

    /// <summary>The vertices that were written since somebody last asked, as [from, to).</summary>
    public (int From, int To) ChangedVertices { get; private set; }

    /// <summary>
    /// Also [from, to). A To of 0 stands for no change, which is what default gives.
    /// </summary>
    public (int From, int To) ChangedIndices { get; private set; }

    public void Update(Canvas canvas)
    {
        var renderers = canvas.Renderers;
        // A failed TryWriteMeshes may have written some slots already; that does no harm, because
        // LayOut writes them all again.
        if (_orderChanges != canvas.OrderChanges || !TryWriteMeshes()) LayOut(renderers);
        _orderChanges = canvas.OrderChanges;
        WriteElements(canvas);
        MakeBatches();
    }

    public void ForgetChanges() => ChangedVertices = ChangedIndices = default;

    /// <returns>False when one does not fit any more.</returns>
    private bool TryWriteMeshes()
    {
        // A span over the list's own storage, so that WriteMesh changes the stored slot and not a
        // copy. The list must not grow while it is in use.
        var slots = CollectionsMarshal.AsSpan(_slots);
        for (var i = 0; i < slots.Length; i++)
        {
            ref var slot = ref slots[i];
            if (slot.meshVersion == slot.renderer.MeshVersion) continue;
            // A label laid out with 40 vertices has room for 60: it can grow to 60 in place, and
            // 61 forces a new layout.
            if (slot.renderer.VertexCount > slot.vertexRoom || slot.renderer.IndexCount > slot.indexRoom) return false;
            WriteMesh(ref slot, i);
        }
        return true;
    }

    private void LayOut(List<CanvasRenderer> renderers)
    {
        _slots.Clear();
        int vertices = 0, indices = 0;
        foreach (var renderer in renderers)
        {
            var slot = new Slot
            {
                renderer = renderer,
                firstVertex = vertices,
                vertexRoom = WithRoomToGrow(renderer.VertexCount),
                firstIndex = indices,
                indexRoom = WithRoomToGrow(renderer.IndexCount),
            };
            vertices += slot.vertexRoom;
            indices += slot.indexRoom;
            _slots.Add(slot);
        }
        // Needing 100 vertices makes an array of 150, so a few more renderers cost no new one.
        // Nothing is copied over, since every slot is written again below.
        if (_vertices.Length < vertices) _vertices = new CanvasVertex[vertices + vertices / 2];
        if (_indices.Length < indices) _indices = new int[indices + indices / 2];
        if (_elements.Length < _slots.Count) _elements = new CanvasElementData[_slots.Count + _slots.Count / 2];
        var slots = CollectionsMarshal.AsSpan(_slots);
        for (var i = 0; i < slots.Length; i++) WriteMesh(ref slots[i], i);
        Layouts++;
    }

    // Labels change by a few letters all the time.
    private static int WithRoomToGrow(int count) => count <= 6 ? count : count + count / 2;

    /// <summary>
    /// Mesh indices count from the mesh's own first vertex, so each is shifted: index 2 in a slot
    /// that starts at vertex 60 becomes 62. Vertices left over in the room keep old values, but no
    /// index leads to them.
    /// </summary>
    private void WriteMesh(ref Slot slot, int element)
    {
        var renderer = slot.renderer;
        slot.meshVersion = renderer.MeshVersion;
        var vertices = renderer.Vertices;
        for (var i = 0; i < vertices.Length; i++) _vertices[slot.firstVertex + i] = new CanvasVertex(vertices[i], (uint)element);
        var indices = renderer.Indices;
        for (var i = 0; i < indices.Length; i++) _indices[slot.firstIndex + i] = slot.firstVertex + indices[i];
        // Triangles without an area fill the rest, so that neighbours can be drawn in one go.
        _indices.AsSpan(slot.firstIndex + indices.Length, slot.indexRoom - indices.Length).Fill(slot.firstVertex);
        // The whole room counts as changed, because the filling behind a mesh that shrank is new
        // as well.
        ChangedVertices = Include(ChangedVertices, slot.firstVertex, slot.vertexRoom);
        ChangedIndices = Include(ChangedIndices, slot.firstIndex, slot.indexRoom);
    }

    /// <summary>
    /// Keeps a single range that spans all changes: [0, 60) and 20 more from 100 give [0, 120), and
    /// what lies between is sent along.
    /// </summary>
    private static (int, int) Include((int From, int To) range, int first, int count) =>
        range.To == 0 ? (first, first + count) : (Math.Min(range.From, first), Math.Max(range.To, first + count));

    /// <summary>
    /// Goes through all slots at each Update, since position, colour, clipping and group alpha can
    /// change without a new MeshVersion. The buffer is sent only if at least one entry differs.
    /// </summary>
    private void WriteElements(Canvas canvas)
    {
        var toCanvas = canvas.Root.Transform.WorldToLocal;
        var (group, groupAlpha) = ((CanvasGroup?)null, 1f);
        var changed = false;
        for (var i = 0; i < _slots.Count; i++)
        {
            var renderer = _slots[i].renderer;
            // Neighbours mostly share a group, so the climb through the groups above is made once
            // for each run of them. Without a living group the alpha is 1.
            if (renderer.Group != group)
            {
                group = renderer.Group;
                groupAlpha = group.Alive()?.GetInheritedAlpha() ?? 1f;
            }
            var data = Describe(renderer, toCanvas, groupAlpha);
            if (data.Equals(_elements[i])) continue;
            _elements[i] = data;
            changed = true;
        }
        if (changed) Elements.SetData<CanvasElementData>(_elements.AsSpan(0, _slots.Count));
    }

    private static CanvasElementData Describe(CanvasRenderer renderer, in Mat4 toCanvas, float alpha)
    {
        // From the renderer's own space to that of the root canvas. The painter draws with the
        // root's matrix, which leads on to the world.
        var matrix = toCanvas * renderer.Transform.LocalToWorld;
        var clip = renderer.ClipRect;
        return new CanvasElementData
        {
            row0 = matrix.GetRow(0),
            row1 = matrix.GetRow(1),
            row2 = matrix.GetRow(2),
            tint = renderer.Color.WithAlpha(renderer.Color.a * alpha),
            clip = clip is { } r ? new Vector4(r.xMin, r.yMin, r.xMax, r.yMax) : CanvasElementData.NoClip,
            softness = new Vector4(renderer.ClipSoftness, 0f, 0f),
        };
    }

    /// <summary>
    /// Joins a slot only to the last batch, never to an earlier one, so the drawing order stays as
    /// it is.
    /// </summary>
    private void MakeBatches()
    {
        Batches.Clear();
        for (var i = 0; i < _slots.Count; i++)
        {
            ref var slot = ref CollectionsMarshal.AsSpan(_slots)[i];
            var renderer = slot.renderer;
            // The tint's W already holds the alpha of the groups, so a group faded to 0 drops all
            // its renderers here.
            if (renderer.IndexCount == 0 || renderer.Cull || _elements[i].tint.W <= 0f || renderer.Material.Alive() is not { } material) continue;
            var (texture, layer) = (renderer.Texture.Alive(), renderer.SceneObject.Layer);
            // The stretches must touch: a batch of 90 indices from 0 takes in only a slot that
            // starts at 90. A culled slot leaves a gap and so begins a new batch. Counting whole
            // rooms instead of meshes is what lets neighbours touch.
            if (Batches.Count > 0 && Batches[^1] is var last && last.Material == material && last.Texture == texture
                && last.Layer == layer && last.FirstIndex + last.IndexCount == slot.firstIndex)
                Batches[^1] = last with { IndexCount = last.IndexCount + slot.indexRoom };
            else Batches.Add(new Batch(material, texture, layer, slot.firstIndex, slot.indexRoom));
        }
    }
}
