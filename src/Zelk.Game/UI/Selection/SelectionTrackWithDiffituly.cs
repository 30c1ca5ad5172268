/*
 * Ties a song to a difficulty of its own, which ITrackItemExtensions reads ahead of the player's
 * choice; without a handle, the title, texture and setup are null.
 */
namespace Zelk.UI;

/// <summary>A song at one difficulty.</summary>
public sealed class SelectionTrackWithDiffituly : ISelectionListItem, ISelectionTrackItem
{
    /// <summary>
    /// PlayerSettingsData.Instance must exist by now, or this throws.
    /// </summary>
    public SelectionTrackWithDiffituly(MetadataHandle? handle)
        : this(handle, PlayerSettingsData.Instance!.SelectedDifficulty)
    {
    }

    /// <param name="difficulty">The closest one that the song has is taken.</param>
    public SelectionTrackWithDiffituly(MetadataHandle? handle, TrackData.DifficultyType difficulty) =>
        (Handle, Difficulty) = (handle, ITrackItemExtensions.OptionalyGetClosest(handle, difficulty, returnClosest: true, useFilter: false));

    public MetadataHandle? Handle { get; }

    /// <summary>
    /// A value set later is stored as given, with no search for the closest.
    /// </summary>
    public TrackData.DifficultyType Difficulty { get; set; }

    /// <summary>Proposed as the next song.</summary>
    public bool isUpNextSuggestion;

    public string? Title => Handle?.Title;

    public Texture2DAssetReference? DisplayTexture => Handle?.DisplayTexture;

    public MetadataHandle? Metadata => Handle;

    /// <summary>
    /// Goes by the difficulty asked for, not by Difficulty.
    /// </summary>
    public PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty) =>
        Handle?.GetSetupForDifficulty(difficulty);
}
