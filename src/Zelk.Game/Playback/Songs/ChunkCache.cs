namespace GameSystems.TrackPlayback;

/// <summary>
/// Decoded audio of all songs, in chunks that are lent to whoever asks and taken back from whoever asked least recently.
/// Asking for a chunk that isn't there starts its decoding.
/// </summary>
public sealed class ChunkCache
{
    public const int NotReady = -1;
    public const int OutsideClip = -2;

    private const int LongestWaitInUpdates = 3;
    private const int UpdatesBetweenWarnings = 600;

    private readonly ChunkUsage[] _chunkUsageList;
    private readonly IReadOnlyList<LoadedClipHandle> _clips;
    private readonly List<(int Clip, int ClipChunk, int CacheChunk)> _clipsToRequestThisFrame = [];
    private readonly List<int> _activeJobsOnCacheChunks = [];

    // The least recently used chunk. The one before it in the circle is the most recently used.
    private int _startIndex;
    private int _warnedOnFrame = int.MinValue / 2;

    /// <param name="clips">All songs, each at its cache index.</param>
    public ChunkCache(int chunkCount, IReadOnlyList<LoadedClipHandle> clips)
    {
        _clips = clips;
        CachedFloats = new float[chunkCount * TrackPlaybackSystem.FloatsPerChunk];
        _chunkUsageList = new ChunkUsage[chunkCount];
        for (var i = 0; i < chunkCount; i++)
            _chunkUsageList[i] = new ChunkUsage
            {
                lastRequestedOnUpdateFrame = -1,
                jobRequestedOnFrame = -1,
                claimedByClipIndex = -1,
                claimedByClipChunkIndex = -1,
                next = (i + 1) % chunkCount,
                prev = (i + chunkCount - 1) % chunkCount,
            };
    }

    public float[] CachedFloats { get; }

    public int ChunkCount => _chunkUsageList.Length;

    /// <summary>The number of the update that runs.</summary>
    public int CurrentUpdateFrame { get; set; }

    /// <summary>
    /// The cache chunk that holds a chunk of a song. <see cref="NotReady"/> while it is decoded or can't be had, and
    /// <see cref="OutsideClip"/> when the song has no such chunk.
    /// </summary>
    public int ClaimChunk(LoadedClipHandle clip, int clipChunkIndex)
    {
        if (clip.State != LoadedClipHandle.LoadState.Loaded) return NotReady;
        if (clipChunkIndex < 0 || clipChunkIndex >= clip.TotalChunkCount) return OutsideClip;

        var index = clip.LoadedChunks[clipChunkIndex];
        var isNew = !IsOwnedBy(index, clip.clipCacheIndex, clipChunkIndex);
        if (isNew) index = _startIndex;
        ref var usage = ref _chunkUsageList[index];
        if (isNew && usage.lastRequestedOnUpdateFrame == CurrentUpdateFrame) WarnOfSize();
        if (isNew && _activeJobsOnCacheChunks.Contains(index)) return NotReady;

        usage.claimedByClipIndex = clip.clipCacheIndex;
        usage.claimedByClipChunkIndex = clipChunkIndex;
        usage.lastRequestedOnUpdateFrame = CurrentUpdateFrame;
        MarkMostRecentlyUsed(index);
        if (isNew)
        {
            usage.isLoaded = false;
            usage.jobRequestedOnFrame = -1;
            _clipsToRequestThisFrame.Add((clip.clipCacheIndex, clipChunkIndex, index));
            _activeJobsOnCacheChunks.Add(index);
        }
        clip.LoadedChunks[clipChunkIndex] = index;
        return usage.isLoaded ? index : NotReady;
    }

    /// <summary>Makes chunks readable whose decoding has ended; one that takes long is waited for.</summary>
    public void FinishChunks()
    {
        for (var i = _activeJobsOnCacheChunks.Count - 1; i >= 0; i--)
        {
            ref var usage = ref _chunkUsageList[_activeJobsOnCacheChunks[i]];
            if (usage.jobRequestedOnFrame < 0) continue;
            if (CurrentUpdateFrame - usage.jobRequestedOnFrame >= LongestWaitInUpdates) usage.jobHandle.Complete();
            else if (!usage.jobHandle.IsCompleted) continue;
            usage.isLoaded = true;
            usage.jobHandle = default;
            usage.jobRequestedOnFrame = -1;
            _activeJobsOnCacheChunks.RemoveAt(i);
        }
    }

    /// <summary>Starts to decode what was claimed, each song in its order, so that no decoder has to seek.</summary>
    public void RequestChunks()
    {
        _clipsToRequestThisFrame.Sort();
        foreach (var (clip, clipChunk, cacheChunk) in _clipsToRequestThisFrame)
        {
            ref var usage = ref _chunkUsageList[cacheChunk];
            usage.jobRequestedOnFrame = CurrentUpdateFrame;
            usage.jobHandle = _clips[clip].ScheduleChunkStream(clipChunk, new ArraySegment<float>(
                CachedFloats, cacheChunk * TrackPlaybackSystem.FloatsPerChunk, TrackPlaybackSystem.FloatsPerChunk));
        }
        _clipsToRequestThisFrame.Clear();
    }

    private bool IsOwnedBy(int index, int clipIndex, int clipChunkIndex) =>
        index >= 0 && index < _chunkUsageList.Length &&
        _chunkUsageList[index].claimedByClipIndex == clipIndex &&
        _chunkUsageList[index].claimedByClipChunkIndex == clipChunkIndex;

    private void MarkMostRecentlyUsed(int index)
    {
        var list = _chunkUsageList;
        var tail = list[_startIndex].prev;
        if (index == tail) return;
        ref var usage = ref list[index];
        list[usage.prev].next = usage.next;
        list[usage.next].prev = usage.prev;
        if (index == _startIndex) _startIndex = usage.next;
        usage.next = _startIndex;
        usage.prev = tail;
        list[tail].next = index;
        list[_startIndex].prev = index;
    }

    private void WarnOfSize()
    {
        if (CurrentUpdateFrame - _warnedOnFrame < UpdatesBetweenWarnings) return;
        _warnedOnFrame = CurrentUpdateFrame;
        Log.Warning($"The music has gaps: {ChunkCount} chunks in its cache are too few for what plays at once.");
    }
}
