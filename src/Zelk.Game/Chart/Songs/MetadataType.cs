namespace Zelk.Chart;

/// <summary>Which parts of a song's metadata are loaded.</summary>
[Flags]
public enum MetadataType
{
    None = 0,
    TrackInfo = 1,
    TrackData = 2,
}
