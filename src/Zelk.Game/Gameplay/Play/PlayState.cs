namespace Zelk.Gameplay;

/// <summary>One player's play of one track.</summary>
public sealed partial class PlayState
{
    public TrackTick currentTrackTick;

    /// <summary>In seconds.</summary>
    public float currentTrackTime;
}
