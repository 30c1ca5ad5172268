/*
 * Builds a skinned mesh from one cross-section repeated at every bone, with the bones one unit
 * apart along z. CreatePoints drops the old bones and mesh, makes new ones and gives them to the
 * own renderer and to an optional second one. Whoever owns the strip sets the number of points
 * first, may build it with a profile of its own, and then moves the bones through TransformPoints.
 * The renderers stay disabled after a build until the owner enables them.
 */
namespace Zelk.Rendering;

/// <summary>A strip of vertex rows, each of which follows a bone of its own: moving the bones bends the strip.</summary>
public sealed class BonedMeshStrip : Component, IDeepConstruct
{
    /// <summary>One vertex of a row, as its bone sees it.</summary>
    public readonly record struct RowStripVert(Vector3 Vertex, Vector3 Normal, Vector2 UV);

    private static readonly RowStripVert[] FlatRow =
        [new(-Vector3.UnitX, Vector3.UnitY, Vector2.Zero), new(Vector3.UnitX, Vector3.UnitY, Vector2.UnitX)];

    /// <summary>How many bones, and rows.</summary>
    public int points;

    /// <summary>Draws the same mesh in another way.</summary>
    public SkinnedMeshRenderer? copyToSkinnedMeshRenderer;
    [NotStored] public SkinnedMeshRenderer? skinnedMeshRenderer;
    [NotStored] private Transform[] _transformPoints = [];
    [NotStored] private Mesh? _mesh;

    /// <summary>
    /// The rest positions in the strip's own space, row after row; moving the bones does not change
    /// them.
    /// </summary>
    [field: NotStored] public Vector3[] Verts { get; private set; } = [];

    public Transform[] TransformPoints
    {
        get
        {
            // Reading this may rebuild the strip when the number of points has changed, which
            // destroys the bones of an array fetched earlier.
            CreatePoints();
            return _transformPoints;
        }
    }

    /// <summary>A plain flat strip, unless there is one already.</summary>
    public void CreatePoints()
    {
        // A strip built with another profile has the right number of bones already, so it is kept
        // and not replaced by the flat one.
        if (_transformPoints.Length != points || points == 0) CreatePoints(FlatRow, 1f, [0, 3, 1, 0, 2, 3]);
    }

    /// <param name="stripIndices">Triangles between a row and the next one, whose vertices are counted on.</param>
    /// <param name="vertsAfterRow">The shape from row <paramref name="changeFromRow"/> on.</param>
    public void CreatePoints(ReadOnlySpan<RowStripVert> stripVerts, float vPerRow, ReadOnlySpan<int> stripIndices,
        RowStripVert[]? vertsAfterRow = null, int changeFromRow = 0)
    {
        DestroyPoints();
        var rowLength = stripVerts.Length;
        var count = points * rowLength;
        Verts = new Vector3[count];
        var normals = new Vector3[count];
        var uvs = new Vector2[count];
        var bones = new float[count];
        // One more than the rows: entry 0 belongs to the strip's own transform, so row n follows
        // bone n + 1. The bone list in ShowWith must keep this order.
        var bindPoses = new Mat4[points + 1];
        var indices = new List<int>();
        bindPoses[0] = Mat4.Identity;
        _transformPoints = new Transform[points];
        for (var row = 0; row < points; row++)
        {
            var bone = new SceneObject($"Bone{row}").Transform;
            bone.SetParent(Transform, keepWorld: false);
            bone.LocalPosition = new Vector3(0f, 0f, row);
            _transformPoints[row] = bone;
            // Takes a vertex from the strip's space into that of its bone, which cancels the z
            // offset of the row; the bone's pose alone then places the row.
            bindPoses[row + 1] = bone.WorldToLocal * Transform.LocalToWorld;

            var source = row >= changeFromRow && vertsAfterRow != null ? vertsAfterRow : stripVerts;
            for (var i = 0; i < rowLength; i++)
            {
                var at = rowLength * row + i;
                Verts[at] = source[i].Vertex + new Vector3(0f, 0f, row);
                normals[at] = source[i].Normal;
                uvs[at] = source[i].UV + new Vector2(0f, row * vPerRow);
                bones[at] = row + 1;
            }
            // The last row has no next one to join. With rows of 2 vertices, the flat strip's
            // indices 0, 3, 1 become 2, 5, 3 for row 1.
            if (row == points - 1) break;
            foreach (var index in stripIndices) indices.Add(rowLength * row + index);
        }

        _mesh = new Mesh { Name = Name, BindPoses = bindPoses };
        _mesh.SetVertices(Verts).SetNormals(normals).SetUvs(0, uvs).SetBones(bones)
            .SetIndices(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(indices)).RecalculateBounds();
        skinnedMeshRenderer = SceneObject.GetOrAdd<SkinnedMeshRenderer>();
        ShowWith(skinnedMeshRenderer);
        if (copyToSkinnedMeshRenderer.Alive() is { } copy) ShowWith(copy);
    }

    public void DestroyPoints()
    {
        foreach (var bone in _transformPoints) DestroyNow(bone.Alive()?.SceneObject);
        _transformPoints = [];
        // The mesh is taken off the renderer before it is destroyed, so that the renderer is not
        // left with a dead one.
        if (skinnedMeshRenderer.Alive() is { } shown) shown.SharedMesh = null;
        DestroyNow(_mesh);
        _mesh = null;
    }

    void IDeepConstruct.DeepConstruct() => CreatePoints();

    protected override void OnCreated() => skinnedMeshRenderer ??= SceneObject.GetOrAdd<SkinnedMeshRenderer>();

    protected override void OnStart() => CreatePoints();

    protected override void OnDestroy() => DestroyPoints();

    private void ShowWith(SkinnedMeshRenderer target)
    {
        target.SharedMesh = _mesh;
        target.Bones = [Transform, .. _transformPoints];
        target.Enabled = false;
    }
}
