namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    /// <summary>What was found for a setup so far.</summary>
    public sealed class LoadedData
    {
        public SplineTrackData? spline;
        public Segment[] segments = [];
        public DataForDifficultyOverride[] dataOverridesForDifficulties = [];

        /// <summary>The names under which a song may swap objects of its background; only for the editor.</summary>
        public List<string>? replaceableKeys;

        public struct Segment
        {
            public Background? background;
            public TrackInfo? trackInfo;
            public TrackData? trackData;
            public ISplinePathData? splinePath;
            public FacetedGroundSettings? defaultColourSettings;
            public FacetedGroundSettings? alternateLightGroundSettings;
            public FacetedGroundSettings? alternateDarkGroundSettings;
            public FacetedGroundSettingsCollection? groundSettingsToUse;
            public FacetedGroundSettingsOverTime? groundSettingsOverTime;
        }
    }

    /// <summary>The track as the players on another difficulty play it.</summary>
    public struct DataForDifficultyOverride
    {
        public TrackData.DifficultyType difficulty;
        public TrackData? trackData;
        public PlayableTrackData? playableData;
    }
}
