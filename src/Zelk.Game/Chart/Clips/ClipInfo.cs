namespace Zelk.Chart;

/// <summary>The timing of one piece of audio: its tempo, its bars, its named places and its words.</summary>
public partial class ClipInfo : DataAsset, IStoredCallbacks, IAssetFromReference
{
    public float decibelOffset;
    public TimeSignatureMarker[] timeSignatureMarkers = [];
    public BPMMarker[] bpmMarkers = [];
    public List<CuePoint> cuePoints = [];
    public AudioClipAssetReference? clipAssetReference;
    public SerializedLyricData? lyrics;
}
