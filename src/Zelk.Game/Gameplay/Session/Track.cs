namespace Zelk.Gameplay;

/// <summary>
/// Runs a play: makes a <see cref="PlayState"/> for each player, moves them all with the song clock every frame, and
/// starts, pauses, restarts and ends the play when the game's states ask for it.
/// </summary>
public sealed partial class Track : Component
{
    private static DebugState _debugState;

    static Track() => StaticState.OnReset(static () =>
    {
        PlayStates = [];
        _debugState = default;
    });

    /// <summary>By player; empty between plays.</summary>
    public static PlayState[] PlayStates { get; private set; } = [];

    public static ref DebugState debugState => ref _debugState;

    public static bool IsPaused => false;
}
