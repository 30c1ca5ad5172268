namespace Zelk.Playback;

/// <summary>
/// A sound file outside the content's bundles. It is read and looked at on a thread of its own as soon as it is opened;
/// its samples are decoded all at once when somebody wants them. Few do, so it is read again for them, and nothing of it is
/// kept while it plays.
/// </summary>
public abstract partial class ExternalAudioClipAsset : IDisposable
{
    private readonly Lock _gate = new();
    private bool _isDisposed;
    private int _state;

    protected ExternalAudioClipAsset(string filePath)
    {
        FilePath = filePath;
        var file = File.OpenRead(filePath);
        Task.Run(() => Load(file));
    }

    public string FilePath { get; }

    public int LengthSamples { get; private set; }

    public int Channels { get; private set; }

    public int Frequency { get; private set; }

    /// <summary>The file was read and can be decoded.</summary>
    public bool IsLoaded => (AudioFileState)Volatile.Read(ref _state) == AudioFileState.Loaded;

    /// <summary>The file can't be read or decoded, and never will be loaded.</summary>
    public bool HasError => (AudioFileState)Volatile.Read(ref _state) == AudioFileState.Failed;

    /// <summary>Decodes the file into the samples, the channels of each frame together, as far as they reach.</summary>
    public void LoadAllData(float[] data)
    {
        using var decoder = AudioDecoder.Open(File.ReadAllBytes(FilePath));
        decoder.Read(data);
    }

    public void Dispose()
    {
        lock (_gate)
        {
            _isDisposed = true;
            Volatile.Write(ref _state, (int)AudioFileState.Unloaded);
        }
        GC.SuppressFinalize(this);
    }

    private void Load(FileStream file)
    {
        using (file)
            lock (_gate)
            {
                if (_isDisposed) return;
                try
                {
                    var data = new byte[file.Length];
                    file.ReadExactly(data);
                    using var decoder = AudioDecoder.Open(data);
                    (LengthSamples, Channels, Frequency) = ((int)decoder.Frames, decoder.Channels, decoder.SampleRate);
                    Volatile.Write(ref _state, (int)AudioFileState.Loaded);
                }
                catch (Exception e)
                {
                    Log.Error($"The sound {FilePath} can't be played: {e.Message}");
                    Volatile.Write(ref _state, (int)AudioFileState.Failed);
                }
            }
    }

    private enum AudioFileState { Unloaded, Loaded, Failed }
}
