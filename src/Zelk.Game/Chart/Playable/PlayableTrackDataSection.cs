namespace Zelk.Chart;

/// <summary>One segment of a playable track: a chart, or a part of one, at its place on the timeline.</summary>
public struct PlayableTrackDataSection
{
    public int index;
    public TrackDataSegment segment;
    public TrackData.DifficultyType difficulty;
    public TrackData? trackData;

    /// <summary>There is something to beat.</summary>
    public bool hasBeats;
    public PlayableNoteData? noteData;
    public PlayableLyricData? lyricData;
    public List<FacetedGroundSettingsAtTime>? facetedGroundSettings;
    public FacetedGroundSettingsOverTime? groundSettingsOverTimeAsset;
    public FacetedGroundSettingsCollection? groundSettingsToUse;
    public FacetedGroundSettings? defaultGroundSettings;
    public FacetedGroundSettings? alternateDarkGroundSettings;
    public FacetedGroundSettings? alternateLightGroundSettings;
    public ISplinePathData? splinePathData;
    public bool splinePathEditingEnabled;
    public TrackTickRange tickRange;

    /// <summary>What it plays of its chart: endless play takes pieces out of songs.</summary>
    public TrackTickRange chartRange;

    /// <summary>From the time of the chart to that of the track.</summary>
    public TrackTick chartOffset;
    public int firstNoteIndex;
    public int onePastLastNoteIndex;

    /// <summary>When the countdown to the first note ends, in seconds.</summary>
    public float countdownFinishTime;
    public TrackType trackType;

    // Of the first note that has a colour.
    public sbyte InitialColorColumn;
    public byte InitialColorIndex;

    public readonly TrackTick StartTick => tickRange.min;

    public readonly TrackTick EndTick => tickRange.max;
}
