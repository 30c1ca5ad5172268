namespace GameSystems.TrackPlayback;

/// <summary>Who uses one chunk of the cache, and its place in the order of use.</summary>
internal struct ChunkUsage
{
    public int lastRequestedOnUpdateFrame;

    /// <summary>It holds the finished audio of its owner.</summary>
    public bool isLoaded;

    /// <summary>When its decoding was scheduled; -1 while none is on its way.</summary>
    public int jobRequestedOnFrame;
    public JobHandle jobHandle;

    public int claimedByClipIndex;
    public int claimedByClipChunkIndex;

    public int next;
    public int prev;
}
