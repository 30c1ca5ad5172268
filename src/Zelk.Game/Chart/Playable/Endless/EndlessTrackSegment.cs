namespace Zelk.Chart;

/// <summary>A piece of a song that endless play may draw.</summary>
public struct EndlessTrackSegment
{
    public int trackId;
    public TrackData.DifficultyType difficulty;
    public IntRange bars;
}
