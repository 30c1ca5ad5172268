namespace Zelk.Chart;

/// <summary>The highest score that a chart had in each build.</summary>
[StoredType("TrackDataVersionHistory")]
public sealed class TrackDataVersionHistory : DataAsset
{
    public List<TrackDataVersion> steamVersions = [];

    public struct TrackDataVersion
    {
        public BuildVersionInfo buildVersionInfo;
        public int compatibilityVersion;
        public int maxScore;
    }
}
