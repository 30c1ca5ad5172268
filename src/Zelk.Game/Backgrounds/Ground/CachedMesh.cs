/*
 * Builds ground meshes and shares them between grounds whose settings are equal.
 * GetMeshForSettings searches the static Cache, and on a miss it may prune old entries before it
 * adds a new one. The constructor hands Build to the mesh, and Build lays out rows of tiles, with
 * MakeVert placing and bending each corner. Users must keep LastUsedOnFrame current, since Prune
 * destroys meshes by its age.
 */
namespace Zelk.Backgrounds;

/// <summary>A ground's mesh, bent round its sphere. It stays while somebody may want it again.</summary>
public sealed class CachedMesh
{
    /// <summary>
    /// Pruning starts at this many entries, but recently used ones stay, so the cache can grow past
    /// it.
    /// </summary>
    private const int MostUnused = 4;
    private const int FramesToStay = 100;

    // The shader moves the corners: the mesh is never out of sight.
    private static readonly Bounds Everywhere = Bounds.MinMax(new Vector3(-100000f), new Vector3(100000f));
    private static readonly List<CachedMesh> Cache = [];

    private CachedMesh(in CachedMeshSettings settings)
    {
        // Settings must be stored before Build can run, since Build reads them. An unknown pattern
        // leaves the mesh unbuilt, yet the entry is still cached.
        Settings = settings;
        if (TessellationPattern.Patterns.GetElementOrDefault((int)settings.pattern) is not { } pattern) return;
        Mesh.Build(() => Build(pattern)).Bounds = Everywhere;
    }

    static CachedMesh() => StaticState.OnReset(static () =>
    {
        foreach (var cached in Cache) cached.Release();
        Cache.Clear();
    });

    public CachedMeshSettings Settings { get; }

    public Mesh Mesh { get; } = new() { Name = "Ground" };

    /// <summary>Whoever shows it says so every frame.</summary>
    public int LastUsedOnFrame { get; set; }

    public static CachedMesh GetMeshForSettings(in CachedMeshSettings settings)
    {
        var found = Find(settings);
        if (found == null)
        {
            if (Cache.Count >= MostUnused) Prune();
            Cache.Add(found = new CachedMesh(settings));
        }
        found.LastUsedOnFrame = Clock.Frame;
        return found;
    }

    private static CachedMesh? Find(in CachedMeshSettings settings)
    {
        foreach (var cached in Cache)
            if (cached.Settings.Equal(settings)) return cached;
        return null;
    }

    private static void Prune()
    {
        for (var i = Cache.Count - 1; i >= 0; i--)
        {
            // With 100 frames to stay, a mesh last used on frame 50 is kept on frame 150 and
            // destroyed on 151.
            if (Cache[i].LastUsedOnFrame + FramesToStay >= Clock.Frame) continue;
            Cache[i].Release();
            Cache.RemoveAt(i);
        }
    }

    private void Release() => EngineObject.Destroy(Mesh);

    /// <summary>Another thread's work: the menu, or a song, comes meanwhile.</summary>
    private MeshData Build(TessellationPattern pattern)
    {
        var firstRow = (Settings.YOffset / Settings.Scale).RoundToInt();
        // Tiles are centred on the track: a CountX of 5 gives -2 to 2, and 4 gives -2 to 1.
        var firstTile = -(Settings.CountX / 2);
        // Triangles share no vertices: each entry in tris takes its own, and the indices simply
        // count up.
        var vertsInRow = Settings.CountX * pattern.tris.Length;
        var mesh = new MeshData(vertsInRow * Settings.CountY);
        var (center, isSmooth) = (pattern.Center, pattern.IsSmooth);
        Parallel.For(0, Settings.CountY, row =>
        {
            // Each row writes only its own range of vertices, so the rows can run in parallel
            // without a lock.
            var next = row * vertsInRow;
            // Several triangles meet in each.
            Span<FacetedMeshVert> top = stackalloc FacetedMeshVert[pattern.positions.Length];
            Span<FacetedMeshVert> foot = stackalloc FacetedMeshVert[top.Length];
            for (var tile = firstTile; tile < firstTile + Settings.CountX; tile++)
            {
                var origin = pattern.GetTilePosition(tile, firstRow + row);
                for (var i = 0; i < top.Length; i++)
                {
                    var place = origin + pattern.positions[i];
                    top[i] = MakeVert(place, origin + center, isTop: true, isSmooth);
                    if (!isSmooth) foot[i] = MakeVert(place, origin + center, isTop: false, isSmooth);
                }
                foreach (var corner in pattern.tris)
                {
                    // Numbers from Base up mean the foot, which is filled only for faceted
                    // patterns; a smooth pattern must use top corners alone.
                    var vert = corner < TessellationPattern.Base ? top[corner] : foot[corner - TessellationPattern.Base];
                    (mesh.Vertices[next], mesh.Normals[next], mesh.Indices[next]) = (vert.position, vert.normal, next);
                    (mesh.Uvs(0)[next], mesh.Uvs(1)[next]) = (new Vector4(vert.uv0, 0f, 0f), new Vector4(vert.uv1, 0f, 0f));
                    mesh.Colors[next++] = new Color(vert.displace, 0f, 0f, 0f);
                }
            }
        });
        return mesh;
    }

    private FacetedMeshVert MakeVert(Vector2 place, Vector2 center, bool isTop, bool isSmooth)
    {
        if (isTop) place = Vector2.Lerp(place, center, Settings.ShapeInset.Clamp01());
        var flat = new Vector3(place.X, isTop ? Settings.ShapeDefaultHeight : 0f, place.Y) * Settings.Scale;
        var bent = new OrientedPoint(flat, Quaternion.Identity).WrappedAroundSphere(Settings.sphereSizeSettings);
        // The uvs keep the flat position, before bending. A faceted shape passes its centre as uv1
        // at every corner, so the whole shape can be sampled at one point, and displace marks the
        // top with 1.
        return new FacetedMeshVert
        {
            position = bent.position,
            normal = bent.LocalToWorldDirection(Vector3.UnitY),
            uv0 = place * Settings.Scale,
            uv1 = (isSmooth ? place : center) * Settings.Scale,
            displace = isTop ? 1f : 0f,
        };
    }
}
