/*
 * Provides the one shared entry, which the private constructor keeps from being made elsewhere,
 * and whose setup comes from the primary track list instead of a song.
 */
namespace Zelk.UI;

/// <summary>Stands among the songs for a play that never ends.</summary>
public sealed class EndlessModeSelectionItem : ISelectionListItem, ITrackItem
{
    public static readonly EndlessModeSelectionItem Instance = new();

    private EndlessModeSelectionItem()
    {
    }

    public string Title => new TranslationReference("Practice_Endless").TranslationOrKey;

    public Texture2DAssetReference? DisplayTexture => TrackListSystem.Settings?.fallbackAlbumArtAssetReference;

    /// <summary>
    /// With no song to ask, code that needs difficulties has to recognise this item by its type, as
    /// CollectOffered does.
    /// </summary>
    public MetadataHandle? Metadata => null;

    public PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty) =>
        EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, difficulty);
}
