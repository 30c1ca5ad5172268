namespace Zelk.UI;

/// <summary>An entry that stands for a song.</summary>
public interface ITrackItem
{
    MetadataHandle? Metadata { get; }

    PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty);
}
