using System.Runtime.InteropServices;

namespace GameSystems.TrackPlayback;

/// <summary>
/// A handle's ring of finished music, where jobs and the audio thread meet. A chunk frame always lies in the same slot,
/// and the slot's stamp says which frame it holds. Jobs write a slot before its stamp; the audio thread reads it after.
/// </summary>
public sealed partial class TrackOutputStream
{
    public const int TotalCachedOutputChunks = 64;
    public const int TotalCachedOutputFloats = TotalCachedOutputChunks * TrackPlaybackSystem.FloatsPerChunk;

    private const long None = -1;

    private readonly float[] _cachedFloats = new float[TotalCachedOutputFloats];

    // Which chunk frame a slot was claimed for, and the stamp: which one it holds.
    private readonly long[] _claimedForFrame = new long[TotalCachedOutputChunks];
    private readonly long[] _loadedForFrame = new long[TotalCachedOutputChunks];

    // Raised whenever a slot is wanted for something else: a job of an older claim comes too late.
    private readonly int[] _claims = new int[TotalCachedOutputChunks];

    // Taken by the main thread and by jobs, never by the audio thread.
    private readonly Lock _gate = new();

    public TrackOutputStream() => ClearData();

    /// <summary>Takes the frame's slot for it. Claimed again for the same frame, it stays as it is.</summary>
    public OutputSlot ClaimOutputFloatsForGlobalFrame(int chunkFrame)
    {
        var slot = chunkFrame % TotalCachedOutputChunks;
        if (_claimedForFrame[slot] != chunkFrame) Take(slot, chunkFrame);
        return new OutputSlot(this, _claims[slot], chunkFrame);
    }

    /// <summary>What the frame's slot holds, or what is on its way there, is not to be heard any more.</summary>
    public void ForgetChunk(int chunkFrame) => Take(chunkFrame % TotalCachedOutputChunks, None);

    /// <summary>Shows the frame to the audio thread once all jobs before have run.</summary>
    public void FinaliseSampling(int chunkFrame, ref JobHandle allOutputJobs)
    {
        var output = new OutputSlot(this, _claims[chunkFrame % TotalCachedOutputChunks], chunkFrame);
        allOutputJobs = Jobs.Schedule(new DoneSamplingJob { Output = output }, allOutputJobs);
    }

    /// <summary>The finished samples of a chunk frame; none while it isn't ready.</summary>
    public ReadOnlySpan<float> GetLoadedFloatsForChunk(long chunkFrame) =>
        IsLoaded(chunkFrame) ? GetFloats(chunkFrame) : default;

    /// <summary>Forgets everything. Jobs that are still on their way to this ring find that they come too late.</summary>
    public void ClearData()
    {
        for (var slot = 0; slot < TotalCachedOutputChunks; slot++) Take(slot, None);
        ClearPreloadedSamples();
    }

    internal bool IsLoaded(long chunkFrame) =>
        chunkFrame >= 0 && Volatile.Read(ref _loadedForFrame[chunkFrame % TotalCachedOutputChunks]) == chunkFrame;

    internal ReadOnlySpan<Vector2> GetFrames(long chunkFrame) => MemoryMarshal.Cast<float, Vector2>(GetFloats(chunkFrame));

    /// <summary>The music at one output frame; silence before the start and where none is ready.</summary>
    internal Vector2 GetMusicFrame(long frame)
    {
        var chunkFrame = frame / TrackPlaybackSystem.ChunkSize;
        if (frame < 0 || !IsLoaded(chunkFrame)) return default;
        return GetFrames(chunkFrame)[(int)(frame % TrackPlaybackSystem.ChunkSize)];
    }

    private Span<float> GetFloats(long chunkFrame) => _cachedFloats.AsSpan(
        (int)(chunkFrame % TotalCachedOutputChunks) * TrackPlaybackSystem.FloatsPerChunk,
        TrackPlaybackSystem.FloatsPerChunk);

    private void Take(int slot, long forChunkFrame)
    {
        lock (_gate)
        {
            _claims[slot]++;
            _claimedForFrame[slot] = forChunkFrame;
            Volatile.Write(ref _loadedForFrame[slot], None);
        }
    }

    private bool IsCurrent(int claim, long chunkFrame) =>
        Volatile.Read(ref _claims[chunkFrame % TotalCachedOutputChunks]) == claim;

    private void MarkLoaded(int claim, long chunkFrame)
    {
        lock (_gate)
            if (IsCurrent(claim, chunkFrame))
                Volatile.Write(ref _loadedForFrame[chunkFrame % TotalCachedOutputChunks], chunkFrame);
    }
}
