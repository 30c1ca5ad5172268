/*
 * Makes the timelines that lead through the results and hands them to the animator of the
 * sequence. Curves write into its animatedValues which step is shown, how the medal stands,
 * whether music may play and how far the score has counted. A success goes through title, count
 * and report, a failure straight from title to report. A second track moves the view of the count,
 * found by ResultSteps.CountName.
 */
namespace Zelk.Scenes;

/// <summary>When which part of the results is told.</summary>
internal static class ResultTimelines
{
    /// <summary>
    /// Seconds, which must keep rising: the count runs inside its step, which lasts from 1 s to
    /// Report, and the medal is won 0.1 s after CountEnds, before the pause at Award.
    /// </summary>
    private const float CountStarts = 1.4f, CountEnds = 3f, Award = 3.6f, Report = 4.4f, End = 5f;

    public static void SetUp(ZuCompleteSequenceAnimator animator)
    {
        animator.successTimeline = new() { timeline = MakeSuccess("Success"), pauseForLevelUpAtTime = Award };
        animator.multiplayerTimeline = new() { timeline = MakeSuccess("Shared"), pauseForLevelUpAtTime = Award };
        animator.failureTimeline = new() { timeline = MakeFailure(), pauseForLevelUpAtTime = 2f };
    }

    private static Timeline MakeSuccess(string name)
    {
        const float notYet = (float)MedalDisplay.MedalDisplayState.NotAwarded, won = (float)MedalDisplay.MedalDisplayState.Achieved;
        // One curve for the score, the bar and the numbers, so they run together: 0 until 1.4 s,
        // half at 2.2 s, full from 3 s on.
        var count = Curve.EaseInOut(CountStarts, 0f, CountEnds, 1f);
        var timeline = new Timeline(name) { Duration = End };
        timeline.Clips().Add(new Clip("Steps")
            .Curve<ZuCompleteSequenceAnimator>(SetStep, Curve.Steps(
                (0f, (float)LevelCompleteStateType.Intro), (1f, (float)LevelCompleteStateType.CountUpScore), (Report, (float)LevelCompleteStateType.Menu)))
            .Curve<ZuCompleteSequenceAnimator>(SetMedal, Curve.Steps((0f, notYet), (CountEnds + 0.1f, won), (Report, 0f)))
            .Curve<ZuCompleteSequenceAnimator>(SetMusic, Curve.Steps((0f, 0f), (1f, 1f)))
            .Curve<ZuCompleteSequenceAnimator>(static (a, x) => a.animatedValues.scoreCountUpAmount = x, count));
        // Of the view that counts, as soon as there is one.
        timeline.Clips(null, ResultSteps.CountName).Add(new Clip("Count")
            .Curve<ZuSelectionListItemDisplay_CompleteSequence_ScoreCountup>(static (view, x) => view.fillAmount = x, count)
            .Curve<TrackResultNumbers>(static (numbers, x) => numbers.numberScale = x, count));
        return timeline;
    }

    private static Timeline MakeFailure()
    {
        // There is no count here, so the score amount is 1 from the start, and the report comes at
        // 2 s, the same moment as the pause for a level-up.
        var timeline = new Timeline("Failure") { Duration = 2.6 };
        timeline.Clips().Add(new Clip("Steps")
            .Curve<ZuCompleteSequenceAnimator>(SetStep, Curve.Steps((0f, (float)LevelCompleteStateType.Intro), (2f, (float)LevelCompleteStateType.Menu)))
            // Whoever failed has neither a medal nor a best.
            .Curve<ZuCompleteSequenceAnimator>(SetMedal, Curve.Constant((float)MedalDisplay.MedalDisplayState.NotAwarded))
            .Curve<ZuCompleteSequenceAnimator>(SetMusic, Curve.Steps((0f, 0f), (1f, 1f)))
            .Curve<ZuCompleteSequenceAnimator>(static (a, x) => a.animatedValues.scoreCountUpAmount = x, Curve.Constant(1f)));
        return timeline;
    }

    /// <summary>
    /// Curves carry floats, so steps travel as numbers and are cut back to whole ones here. They
    /// need Curve.Steps: a sloping curve would pass through the values in between.
    /// </summary>
    private static void SetStep(ZuCompleteSequenceAnimator animator, float step) => animator.animatedValues._completeState = (int)step;

    private static void SetMedal(ZuCompleteSequenceAnimator animator, float state) =>
        animator.animatedValues.MedalDisplayState = (MedalDisplay.MedalDisplayState)(int)state;

    /// <summary>
    /// A switch made of a number: 0 is off, anything above it on.
    /// </summary>
    private static void SetMusic(ZuCompleteSequenceAnimator animator, float allowed) => animator.animatedValues.allowResultsMusic = allowed > 0f;
}
