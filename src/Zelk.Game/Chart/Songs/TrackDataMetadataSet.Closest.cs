namespace Zelk.Chart;

public sealed partial class TrackDataMetadataSet
{
    /// <summary>
    /// The difficulty nearest to the one wanted among those whose rating lies in the range, as an active index; -1 for
    /// none. Of two that are equally near the earlier one wins. The seventh difficulty has to be opened first.
    /// </summary>
    public int GetClosestActiveIndexForDifficulty(
        TrackData.DifficultyType difficultyType, IntRange difficultyRatingRange, MetadataHandle? handleToCheckStatsOn)
    {
        var closest = -1;
        var closestDistance = int.MaxValue;
        var activeIndex = -1;
        foreach (var metadata in trackDataMetadata)
        {
            if (metadata is not { IsActive: true }) continue;
            activeIndex++;
            if (!metadata.IsValidForDifficultyRange(difficultyRatingRange) || !IsOpen(metadata, handleToCheckStatsOn)) continue;
            var distance = Math.Abs(metadata.DifficultyType - difficultyType);
            if (distance >= closestDistance) continue;
            closest = activeIndex;
            closestDistance = distance;
        }
        return closest;
    }

    private bool IsOpen(TrackDataMetadata metadata, MetadataHandle? song) =>
        metadata.DifficultyType != TrackData.DifficultyType.ZiriZu || song.IsCustom() ||
        song.GetTrackStats()?.HasUnlockedZiriZu(this) == true;
}
