namespace Zelk.UI;

/// <summary>A track is being loaded to be played.</summary>
public partial class LoadIntoPlayingGameState : GameState
{
    /// <summary>Begins to load a play. None when it cannot be played.</summary>
    public static PlayableTrackDataHandle? LoadTrack(PlayableTrackDataSetup? setupToLoad, bool fromUserRequest) => null;
}
