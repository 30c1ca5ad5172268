namespace Zelk.Chart;

/// <summary>
/// The timing of one piece of audio: its tempo, its bars, its named places and its words. Beats and bars are worked out
/// on first use and whenever the markers changed.
/// </summary>
[StoredType("ClipInfo")]
public sealed partial class ClipInfo : DataAsset, IStoredCallbacks, IAssetFromReference, IHasBeatTimes, IHasTimeSignatures
{
    public float decibelOffset;
    public TimeSignatureMarker[] timeSignatureMarkers = [];
    public BPMMarker[] bpmMarkers = [];
    public List<CuePoint> cuePoints = [];
    public AudioClipAssetReference? clipAssetReference;
    public SerializedLyricData? lyrics;

    private readonly LocalCache _localCache = new();

    static ClipInfo() => StaticState.OnReset(static () => ClipLengths = null);

    /// <summary>Stands in for the music engine, which otherwise knows how long the audio is.</summary>
    public static IClipLengths? ClipLengths { get; set; }

    public BeatTimeCache Beats
    {
        get
        {
            if (!_localCache.beatTimeCache.IsValid) BuildBeats();
            return _localCache.beatTimeCache;
        }
    }

    public TimeSignatureSegmentCollection TimeSignatureSegments
    {
        get
        {
            if (!_localCache.timeSignatureSegments.IsValid) BuildTimeSignatureSegments();
            return _localCache.timeSignatureSegments;
        }
    }

    public float VolumeMultiplier => _localCache.multiplierVolume ??= AudioUtils.DecibelToLinear(decibelOffset);

    /// <summary>In seconds.</summary>
    public double ClipLength =>
        clipAssetReference == null ? 0 : (ClipLengths ?? TrackPlaybackSystem.Instance)?.GetLength(clipAssetReference) ?? 0;

    public bool IsClipAssetReady => ClipLength > 0;

    /// <summary>Negative when the music starts before its first bar.</summary>
    public int FirstBarInClip => Math.Min(this.GetBarAtTime(0).FloorToInt(), 0);

    public int LastBarInClip => this.GetBarAtTime(ClipLength).FloorToInt() + 1;

    private sealed class LocalCache
    {
        public readonly BeatTimeCache beatTimeCache = new();
        public readonly TimeSignatureSegmentCollection timeSignatureSegments = new();

        /// <summary>The beats that lie before the first marker.</summary>
        public int initialBeatsAdded;

        public float? multiplierVolume;

        public void Clear()
        {
            beatTimeCache.Clear();
            timeSignatureSegments.Clear();
            initialBeatsAdded = 0;
            multiplierVolume = null;
        }
    }
}
