namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    private int _samplesReleasedInFrame = -1;

    /// <summary>Changes with the samples of the clips; 0 while they are not loaded.</summary>
    public int RawAudioDataHash => localCache.rawAudioDataHash;

    /// <summary>Loads the samples of every clip, for the waveforms of the editor. True once all of them are there.</summary>
    public bool LoadAllRawClipInfo()
    {
        // Whoever asks at once gets the old ones back.
        if (Clock.Frame <= _samplesReleasedInFrame + 1) return false;
        using var clips = ListPool<AudioClipAssetReference>.GetBorrowBlock();
        foreach (var reference in individualClipInfos)
            if (reference.TryGetLoadedAsset(out var clipInfo) && clipInfo.clipAssetReference is { } clip) clips.List.Add(clip);
        _audioClipAssetsScope.ChangeReferences(clips.List);

        var areLoaded = true;
        var hash = clips.List.Count;
        foreach (var clip in clips.List)
        {
            hash += clip.AssetName.GetHashCode();
            if (clip.TryGetHandle<AudioClipAssetHandle>(out var handle) && handle.RawData is { IsLoaded: true } samples)
                hash += samples.Samples;
            else
                areLoaded = false;
        }
        localCache.rawAudioDataHash = areLoaded ? hash : 0;
        return areLoaded;
    }

    /// <summary>Sound files of the player's own that were replaced are read anew.</summary>
    /// <returns>Whether there was one.</returns>
    public bool FollowMusicFiles()
    {
        var isReplaced = false;
        foreach (var reference in individualClipInfos)
            if (reference.TryGetLoadedAsset(out var clipInfo) && clipInfo.clipAssetReference is { Guid: "" } music)
                isReplaced |= TrackPlaybackSystem.Instance?.GetLoadedClipHandle(music)?.FollowFile() == true;
        if (!isReplaced) return false;
        _audioClipAssetsScope.ChangeReferences();
        _samplesReleasedInFrame = Clock.Frame;
        return true;
    }
}
