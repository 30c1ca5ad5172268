/*
 * Lets the player submit the sum of a pack and shows that pack's leaderboard. A change of track or
 * difficulty picks the list, and ShowTable asks for its key, again in each update until there is
 * one. HandleSubmit makes a wrapper, which OnUpdate drives until it fails or its submission is
 * accepted. ShowButton then draws the progress or the waiting time from that state.
 */
using RequestState = Zelk.Services.LeaderboardResult.RequestState;

namespace ZuMenuPlay.TrackMenus;

/// <summary>Shows the table of a whole pack, and lets the player hand in their sum.</summary>
public sealed class FullGameLeaderboardHandler : ZuSelectionListItemHandler_TrackDifficultyBase
{
    private const double MinReattemptTime = 5.0;

    /// <summary>
    /// Static, so the wait holds across all handlers. Null means that nothing has been accepted
    /// since the last reset.
    /// </summary>
    private static double? _lastSubmittedAtTime;

    public LeaderboardsDisplay? leaderboardDisplay;
    public ZuNavigableButton? leaderboardSubmitButton;
    public CanvasGroup? submissionButtonAlpha;

    /// <summary>Empties until the next sum may be handed in.</summary>
    public SlantedRectangle? timerVisual;
    public TranslatedText? progressText;

    /// <summary>Gives way to the progress.</summary>
    public SceneObject? submitButtonIcon;

    [NotStored] private (TrackData.DifficultyType Difficulty, TrackList? List) currentDifficultyAndList;
    [NotStored] private TrackListLeaderboardSubmissionWrapper? _submissionWrapper;
    /// <summary>
    /// While this is false, OnUpdate calls ShowTable every frame, and the same list and difficulty
    /// are not skipped as unchanged.
    /// </summary>
    [NotStored] private bool _hasKey;

    static FullGameLeaderboardHandler() => StaticState.OnReset(static () => _lastSubmittedAtTime = null);

    /// <summary>
    /// Negative while the player must wait: accepted at 100, at 102 it gives 102 - 100 - 5 = -3.
    /// With no earlier submission the -100 makes it positive from the start.
    /// </summary>
    private static double SecondsSinceReady => Clock.UnscaledNow - (_lastSubmittedAtTime ?? -100.0) - MinReattemptTime;

    public void HandleSubmit()
    {
        // States below Success mean that a submission is still running; a second press must not
        // replace it.
        if (_submissionWrapper is { State: < RequestState.Success } || SecondsSinceReady < 0.0) return;
        _submissionWrapper = new TrackListLeaderboardSubmissionWrapper(currentDifficultyAndList.List, currentDifficultyAndList.Difficulty);
        ShowButton();
    }

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        // A track whose parent list has no table falls back to the primary track list.
        var list = TrackListLeaderboardSubmissionWrapper.HasTable(track?.parentList) ? track!.parentList : TrackListSystem.PrimaryTrackList;
        if (_hasKey && currentDifficultyAndList == (difficultyType, list)) return;
        currentDifficultyAndList = (difficultyType, list);
        ShowTable();
    }

    protected override void OnStart() => leaderboardSubmitButton.Alive()?.Clicked.Add(HandleSubmit);

    protected override void OnUpdate()
    {
        if (!_hasKey) ShowTable();
        _submissionWrapper?.Update();
        // A failure drops the wrapper without starting the wait, so the player can try again at
        // once.
        if (_submissionWrapper is { State: RequestState.Failed }) _submissionWrapper = null;
        else if (_submissionWrapper?.Submission is { Submitted: true })
        {
            // The wait begins when the score is accepted, not when the button is pressed.
            _lastSubmittedAtTime = Clock.UnscaledNow;
            leaderboardDisplay.Alive()?.RefreshIfNeeded(force: false);
            _submissionWrapper = null;
        }
        ShowButton();
    }

    /// <summary>Its name is known when all songs of the pack are.</summary>
    private void ShowTable()
    {
        var key = TrackListLeaderboardSubmissionWrapper.GetLeaderboardKey(currentDifficultyAndList.List, currentDifficultyAndList.Difficulty);
        _hasKey = key != null;
        leaderboardDisplay.Alive()?.DisplayLeaderboard(LeaderboardGameType.GlobalTrackList, key ?? "", "");
    }

    private void ShowButton()
    {
        // -1 stands for no running submission, so that 0 percent still shows as progress.
        var progress = _submissionWrapper == null ? -1 : (_submissionWrapper.Progress * 100f).RoundToInt();
        progressText.Alive()?.SceneObject.SetActiveIfNeeded(progress >= 0);
        if (progress >= 0) progressText.SetIntParam(progress);
        submitButtonIcon.SetActiveIfNeeded(progress < 0);
        var ready = (float)SecondsSinceReady;
        // Half visible while submitting or waiting, then up to full within half a second: 0.25
        // seconds after ready gives 0.75.
        if (submissionButtonAlpha.IsAlive()) submissionButtonAlpha.Alpha = 0.5f + 0.5f * (progress < 0 ? (2f * ready).Clamp01() : 0f);
        // The part of the wait that is left: ready at -3 fills 3 / 5 = 0.6 of the ring, and from 0
        // on it is empty.
        if (timerVisual.IsAlive()) timerVisual.RadialFillAmount = (-ready / (float)MinReattemptTime).Clamp01();
    }
}
