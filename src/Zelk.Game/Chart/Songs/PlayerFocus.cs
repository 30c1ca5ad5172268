namespace Zelk.Chart;

/// <summary>
/// Songs are read when they disturb nobody, and for that they have to know where the player is. The screens answer; while there are
/// none, the player is nowhere.
/// </summary>
public static class PlayerFocus
{
    private static Func<bool>? _isOnSongs, _isOnPlay;
    private static Func<TrackData?>? _findEditedChart;

    static PlayerFocus() => StaticState.OnReset(static () => (_isOnSongs, _isOnPlay, _findEditedChart) = (null, null, null));

    /// <summary>The list of songs is seen.</summary>
    public static bool IsOnSongs => _isOnSongs?.Invoke() == true;

    public static bool IsOnPlay => _isOnPlay?.Invoke() == true;

    /// <summary>The chart under the editor's cursor. Its changes are no news to the one who makes them.</summary>
    public static TrackData? EditedChart => _findEditedChart?.Invoke();

    /// <summary>Whom to ask from now on.</summary>
    public static void Ask(Func<bool> isOnSongs, Func<bool> isOnPlay, Func<TrackData?> findEditedChart) =>
        (_isOnSongs, _isOnPlay, _findEditedChart) = (isOnSongs, isOnPlay, findEditedChart);
}
