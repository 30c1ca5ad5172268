namespace Zelk.Gameplay;

/// <summary>One player's play of one track.</summary>
public sealed partial class PlayState
{
    public TrackTick currentTrackTick;

    /// <summary>In seconds.</summary>
    public float currentTrackTime;

    /// <summary>Whether a note is part of what is played and drawn now.</summary>
    public bool ShouldRenderNote(int noteIndex) => true;
}
