namespace Zelk.Framework;

/// <summary>A song or a sound, with its samples for those who want to look at them.</summary>
public sealed class AudioClipAssetHandle(AudioClipAssetReference reference) : AssetHandle<AudioClip>(reference)
{
    /// <summary>The first question starts decoding; until that is done there are none.</summary>
    public AudioData RawData =>
        IsLoaded && LoadOperation is LoadAudioClipOperation operation ? operation.RawData : default;

    /// <summary>Players are told to put a missing file into its folder.</summary>
    protected override bool CanAppear => AssetReferenceKey.Guid.IsNullOrEmpty();

    protected override AssetBundleLoadAssetOperation? CreateOperation(AssetReference reference) =>
        LoadAudioClipOperation.TryOpen(reference) ?? base.CreateOperation(reference);

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (CanAppear) TrackPlaybackSystem.Instance?.OnFileFound(AssetReferenceKey.AssetName.ThisOrEmpty());
    }
}
