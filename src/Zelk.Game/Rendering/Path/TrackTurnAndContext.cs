namespace Zelk.Rendering;

/// <summary>A turn of a chart at its place in the play.</summary>
public struct TrackTurnAndContext
{
    /// <summary>The path that it comes from; none where the track is straight.</summary>
    public ISplinePathData? data;

    /// <summary>-1 for the entry that begins a section.</summary>
    public int indexInData;

    /// <summary>When the section begins, in seconds.</summary>
    public float timeOffset;
    public TrackTurn trackTurn;
    public TrackTurnDefaultSettings defaultSettings;

    public readonly bool IsAbout(TrackTurnAndContext other) =>
        trackTurn.IsAbout(other.trackTurn) && defaultSettings.IsAbout(other.defaultSettings);
}
