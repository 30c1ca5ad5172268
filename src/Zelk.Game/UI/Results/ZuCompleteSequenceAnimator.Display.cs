/*
 * Carries the animated values over to the results list and the menu. OnAnimated compares them with
 * the copy kept in _state.displayedValues, refreshes the track data when count or medal differ,
 * and calls UpdateCompleteState when the step differs. DoSequence clears that copy, so the first
 * call after it counts as a change throughout.
 */
namespace ZuMenuPlay.LevelComplete;

/// <summary>Takes what the timeline has written to the list of results.</summary>
public sealed partial class ZuCompleteSequenceAnimator
{
    private const float SmallestCount = 0.001f;

    /// <summary>Brings the list to the present step.</summary>
    public void UpdateCompleteState()
    {
        if (ZuSelectionListMenu.Instance?.ResultsList is not { } list) return;
        switch (animatedValues.CompleteState)
        {
            case LevelCompleteStateType.CountUpScore:
                // Max finds the item whichever of the two types the list holds: -1 and 2 give 2.
                var count = Math.Max(
                    list.GetIndexOfType(typeof(SelectionListItem_CompleteSequence_CountUpScore)),
                    list.GetIndexOfType(typeof(SelectionListItem_CompleteSequence_MultiplayerReport)));
                if (count >= 0) list.targetPosition = count;
                break;
            case LevelCompleteStateType.Intro:
                var intro = list.GetIndexOfType(typeof(SelectionListItem_CompleteSequence_Intro));
                // Setting both positions puts the list at the intro at once; the other steps set
                // the target alone.
                if (intro >= 0) list.currentPosition = list.targetPosition = intro;
                break;
            default:
                if (list.items.Count > 0) list.targetPosition = list.items.Count - 1;
                break;
        }
        if (list.GetItemOfType<SelectionListItem_LevelComplete>() is { } result) result.ResultState = animatedValues.CompleteState;
    }

    protected override void OnAnimated()
    {
        var old = _state.displayedValues;
        var now = animatedValues;
        _state.displayedValues = now;
        var menu = ZuSelectionListMenu.Instance;
        if (now.MedalDisplayState != MedalDisplay.MedalDisplayState.NotAwarded && now.CompleteState >= LevelCompleteStateType.CountUpScore &&
            PlayState.Active is { IsLocalMultiplayer: false, IsNewBest: true } play &&
            !ZuSelectionListItemDisplay_LessonDone.IsLesson(play))
            (menu?.newBestContainer).Alive()?.SetActiveIfNeeded(true);
        if (old is not { } shown || MathF.Abs(shown.scoreCountUpAmount - now.scoreCountUpAmount) > SmallestCount ||
            shown.MedalDisplayState != now.MedalDisplayState) menu?.FireRapidTrackDataChange();
        // Without an earlier copy the left side is null, which differs from any number, so step 0
        // is applied too.
        if (old?._completeState != now._completeState) UpdateCompleteState();
    }
}
