namespace Zelk.Chart;

/// <summary>
/// A score and its tie-breaker in one number, the form in which best scores are kept and compared. Only scores near the
/// top carry a tie-breaker; below them the number is the score itself.
/// </summary>
public sealed partial class TrackDataMetadata
{
    public const int StartStoringBreakerBeforeMaxScore = 4096;

    public int GetSaveInt(int score, int tiebreaker) => GetSaveIntForScore(score, tiebreaker, MaxScore, MaxTieBreaker);

    public int GetScoreForSaveInt(int saveInt) => GetScoreForSaveInt(saveInt, MaxScore, MaxTieBreaker);

    public int GetTieBreakerForSaveInt(int saveInt) => GetTieBreakerForSaveInt(saveInt, MaxScore, MaxTieBreaker);

    public static int GetSaveIntForScore(int score, int tiebreaker, int maxScore, int maxTieBreak)
    {
        var start = GetTieBreakerStart(maxScore);
        score = score.Clamp(0, maxScore);
        if (score < start) return score;
        return start + tiebreaker.Clamp(0, maxTieBreak) + (score - start) * (maxTieBreak + 1);
    }

    public static int GetScoreForSaveInt(int saveInt, int maxScore, int maxTieBreak)
    {
        var start = GetTieBreakerStart(maxScore);
        var score = saveInt < start ? saveInt : start + MathUtils.DivideOrZero(saveInt - start, maxTieBreak + 1);
        return score.Clamp(0, maxScore);
    }

    public static int GetTieBreakerForSaveInt(int saveInt, int maxScore, int maxTieBreak)
    {
        var start = GetTieBreakerStart(maxScore);
        return saveInt < start ? 0 : (saveInt - start).Repeat(maxTieBreak + 1);
    }

    private static int GetTieBreakerStart(int maxScore) => Math.Max(0, maxScore - StartStoringBreakerBeforeMaxScore);
}
