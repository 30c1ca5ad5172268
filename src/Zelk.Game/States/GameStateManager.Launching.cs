namespace Zelk.States;

/// <summary>What the program was asked for when it was started: a song to show.</summary>
public sealed partial class GameStateManager
{
    // In seconds.
    private const double ShowAfter = 0.5, GiveUpAfter = 10.0;
    private const int HighestDifficultyIndex = 5, DifficultyIndexOfZu = 4;

    private string _requestedTrackId = "";
    private double _trackRequestedAt;

    /// <summary>Shows a song in the list. False when there is none with this number.</summary>
    public static Func<int, bool>? ShowTrack { get; set; }

    /// <summary>Kept for who wants to go on to play.</summary>
    public TrackData.DifficultyType RequestedDifficulty { get; private set; }

    public void HandleLaunchArguments(IReadOnlyList<string> tokens)
    {
        for (var i = 0; i < tokens.Count; i++)
            if (i + 1 < tokens.Count && Takes(tokens[i].ToLowerInvariant(), tokens[i + 1])) i++;
    }

    private bool Takes(string name, string value)
    {
        switch (name)
        {
            case "showid" when value != "":
                (_requestedTrackId, _trackRequestedAt) = (value, Clock.UnscaledNow);
                return true;
            case "difficulty":
                var index = int.TryParse(value, out var number) ? number.Clamp(0, HighestDifficultyIndex) : DifficultyIndexOfZu;
                RequestedDifficulty = TrackData.DifficultyType.Easy + index;
                return true;
            default: return false;
        }
    }

    private void UpdateRequestedTrack()
    {
        if (_requestedTrackId == "" || FramesSinceActivated <= 2) return;
        var waited = Clock.UnscaledNow - _trackRequestedAt;
        // A second start may ask for it in the middle of a play.
        var canShow = waited > ShowAfter && !GameStates.PlayingGameRoot.IsActive();
        if (waited > GiveUpAfter || (canShow && int.TryParse(_requestedTrackId, out var id) && ShowTrack?.Invoke(id) == true))
            _requestedTrackId = "";
    }
}
