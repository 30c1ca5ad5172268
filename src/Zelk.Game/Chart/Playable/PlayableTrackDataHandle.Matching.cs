namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    /// <summary>Whether a handle still plays the song and the difficulty that come closest to what is wanted now.</summary>
    public static HandleChange CheckForRequiredChange(
        MetadataHandle? metadataHandle,
        TrackData.DifficultyType difficultyType,
        SetupParameters setupParameters,
        PlayableTrackDataHandle? existingHandle,
        BackgroundAssetReference? backgroundOverride)
    {
        if (metadataHandle.GetClosestTrackData(difficultyType, default) is not { } closest) return HandleChange.NoHandle;
        return existingHandle?.Setup.MatchesSingleTrackDataSetup(
            metadataHandle, closest.DifficultyType, setupParameters, backgroundOverride) == true
            ? HandleChange.Keep
            : HandleChange.Replace;
    }
}
