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
        var isFarOff = Math.Abs(off) > FarOff;
        if (play.playStateStatus == PlayStateStatus.Failure)
        {
            var way = Say("Results_MadeIt", GetWay(play));
            return isFarOff ? Join(way, SayOff("Results_FarOff", off)) : way;
        }
        var most = notes.maxScoreState.MaxPossibleScore;
        if (play.TotalScore >= most * GoodEnough) return "";
        if (isFarOff) return SayOff("Results_FarOff", off);
        var misses = play.playStateStats.allTimed.GetStat(NoteTimingAccuracy.Failed);
        // With all notes hit as these were, no more than that would be missing.
        var lostByTime = GetBaseLossOfHits(score) * (float)most / Math.Max(notes.maxScoreState.TotalBaseScore, 1);
        if (misses > 0 && lostByTime < (most - play.TotalScore) / 2f) return Say("Results_Misses", misses);
        var closer = Math.Abs(off) < Close ? Say("Results_Closer") : SayOff("Results_Off", off);
        return misses > 0 ? closer : Join(Say("Results_NoMiss"), closer);
    }

    /// <summary>In percent of the song.</summary>
    private static int GetWay(PlayState play) =>
        (int)((play.ScoreState?.failedState?.tick ?? play.CurrentTrackTick).ToSeconds() * 100.0 / play.TrackData!.GameplayEndTick.ToSeconds()).Clamp(0.0, 99.0);

    private static int GetBaseLossOfHits(ScoreState score)
    {
        var loss = 0;
        for (var i = 0; i < score.noteStates.Length; i++)
            if (score.GetNoteState(i).DidMakeInitialHit)
                loss += score.noteData!.GetDerivedData(i).TotalBaseScore - score.GetBaseScoreResultForNote(i, score.currentTick);
        return loss;
    }

    private static string SayOff(string key, float seconds) =>
        Say(key + (seconds > 0f ? "Late" : "Early"), Math.Abs((seconds * 1000f).RoundToInt()));

    private static string Join(string first, string second) => Say("Results_TwoSentences", first, second);

    private static string Say(string key, params ReadOnlySpan<object?> values) => new TranslationReference(key).Formated(values);
}
