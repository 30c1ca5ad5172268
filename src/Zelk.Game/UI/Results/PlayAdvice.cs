namespace Zelk.UI;

/// <summary>Says in the results of a song what would have brought most, or for a lost one how far it went.</summary>
public sealed class PlayAdvice : Behaviour, ISelectionListItemHandler
{
    /// <summary>Who has so much of the points needs no advice.</summary>
    private const float GoodEnough = 0.95f;

    /// <summary>In seconds. Hands are not so far off for long: what they see or hear comes late.</summary>
    private const float FarOff = 0.05f, Close = 0.015f;

    public SdfText? text;

    public void SetupListItem(ItemWithContext item)
    {
        if (text.IsAlive()) text.Text = GetAdvice((item.item as IPlayStateItem)?.PlayState);
    }

    public static string GetAdvice(PlayState? play)
    {
        if (play is not { Completed: true, IsEndless: false, ScoreState: { noteData: { } notes } score }) return "";
        var off = play.playStateStats.AverageTiming ?? 0f;
        var isLost = play.playStateStatus == PlayStateStatus.Failure;
        var most = notes.maxScoreState.MaxPossibleScore;
        if (!isLost && play.TotalScore >= most * GoodEnough) return "";
        var isFarOff = Math.Abs(off) > FarOff;
        // Nothing else tells those who always lose why they do.
        if (isLost) return isFarOff ? Join(Say("Results_MadeIt", GetWay(play)), SayOff("Results_FarOff", off)) : Say("Results_MadeIt", GetWay(play));
        if (isFarOff) return SayOff("Results_FarOff", off);
        var misses = play.playStateStats.allTimed.GetStat(NoteTimingAccuracy.Failed);
        // With all notes hit and held as these were, no more than that would be missing.
        var (byTime, byLettingGo) = GetBaseLossOfHits(score);
        var halfOfLoss = (most - play.TotalScore) / 2f * notes.maxScoreState.TotalBaseScore / Math.Max(most, 1);
        if (misses > 0 && byTime + byLettingGo < halfOfLoss) return Say("Results_Misses", misses);
        var better = byLettingGo > 0 && byTime < halfOfLoss ? Say("Results_Held") :
            Math.Abs(off) < Close ? Say("Results_Closer") : SayOff("Results_Off", off);
        return misses > 0 ? better : Join(Say("Results_NoMiss"), better);
    }

    /// <summary>In percent of the song.</summary>
    private static int GetWay(PlayState play) =>
        (int)((play.ScoreState?.failedState?.tick ?? play.CurrentTrackTick).ToSeconds() * 100.0 / play.TrackData!.GameplayEndTick.ToSeconds()).Clamp(0.0, 99.0);

    private static (int ByTime, int ByLettingGo) GetBaseLossOfHits(ScoreState score)
    {
        var (byTime, byLettingGo) = (0, 0);
        for (var i = 0; i < score.noteStates.Length; i++)
        {
            if (!score.GetNoteState(i).DidMakeInitialHit) continue;
            var derived = score.noteData!.GetDerivedData(i);
            byTime += derived.MaxHitScore - score.GetBaseScoreResultForNoteHit(i);
            byLettingGo += derived.MaxSustainPoints - score.GetBaseScoreResultForNoteSustain(i, score.currentTick);
        }
        return (byTime, byLettingGo);
    }

    private static string SayOff(string key, float seconds) =>
        Say(key + (seconds > 0f ? "Late" : "Early"), Math.Abs((seconds * 1000f).RoundToInt()));

    private static string Join(string first, string second) => Say("Results_TwoSentences", first, second);

    private static string Say(string key, params ReadOnlySpan<object?> values) => new TranslationReference(key).Formated(values);
}
