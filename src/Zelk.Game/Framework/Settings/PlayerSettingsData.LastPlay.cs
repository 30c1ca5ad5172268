/*
 * Remembers the difficulty and track of the last play. A difficulty chosen in a menu waits in
 * _pendingDifficulty, which SelectedDifficulty prefers, until a loaded track makes StoreDifficulty
 * write it to the stored index.
 */
namespace Zelk.Framework;

public sealed partial class PlayerSettingsData
{
    private TrackData.DifficultyType? _pendingDifficulty;
    /// <summary>
    /// Lives only in memory; after a restart the track has to be found by its stored unique name.
    /// </summary>
    private AssetReferenceKey _lastPlayedTrackKey;

    static PlayerSettingsData() => StaticState.OnReset(static () => OnDifficultyChanged = null);

    public PlayerSettingsData() => Track.OnLoadedIntoTrack += (_, _) => StoreDifficulty();

    public static event Action? OnDifficultyChanged;

    /// <summary>What is chosen in a menu is kept only once it is played.</summary>
    public TrackData.DifficultyType SelectedDifficulty
    {
        // The stored index is brought into 0 to 5 first, so a 9 in the file reads as 5.
        get => _pendingDifficulty ?? TrackData.GetDifficultyTypeForIndex(Difficulty.GetValue().Clamp(0, 5));
        set
        {
            if (SelectedDifficulty == value) return;
            _pendingDifficulty = value;
            TriggerOnDifficultyChanged();
        }
    }

    public MetadataHandle? LastPlayedTrackHandle
    {
        get => Loading?.FindMetadataHandleWithKeyOrUniqueName(_lastPlayedTrackKey, LastPlayedTrack.GetValue());
        set
        {
            // Setting the same track again must not raise the count of changes.
            if (LastPlayedTrackHandle == value) return;
            TrackChangeCount.AddValue(1);
            _lastPlayedTrackKey = value?.assetKey ?? default;
            LastPlayedTrack.SetValue(value?.UniqueName ?? "");
        }
    }

    public bool LastPlayedTrackWasCustom =>
        LastPlayedTrack.GetValue()?.StartsWith(MetadataHandle.UniqueNameCustomPrefix, StringComparison.Ordinal)
            ?? false;

    private static TrackLoadingSystem? Loading => TrackLoadingSystem.Instance;

    public static void TriggerOnDifficultyChanged() => OnDifficultyChanged?.Invoke();

    private void StoreDifficulty()
    {
        if (_pendingDifficulty is not { } chosen) return;
        Difficulty.SetValue(TrackData.GetIndexForDifficultyType(chosen));
        // Cleared before the comparison, so that SelectedDifficulty now reads the stored index.
        // Listeners hear of it only if the choice did not survive the way through the index.
        _pendingDifficulty = null;
        if (SelectedDifficulty != chosen) TriggerOnDifficultyChanged();
    }
}
