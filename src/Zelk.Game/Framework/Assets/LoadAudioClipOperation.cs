namespace Zelk.Framework;

/// <summary>
/// A song that lies as a file beside the bundles. Its music is streamed by the music engine; what everybody else gets
/// as its asset only says that it is there.
/// </summary>
internal sealed class LoadAudioClipOperation : AssetBundleLoadAssetOperation
{
    private static AudioClip? _dummyAudioClip;

    private readonly ExternalAudioClipAsset _clip;
    private Task<AudioData>? _decoding;

    static LoadAudioClipOperation() => StaticState.OnReset(static () => _dummyAudioClip = null);

    private LoadAudioClipOperation(ExternalAudioClipAsset clip) => _clip = clip;

    public override bool IsDone => _clip.IsLoaded || _clip.HasError;

    public AudioData RawData
    {
        get
        {
            _decoding ??= Task.Run(Decode);
            return _decoding.IsCompletedSuccessfully ? _decoding.Result : default;
        }
    }

    /// <summary>Null when there is no such file.</summary>
    public static LoadAudioClipOperation? TryOpen(AssetReference reference) =>
        ExternalAudioClipAsset.LoadExternalClip(ExternalAudioClipAsset.GetPath(new AudioClipAssetReference(reference)))
            is { } clip ? new LoadAudioClipOperation(clip) : null;

    public override EngineObject? GetAsset() => _clip.IsLoaded
        ? _dummyAudioClip ??= new AudioClip("Dummy Clip", new PcmAudio(new float[2], 2, AudioOutput.SampleRate))
        : null;

    public override void Unload() => _clip.Dispose();

    private AudioData Decode()
    {
        try
        {
            var samples = new float[checked(_clip.LengthSamples * _clip.Channels)];
            _clip.LoadAllData(samples);
            return new AudioData(true, samples, _clip.Frequency, _clip.Channels, _clip.LengthSamples);
        }
        catch (Exception e)
        {
            // It is too long, or gone by now.
            Log.Warning($"{_clip.FilePath} can't be shown as a waveform: {e.Message}");
            return default;
        }
    }
}
