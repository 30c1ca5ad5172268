namespace Zelk.Gameplay;

/// <summary>The summary of one play, as it is stored with its song.</summary>
public partial struct PlayStateStats
{
    public int finalScore;
    public int maxCombo;

    public PlayStateStats(PlayState playState)
    {
        finalScore = playState.TotalScore;
        maxCombo = playState.MaxCombo;
    }
}
