namespace Zelk.Gameplay;

/// <summary>
/// Runs a play: makes a <see cref="PlayState"/> for each player, moves them all with the song clock every frame, and
/// starts, pauses, restarts and ends the play when the game's states ask for it.
/// </summary>
public sealed partial class Track : Behaviour
{
    private static DebugState _debugState;
    private static PlayableTrackDataHandle? _playHandle;
    private static int _madePlayOnFrame;

    /// <summary>Holds the chart editor and what is to be seen of it while the chart is tried.</summary>
    [NotStored] private SceneObject? trackEditorContainer;

    static Track() => StaticState.OnReset(static () =>
    {
        PlayStates = [];
        Instance = null;
        _debugState = default;
        _playHandle = null;
        _madePlayOnFrame = 0;
        _isCheering = false;
        unpauseAtTime = NotUnpausing;
        OnLoadedIntoTrack = OnStartedPlayingTrack = null;
    });

    public delegate void PlayEvent(PlayableTrackDataHandle? handle, PlayState[] playStates);

    public static event PlayEvent? OnLoadedIntoTrack;

    public static event PlayEvent? OnStartedPlayingTrack;

    public static Track? Instance { get; private set; }

    /// <summary>By player; empty between plays.</summary>
    public static PlayState[] PlayStates { get; private set; } = [];

    /// <summary>What is played.</summary>
    public static PlayableTrackDataHandle? PlayHandle
    {
        get => _playHandle;
        set => TrackLoadingSystem.Instance?.ChangeHandle(ref _playHandle, value);
    }

    public static ref DebugState debugState => ref _debugState;

    public static bool IsPlaying => GameStates.PlayingTrack.IsActive();

    public static bool IsPaused => GameStates.PausedTrack.IsActive();

    public static bool IsEditing => GameStates.EditingTrack.IsActive();

    public static bool IsInWorldMenu => GameStates.WorldMenu.IsActive();

    /// <summary>Of equal ones the first.</summary>
    public static PlayState? HighestScoringPlayState
    {
        get
        {
            PlayState? best = null;
            foreach (var playState in PlayStates)
                if (best == null || playState.TotalScore > best.TotalScore) best = playState;
            return best;
        }
    }
}
