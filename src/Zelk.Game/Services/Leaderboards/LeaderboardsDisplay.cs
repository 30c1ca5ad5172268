namespace Zelk.Services;

/// <summary>Shows the best scores of a track.</summary>
public class LeaderboardsDisplay : Behaviour
{
    public void DisplayLeaderboard(PlayableTrackData track)
    {
    }

    public void RefreshIfNeeded(bool force)
    {
    }

    public void HideLeaderboard()
    {
    }
}
