namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    private const int NoteTransformCacheCount = 1024;
    private readonly Mat4[] _noteTransformCacheTransform = new Mat4[NoteTransformCacheCount];
    private readonly (int noteIndex, int cacheGen)[] _noteTransformCacheData = new (int, int)[NoteTransformCacheCount];

    /// <summary>
    /// The place where the matrix of a note is kept. It has to be worked out when it is new: the first time, after
    /// another note has used the place, and when track or path have changed.
    /// </summary>
    public ref Mat4 GetOrCreateCache(int noteIndex, out bool isNotCreated)
    {
        var slot = noteIndex & (NoteTransformCacheCount - 1);
        // One higher, so that no note has the key of a place that was never used.
        var generation = 1 + (TrackData?.CacheIndex ?? 0) + (TrackData?.Spline?.cacheIndex ?? 0)
            + currentTrackDataSection;
        isNotCreated = Utils.UpdateValue(ref _noteTransformCacheData[slot], (noteIndex, generation));
        return ref _noteTransformCacheTransform[slot];
    }
}
