using System.Runtime.InteropServices;

namespace GameSystems.TrackPlayback;

/// <summary>
/// The music engine. Who plays a song makes a handle and says, chunk by chunk and well ahead of time, what sounds in it;
/// the songs are decoded and put together by jobs, and the audio thread plays what is ready.
/// </summary>
public sealed partial class TrackPlaybackSystem : GameSystemSingleton<TrackPlaybackSystem, TrackPlaybackSystemSettings>,
    IClipLengths
{
    /// <summary>Frames in a second, throughout the engine.</summary>
    public const int OutputFrequency = 48_000;

    public const int ChannelCount = 2;

    /// <summary>Frames in a chunk, of a song as of the output.</summary>
    public const int ChunkSize = 4096;

    public const int FloatsPerChunk = ChunkSize * ChannelCount;

    public const int FftWidth = 256;

    private const int FloatsPerMegabyte = 262_144;

    /// <summary>The output of one handle at four times the speed, and those of others beside it.</summary>
    private const int FewestCacheChunks = 192;

    private const int Samplers = 16;

    private readonly Dictionary<ClipKey, LoadedClipHandle> _clipHandles = [];

    // In order of creation: a clip knows its index here.
    private readonly List<LoadedClipHandle> _clipHandlesOrdered = [];
    private readonly List<TrackPlaybackHandle> _playbackHandles = [];
    private readonly ObjectPool<TrackOutputStream> _outputStreamPool =
        new(static () => new TrackOutputStream(), static stream => stream.ClearData());
    private readonly ObjectPool<TrackOutputMix> _outputMixPool =
        new(static () => new TrackOutputMix(), static mix => mix.SetupForHandle(null), static mix => mix.Dispose());

    private ChunkCache? _chunkCache;
    private int _currentUpdateFrame;

    /// <summary>A spectrum in which nothing sounds.</summary>
    public static float[] EmptyFftArray { get; } = new float[FftWidth];

    /// <summary>The factor of all music, from the player's settings.</summary>
    public float MusicVolume { get; set; } = 1f;

    /// <summary>The factor of all sounds that play within the music.</summary>
    public float SfxVolume { get; set; } = 1f;

    /// <summary>Runs at the end of the time phase, before any component does: the game reads the clocks that it feeds.</summary>
    public override void UpdateInitialised()
    {
        if (_chunkCache == null || _currentUpdateFrame == Clock.Frame) return;
        _currentUpdateFrame = _chunkCache.CurrentUpdateFrame = Clock.Frame;
        RebuildHitEffectIfChanged();
        ScheduleOutput(_chunkCache);
        foreach (var clip in _clipHandlesOrdered) clip.Update();
    }

    /// <summary>A new handle, which isn't playing.</summary>
    /// <param name="onFillFrameCallback">Says what sounds in a chunk of the output.</param>
    public TrackPlaybackHandle CreatePlaybackHandle(TrackPlaybackHandle.FillFrameCallback? onFillFrameCallback)
    {
        var handle = new TrackPlaybackHandle(this, onFillFrameCallback, _outputStreamPool.Get());
        _playbackHandles.Add(handle);
        return handle;
    }

    /// <summary>Takes the memory of the next handle, where that is new: two megabytes.</summary>
    public void PreparePlaybackHandle() => _outputStreamPool.Release(_outputStreamPool.Get());

    /// <summary>Ends a handle for good. Its time stays readable.</summary>
    public void ReleasePlaybackHandle(TrackPlaybackHandle handle)
    {
        if (!_playbackHandles.Remove(handle)) return;
        handle.PausePlayingMusic();
        handle.ClearQueuedFrames();
        _outputStreamPool.Release(handle.OutputStream);
        handle.Dispose();
    }

    /// <summary>The one handle of a song file; none for a reference that names nothing.</summary>
    public LoadedClipHandle? GetLoadedClipHandle(AudioClipAssetReference? reference)
    {
        if (!reference.HasAsset()) return null;
        ref var clip = ref CollectionsMarshal.GetValueRefOrAddDefault(_clipHandles, ClipKey.Of(reference!), out _);
        if (clip != null) return clip;
        clip = new LoadedClipHandle(reference!, _clipHandlesOrdered.Count);
        _clipHandlesOrdered.Add(clip);
        return clip;
    }

    /// <summary>A player's own file is there, perhaps only now.</summary>
    public void OnFileFound(string name) => _clipHandles.GetValueOrDefault(new ClipKey(name))?.ForgetFailure();

    /// <summary>Seconds; 0 until the file is known, which the first call sees to.</summary>
    public double GetLength(AudioClipAssetReference? reference)
    {
        if (GetLoadedClipHandle(reference) is not { } clip) return 0.0;
        if (clip.State == LoadedClipHandle.LoadState.None)
        {
            clip.AddReference();
            clip.Update();
            clip.ReleaseReference();
        }
        return clip.FileInfo.Length;
    }

    internal TrackOutputMix TakeOutputMix() => _outputMixPool.Get();

    internal void ReturnOutputMix(TrackOutputMix mix) => _outputMixPool.Release(mix);

    /// <summary>Floats in a cache of so many megabytes: whole chunks, the nearest number of them.</summary>
    internal static int GetCacheLength(float megabytes)
    {
        var floats = Math.Max(0, (int)Math.Round(megabytes * FloatsPerMegabyte));
        return (floats + FloatsPerChunk / 2 - 1) / FloatsPerChunk * FloatsPerChunk;
    }

    protected override void InitSettings_Internal()
    {
        FrameLoop.Add(FramePhase.Time, UpdateTimeLoop);
        var chunks = GetCacheLength(Settings?.cacheSizeInMegabytes ?? 0f) / FloatsPerChunk;
        _chunkCache = new ChunkCache(Math.Max(chunks, FewestCacheChunks), _clipHandlesOrdered);
        TrackOutputMix.WarmUp();
        StretchApi.InitStretchApi(Samplers, StretchApi.WindowSize, StretchApi.IntervalSize);
        RebuildHitEffectIfChanged();
    }

    protected override void Shutdown_Internal()
    {
        FrameLoop.Remove(FramePhase.Time, UpdateTimeLoop);
        for (var i = _playbackHandles.Count - 1; i >= 0; i--) ReleasePlaybackHandle(_playbackHandles[i]);
        _outputMixPool.Dispose();
        _outputStreamPool.Dispose();
        _allOutputJobs.Complete();
        foreach (var clip in _clipHandlesOrdered) clip.DisposeCompressedBuffer();
        _clipHandles.Clear();
        _clipHandlesOrdered.Clear();
        _chunkCache = null;
        StretchApi.DestroyStretchApi();
    }

    private static void UpdateTimeLoop() => Instance?.UpdateInitialised();
}
