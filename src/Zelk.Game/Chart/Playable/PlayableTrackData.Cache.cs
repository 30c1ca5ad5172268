namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    private const int MostMeshesKept = 10000;
    private const int MeshesBeforeRelease = 5;
    private const int FramesBeforeRelease = 5;

    /// <summary>Shared by all tracks.</summary>
    private static readonly ObjectPool<CachedMesh> s_meshPool =
        new(static () => new CachedMesh(), static mesh => mesh.Forget(), static mesh => mesh.Dispose(), MostMeshesKept);

    private readonly AssetScopeGroup _audioClipAssetsScope = new();

    // Every track has its own, also the one that shares its timeline with another: their holds differ.
    private readonly List<CachedMesh> activeFreestyleMeshes = [];
    private PlayingCache localCache;

    static PlayableTrackData() => StaticState.OnReset(static () =>
    {
        s_meshPool.Dispose();
        OnUndoRedoPerformed = null;
        OnEditorStateKept = OnEditorStateRestored = null;
        OnNotesChecked = null;
    });

    /// <summary>The band of a hold, built when it is first drawn; none for a hold that there isn't.</summary>
    public Mesh? RequestMeshesForFreestyleSectionForThisFrame(int index, int trackSectionIndex, int frameIndex)
    {
        foreach (var known in activeFreestyleMeshes)
        {
            if (known.sectionIndex != (trackSectionIndex, index)) continue;
            known.lastUsedOnFrame = frameIndex;
            return known.mesh;
        }
        if (GetNoteData(trackSectionIndex)?.FreestyleSections.GetSection(index) is not { } hold) return null;

        ReleaseMeshesIfNeeded(frameIndex);
        var cached = s_meshPool.Get();
        cached.sectionIndex = (trackSectionIndex, index);
        cached.lastUsedOnFrame = frameIndex;
        FreestyleSectionMesh.Build(cached.mesh, hold);
        activeFreestyleMeshes.Add(cached);
        return cached.mesh;
    }

    public void ClearMeshCache()
    {
        foreach (var cached in activeFreestyleMeshes) s_meshPool.Release(cached);
        activeFreestyleMeshes.Clear();
    }

    /// <summary>What is worked out from the notes does not hold any more.</summary>
    private void ClearCache()
    {
        localCache = new PlayingCache { index = localCache.index + 1 };
        ClearMeshCache();
    }

    /// <summary>Gives back the meshes that nobody has drawn for some frames.</summary>
    private void ReleaseMeshesIfNeeded(int currentFrame)
    {
        if (activeFreestyleMeshes.Count < MeshesBeforeRelease) return;
        for (var i = activeFreestyleMeshes.Count - 1; i >= 0; i--)
        {
            if (activeFreestyleMeshes[i].lastUsedOnFrame + FramesBeforeRelease > currentFrame) continue;
            s_meshPool.Release(activeFreestyleMeshes[i]);
            activeFreestyleMeshes.RemoveAt(i);
        }
    }

    /// <summary>What holds until the next rebuild.</summary>
    private struct PlayingCache
    {
        /// <summary>Counts the rebuilds.</summary>
        public int index;

        public int rawAudioDataHash;
    }

    private sealed class CachedMesh : IDisposable
    {
        public readonly Mesh mesh = new() { Name = "Cached Mesh" };
        public int lastUsedOnFrame;

        /// <summary>The section of the track, and the hold in it.</summary>
        public (int section, int hold) sectionIndex;

        public void Forget() => (lastUsedOnFrame, sectionIndex) = (0, default);

        public void Dispose() => EngineObject.DestroyNow(mesh);
    }
}
