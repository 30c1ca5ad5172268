namespace Zelk.Services;

/// <summary>One score on its way to a leaderboard.</summary>
public class LeaderboardSubmission
{
    public string key = "";
    public int score;
    public int[]? metaData;

    /// <summary>In seconds since the beginning of 1970.</summary>
    public uint submittedAtTime;

    /// <summary>A leaderboard that does not exist yet may be made for it.</summary>
    public bool allowLeaderboardCreation = true;

    private bool _submitted;

    /// <summary>A service has accepted the score. It never goes back.</summary>
    public bool Submitted
    {
        get => _submitted;
        set
        {
            if (!value || _submitted) return;
            _submitted = true;
            OnLeaderboardSubmitted();
        }
    }

    protected virtual void OnLeaderboardSubmitted()
    {
    }
}
