/*
 * Answers questions about a list entry by testing what kind of entry it is. GetTrackDifficulty
 * settles on a difficulty, asking OptionalyGetClosest where the song may lack the wanted one, and
 * GetTrackDataMetadata uses the result to pick the chart of an entry that was not played. The
 * questions about locks and rewards start from GetUnlockable.
 */
namespace Zelk.UI;

/// <summary>Which song, difficulty and unlockable an entry stands for.</summary>
public static class ITrackItemExtensions
{
    public static MetadataHandle? GetMetadata(this ItemWithContext item) => (item.item as ITrackItem)?.Metadata;

    public static TrackData.DifficultyType GetTrackDifficulty(this ItemWithContext item, bool returnClosest)
    {
        if (item.item is IPlayStateItem { PlayState: { } playState }) return playState.CurrentDifficulty;
        // Must come before the ITrackItem test, which this entry would pass too. Its own
        // difficulty counts here, not the player's; without a handle it falls through to the tests
        // below.
        if (item.item is SelectionTrackWithDiffituly { Handle: { } handle } single)
            return OptionalyGetClosest(handle, single.Difficulty, returnClosest, useFilter: false);
        if (item.item is not ITrackItem track) return TrackData.DifficultyType.Unknown;
        // The context value is taken as a difficulty index as it stands, without regard to
        // returnClosest or the player's filter.
        if (item.contextValue is { } index) return TrackData.GetDifficultyTypeForIndex(index);
        if (PlayerSettingsData.Instance is not { SelectedDifficulty: var selected }) return TrackData.DifficultyType.Unknown;
        if (track.Metadata != null) return OptionalyGetClosest(track.Metadata, selected, returnClosest, useFilter: true);
        return track is EndlessModeSelectionItem ? selected : TrackData.DifficultyType.Unknown;
    }

    /// <param name="useFilter">Only those that the player wants to see.</param>
    public static TrackData.DifficultyType OptionalyGetClosest(
        MetadataHandle? handle, TrackData.DifficultyType difficulty, bool returnClosest, bool useFilter)
    {
        if (!returnClosest) return difficulty;
        var settings = useFilter ? PlayerSettingsData.Instance : null;
        // Filter values 2 and 4 give IntRange(2, 5); without a filter or settings the range runs
        // from 0 to int.MaxValue.
        var range = settings == null
            ? new IntRange(0, int.MaxValue)
            : new IntRange(settings.FilterMinimumDifficulty.GetValue(), settings.FilterMaximumDifficulty.GetValue() + 1);
        return handle.GetClosestDifficulty(difficulty, range);
    }

    /// <summary>The chart that is shown, or that was played.</summary>
    public static TrackDataMetadata? GetTrackDataMetadata(this ItemWithContext item) =>
        item.item is IPlayStateItem { PlayState: { } playState }
            ? playState.TrackData?.Setup?.TrackDataSegments.GetFirstElementOrDefault().GetTrackDataMetadata()
            : item.GetMetadata()?.TrackDataMetadata?.GetMetadataForDifficulty(item.GetTrackDifficulty(returnClosest: true));

    /// <summary>
    /// For a song only its metadata counts: if that is null, so is the result, and the entry itself
    /// is not tried.
    /// </summary>
    public static IUnlockable? GetUnlockable(this ISelectionListItem? item) => item is ITrackItem track ? track.Metadata : item as IUnlockable;

    public static bool IsItemLocked(this ISelectionListItem? item) => item.GetUnlockable().ShouldDisplayAsLocked();

    /// <summary>The player has earned it, and was not told yet.</summary>
    public static bool ShouldShowUnlockSequence(this ISelectionListItem? item) =>
        item.GetUnlockable() is { } reward && PlayerSettingsData.Instance?.DisplayLevel.GetValue() >= reward.RequiredLevel && reward.IsUnseenUnlock();
}
