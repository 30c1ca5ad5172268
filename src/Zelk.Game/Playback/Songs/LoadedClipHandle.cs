namespace GameSystems.TrackPlayback;

/// <summary>
/// One song file, for all who play it. The compressed file is kept in memory while somebody holds the clip, and its
/// chunks are decoded one by one.
/// </summary>
public sealed partial class LoadedClipHandle
{
    public enum LoadState
    {
        None = 0,
        LoadingClipInfo = 1,
        LoadingCompressedData = 2,
        LoadingHandle = 3,
        Loaded = 4,
        Unloading = 5,
        FailedToLoad = 6,
        Unloaded = 7,
    }

    private readonly AudioClipAssetReference _audioClipAssetReference;
    private Task<byte[]>? _readHandle;
    private IAudioDecoder? _decoder;

    // When the file was written that was read last, and the one that lay there at the last look.
    private DateTime _readVersion, _seenVersion;

    // The end of this clip's own chain of decoding: its decoder is never used by two jobs at once.
    private JobHandle _jobHandle;

    public LoadedClipHandle(AudioClipAssetReference reference, int clipCacheIndex)
    {
        _audioClipAssetReference = reference;
        this.clipCacheIndex = clipCacheIndex;
    }

    /// <summary>Its place in the list of all clips, by which the cache knows it.</summary>
    public readonly int clipCacheIndex;

    /// <summary>The last update in which somebody wanted to play it.</summary>
    public int LastRequestedOnFrame { get; set; } = -1;

    public int ReferenceCount { get; private set; }

    public LoadState State { get; private set; }

    /// <summary>Known once the clip was loaded, and kept when it is unloaded.</summary>
    public AudioFileInfo FileInfo { get; private set; }

    public int TotalChunkCount { get; private set; }

    /// <summary>For each chunk of the song the chunk of the cache that holds it, or -1.</summary>
    public int[] LoadedChunks { get; private set; } = [];

    public void AddReference() => ReferenceCount++;

    public void ReleaseReference() => ReferenceCount--;

    /// <summary>Takes as many steps as can be taken now.</summary>
    public void Update()
    {
        LoadState before;
        do
        {
            before = State;
            UpdateState();
        }
        while (State != before);
    }

    /// <summary>The file has come after the song has failed without it: it is looked at anew.</summary>
    public void ForgetFailure()
    {
        if (State is LoadState.FailedToLoad or LoadState.Unloaded && FileInfo.samples < 1) ReadAnew();
    }

    /// <summary>Another file may lie under the name by now. It is read in place of the one in memory.</summary>
    /// <returns>Whether it is another one.</returns>
    public bool ReadIfReplaced()
    {
        if (State is not (LoadState.Loaded or LoadState.FailedToLoad or LoadState.Unloaded) || FindVersion() == _readVersion) return false;
        ReadAnew();
        return true;
    }

    /// <summary>The same for whoever looks again and again: it waits until nobody writes the file any more.</summary>
    public bool FollowFile() => !Utils.UpdateValue(ref _seenVersion, FindVersion()) && ReadIfReplaced();

    /// <summary>Frees what the load has made. What is known of the file stays known.</summary>
    public void DisposeCompressedBuffer()
    {
        _jobHandle.Complete();
        _jobHandle = default;
        _readHandle = null;
        _decoder?.Dispose();
        _decoder = null;
        LoadedChunks = [];
    }

    private void UpdateState()
    {
        switch (State)
        {
            case LoadState.None or LoadState.Unloaded when ReferenceCount >= 1:
                // The load itself holds the clip until it has ended.
                AddReference();
                State = LoadState.LoadingClipInfo;
                break;
            case LoadState.LoadingClipInfo:
                StartReading();
                break;
            case LoadState.LoadingCompressedData when _readHandle!.IsCompleted:
                StartOpening();
                break;
            case LoadState.LoadingHandle when _jobHandle.IsCompleted:
                FinishLoading();
                break;
            case LoadState.Loaded or LoadState.FailedToLoad when ReferenceCount <= 0:
                State = LoadState.Unloading;
                break;
            case LoadState.Unloading when _jobHandle.IsCompleted:
                DisposeCompressedBuffer();
                State = LoadState.Unloaded;
                break;
        }
    }

    private void StartReading()
    {
        var path = ExternalAudioClipAsset.GetPath(_audioClipAssetReference);
        if (AudioFileInfo.GetTypeOfFile(path) == AudioFileType.Unknown)
        {
            Fail(path == "" ? "there is no such file" : "it is neither Ogg Vorbis nor MP3");
            return;
        }
        _readVersion = File.GetLastWriteTimeUtc(path);
        _readHandle = Task.Run(() => File.ReadAllBytes(path));
        State = LoadState.LoadingCompressedData;
    }

    private void ReadAnew()
    {
        DisposeCompressedBuffer();
        State = LoadState.None;
    }

    /// <summary>Without a file the one that was read stays.</summary>
    private DateTime FindVersion() =>
        ExternalAudioClipAsset.GetPath(_audioClipAssetReference) is { Length: > 0 } path ? File.GetLastWriteTimeUtc(path) : _readVersion;

    private void StartOpening()
    {
        var read = _readHandle!;
        _readHandle = null;
        if (!read.IsCompletedSuccessfully)
        {
            Fail(read.Exception?.GetBaseException().Message ?? "reading was given up");
            return;
        }
        _jobHandle = Jobs.Schedule(new OpenJob { Clip = this, File = read.Result });
        State = LoadState.LoadingHandle;
    }

    private void FinishLoading()
    {
        _jobHandle = default;
        if (FileInfo.samples < 1)
        {
            Fail("it holds no sound that can be decoded");
            return;
        }
        TotalChunkCount = (int)Math.Min(FileInfo.TotalChunks, Array.MaxLength);
        LoadedChunks = new int[TotalChunkCount];
        Array.Fill(LoadedChunks, -1);
        ReleaseReference();
        State = LoadState.Loaded;
    }

    private void Fail(string reason)
    {
        Log.Error($"The song {ClipKey.Of(_audioClipAssetReference).guid} can't be played: {reason}.");
        FileInfo = default;
        TotalChunkCount = 0;
        ReleaseReference();
        State = LoadState.FailedToLoad;
    }
}
