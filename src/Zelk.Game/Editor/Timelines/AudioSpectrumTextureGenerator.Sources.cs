namespace Zelk.Editor;

/// <summary>Whose waveform it is. The samples stay where they were decoded: nobody changes them.</summary>
public sealed partial class AudioSpectrumTextureGenerator
{
    private readonly List<AudioDataRange> _trackAudio = [];
    private readonly List<ClipSection> _clipSections = [];
    private AudioData _clipAudio;
    private ClipInfo? _clipInfo;
    private PlayableTrackData? playableTrackData;
    private int cachedRawAudioHash;

    public void SetTrackData(PlayableTrackData? newPlayableTrackData)
    {
        var hash = newPlayableTrackData?.RawAudioDataHash ?? 0;
        if (!CanStartDrawing || (playableTrackData == newPlayableTrackData && cachedRawAudioHash == hash)) return;
        ForgetSource();
        (playableTrackData, cachedRawAudioHash) = (newPlayableTrackData, hash);
        for (var i = 0; i < newPlayableTrackData?.TrackDataList.Count; i++) AddClipsOf(newPlayableTrackData.TrackDataList[i], i);
    }

    /// <param name="associatedPlayableTrackData">The track whose clip it is: it knows when the samples are there.</param>
    /// <returns>True when it has to be drawn anew.</returns>
    public bool SetClipInfo(ClipInfo? newClipInfo, PlayableTrackData? associatedPlayableTrackData)
    {
        var hash = associatedPlayableTrackData?.RawAudioDataHash ?? 0;
        if (!CanStartDrawing || (_clipInfo == newClipInfo && cachedRawAudioHash == hash)) return false;
        ForgetSource();
        (_clipInfo, cachedRawAudioHash) = (newClipInfo, hash);
        _clipAudio = SamplesOf(newClipInfo);
        return true;
    }

    private void AddClipsOf(TrackData chart, int trackDataIndex)
    {
        for (var i = 0; i < chart.clipInfoAssetReferences.GetLengthOrZero(); i++)
            if (chart.clipInfoAssetReferences[i].TryGetLoadedAsset(out var clipInfo))
                _trackAudio.Add(new AudioDataRange(trackDataIndex, i, SamplesOf(clipInfo)));
    }

    private void ForgetSource()
    {
        _trackAudio.Clear();
        (playableTrackData, _clipInfo, _clipAudio, cachedRawAudioHash, _drawn) = (null, null, default, 0, default);
    }

    private static AudioData SamplesOf(ClipInfo? clipInfo) =>
        clipInfo.Alive()?.clipAssetReference is { } clip && clip.TryGetHandle<AudioClipAssetHandle>(out var handle) ? handle.RawData : default;

    /// <summary>The samples of one clip of one chart of the track.</summary>
    public readonly record struct AudioDataRange(int TrackDataIndex, int ClipIndex, AudioData Audio);
}
