namespace Zelk.Chart;

public partial class TrackInfo
{
    /// <summary>Bars that endless play may take, on some difficulties or on all.</summary>
    public struct EndlessClipBarRange
    {
        public TrackData.DifficultyTypeMask allowedOnDifficultyTypes;
        public IntRange clipBarRange;

        public readonly bool AlllowDiff(TrackData.DifficultyType difficulty) =>
            allowedOnDifficultyTypes == TrackData.DifficultyTypeMask.Default ||
            ((int)allowedOnDifficultyTypes & 1 << (int)difficulty) != 0;
    }
}
