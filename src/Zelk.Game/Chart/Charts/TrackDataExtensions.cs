namespace Zelk.Chart;

public static class TrackDataExtensions
{
    /// <summary>Under which index the difficulty's results are kept; -1 for one that keeps none.</summary>
    public static int GetSaveIndex(this TrackData.DifficultyType type)
    {
        var index = TrackData.GetIndexForDifficultyType(type);
        return index is >= 0 and < TrackData.DifficultyCount ? index : -1;
    }
}
