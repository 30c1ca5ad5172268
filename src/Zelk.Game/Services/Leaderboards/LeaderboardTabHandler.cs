/*
 * Chooses which of two leaderboards and three buttons are active, from the player's tab and from
 * whether the service reports an error the player must act on. OnEnable and OnUpdate both go
 * through UpdateState, which picks the state; the state setter applies it to the scene. While an
 * error stands, its resolution can also start without a press, held back by the time of opening,
 * the menu's alpha and a static time shared by all handlers.
 */
namespace Zelk.Services;

/// <summary>Switches between the leaderboard of a song and that of its pack, or asks the player to put their account right.</summary>
public sealed class LeaderboardTabHandler : Behaviour
{
    private const float SecondsBeforeAttempt = 0.35f, SecondsBetweenAttempts = 30f, AlmostShown = 0.99f;

    public ZuNavigableButton? trackButton, fullGameButton, accountUnavailableButton;
    public SceneObject? trackLeaderboard, fullGameLeaderboard;

    /// <summary>Tells by its alpha whether the menu has come.</summary>
    public CanvasRenderer? componentAlphaToCheck;

    /// <summary>
    /// Null means that no automatic attempt may start: before the first opening, and after the one
    /// attempt an opening gets.
    /// </summary>
    [NotStored] private double? openedAtTime;
    [NotStored] private State _state;

    static LeaderboardTabHandler() => StaticState.OnReset(static () => LastAutoDisplayedErrorAtTime = null);

    public enum State
    {
        None = 0,
        Track = 1,
        FullGame = 2,
        AccountUnavailable = 3,
    }

    public static double? LastAutoDisplayedErrorAtTime { get; private set; }

    public State state
    {
        get => _state;
        set
        {
            if (_state == value) return;
            // Handlers are added on the way out of None, so a return to None and out again would
            // add them twice.
            if (_state == State.None) SetUpButtons();
            _state = value;
            var isAvailable = value != State.AccountUnavailable;
            trackLeaderboard.SetActiveIfNeeded(value == State.Track);
            fullGameLeaderboard.SetActiveIfNeeded(value == State.FullGame);
            Show(trackButton, isAvailable, value == State.Track);
            Show(fullGameButton, isAvailable, value == State.FullGame);
            Show(accountUnavailableButton, !isAvailable, isOpen: false);
        }
    }

    private static ILeaderboardServiceWithErrorResolution? Service =>
        PlayerServiceManager.Instance?.GetPreferredServiceProvider<ILeaderboardServiceWithErrorResolution>();

    public void OnAccountUnavailableButtonPressed()
    {
        LeaderboardsDisplay.ClearAllFailedLeaderboards();
        Service?.OnUserRequestedErrorResolution();
    }

    /// <summary>
    /// Track or FullGame is left as the player chose it; None and a solved error both lead to
    /// Track. No service counts as no error.
    /// </summary>
    public void UpdateState()
    {
        if (Service is { ErrorOccuredRequiringUserAction: true } service)
        {
            state = State.AccountUnavailable;
            if (service is { AttemptResolutionOnMenuOpen: true, IsResolvingError: false } && IsTimeForAttempt()) Attempt();
        }
        else if (_state is State.None or State.AccountUnavailable) state = State.Track;
    }

    protected override void OnEnable()
    {
        // Cleared first so that UpdateState cannot start an attempt with the old time: opened at
        // 10 and again at 50, it would see 40 seconds and not wait.
        openedAtTime = null;
        UpdateState();
        openedAtTime = Clock.UnscaledNow;
        // A menu opened onto an error may try after the short delay; the 30 seconds matter for
        // errors that come while it is open.
        if (_state == State.AccountUnavailable) LastAutoDisplayedErrorAtTime = null;
    }

    protected override void OnUpdate() => UpdateState();

    private bool IsTimeForAttempt() =>
        openedAtTime is { } opened && Clock.UnscaledNow - opened > SecondsBeforeAttempt &&
        (!componentAlphaToCheck.IsAlive() || componentAlphaToCheck.GetInheritedAlpha() >= AlmostShown) &&
        (LastAutoDisplayedErrorAtTime is not { } last || Clock.UnscaledNow - last > SecondsBetweenAttempts);

    private void Attempt()
    {
        openedAtTime = null;
        LastAutoDisplayedErrorAtTime = Clock.UnscaledNow;
        OnAccountUnavailableButtonPressed();
    }

    private void SetUpButtons()
    {
        trackButton.Alive()?.Clicked.Add(() => state = State.Track);
        fullGameButton.Alive()?.Clicked.Add(() => state = State.FullGame);
        accountUnavailableButton.Alive()?.Clicked.Add(OnAccountUnavailableButtonPressed);
    }

    private static void Show(ZuNavigableButton? button, bool isShown, bool isOpen)
    {
        if (!button.IsAlive()) return;
        button.SceneObject.SetActiveIfNeeded(isShown);
        if (button.SceneObject.Get<ZuNavigable>() is { } navigable) navigable.forceExpanded = isOpen;
    }
}
