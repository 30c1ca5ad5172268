namespace Zelk.Gameplay;

/// <summary>The states of the game that a play depends on, under the names they have in its tree.</summary>
public enum PlayScreen
{
    PlayingGameRoot,
    PlayingTrackContainer,
    PlayingTrack,
    PausedTrack,
    PausedActually,
    PracticeModePaused,
    CompleteSequence,
    LevelComplete,
    WorldMenu,
    EditingTrack,
}
