/*
 * Keeps the practice panel in step with the state of the game and offers the choice of speed. On
 * startup it subscribes to two events: each change of state opens or closes the panel, and each
 * start of a practice fills the speed control anew. The control works with indices into
 * PracticeSpeeds, which are turned into a pitch when the player changes them. UpdateAnimateInOut
 * fades the options in for the pause and out again when it ends.
 */
namespace Zelk.UI;

/// <summary>Accompanies a practice. It shows the parts of the song, and in the pause how fast the song is played.</summary>
public sealed class ZuPracticeModeMenu : ZelkMenuOpenable, IStartupInitialiseHandler
{
    /// <summary>In percent.</summary>
    public static readonly int[] PracticeSpeeds = [50, 55, 60, 65, 70, 75, 80, 85, 90, 95, 100, 105, 110, 115, 120, 125];

    private const float OptionsFadeSpeed = 6.666f;

    public ZuNavigableOptionMultiChoice? currentSpeedMultichoice;
    public RectTransform? scoringSectionsContainer;

    /// <summary>Only seen in the pause.</summary>
    public CanvasGroup? practiceOptionsCanvasGroup;

    /// <summary>Words about the parts: what a key does with them differs.</summary>
    public SceneObject? whilePlaying, whilePaused;

    static ZuPracticeModeMenu() => StaticState.OnReset(static () => Instance = null);

    public static ZuPracticeModeMenu? Instance { get => field.Alive(); private set; }

    public static bool ShouldPracticeBeActive =>
        Track.PlayHandle.IsPractice() && (GameStates.PracticeModePaused.IsActive() || GameStates.PlayingTrack.IsActive());

    public override bool InputInFocus => base.InputInFocus && GameStates.PracticeModePaused.IsActive();

    /// <summary>
    /// Index 6 stands for 80 percent and gives 0.8.
    /// </summary>
    public static double GetPitchForIndex(int index) => PracticeSpeeds.GetElementOrDefault(index) / 100.0;

    /// <summary>The choice that comes nearest to the speed of the game.</summary>
    public static int GetCurrentSpeedIndex()
    {
        var nearest = 0;
        // At a pitch of 0.87 the choice is 85, which is 0.02 away, while 90 is 0.03 away. Only a
        // smaller distance replaces the one found.
        for (var i = 1; i < PracticeSpeeds.Length; i++)
            if (Math.Abs(GetPitchForIndex(i) - PlayState.BasePitch) < Math.Abs(GetPitchForIndex(nearest) - PlayState.BasePitch)) nearest = i;
        return nearest;
    }

    /// <summary>
    /// Both subscriptions last until OnDestroy removes them, so the panel hears of changes while it
    /// is disabled too.
    /// </summary>
    public void OnStartupInitialise()
    {
        Instance = this;
        Track.OnStartedPlayingTrack += GameStartedPlaying;
        GameState.OnAnyStateChanged += OnGameStateChange;
    }

    /// <summary>The panel opens and closes with the practice, not with its pause alone.</summary>
    public override void CloseMenu(bool immediate)
    {
        // A request to close without haste is ignored as long as the practice is played or paused.
        if (immediate || !ShouldPracticeBeActive) base.CloseMenu(immediate);
    }

    /// <summary>What a pause begins with is there from its first frame on.</summary>
    public override void BeginAnew()
    {
        // The fade leaves the options inactive at an alpha of 0 and would only switch them on
        // after its first step.
        practiceOptionsCanvasGroup.Alive()?.SceneObject.SetActiveIfNeeded(true);
        base.BeginAnew();
    }

    public void GameStartedPlaying(PlayableTrackDataHandle? trackDataHandle, PlayState[] playStates)
    {
        if (!trackDataHandle.IsPractice()) return;
        // Begins with the speed the game has now, so the control agrees with what is heard.
        currentSpeedMultichoice.Alive()?.SetCallbacksAndValue(GetCurrentSpeedIndex(), new ZuNavigableOptionMultiChoice.Callbacks
        {
            onValueRangeRequested = static () => IntRange.FromCount(PracticeSpeeds.Length),
            onValueTextRequested = static index => Strings.Practice_Share.FormattedWithInt(PracticeSpeeds.GetElementOrDefault(index)),
            onValueChanged = OnSpeedChange,
        });
    }

    public void OnSpeedChange(int newvalue) => PlayState.ChangePitch(GetPitchForIndex(newvalue), 1f);

    /// <summary>
    /// Asks the current states rather than the one passed in, since two of them keep the panel
    /// open.
    /// </summary>
    public void OnGameStateChange(GameState newState) => SetShouldBeOpen(ShouldPracticeBeActive, instantly: GameStates.WorldMenu.IsActive());

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!practiceOptionsCanvasGroup.IsAlive()) return;
        practiceOptionsCanvasGroup.Alpha = 0f;
        practiceOptionsCanvasGroup.SceneObject.SetActiveIfNeeded(false);
    }

    protected override void OnDestroy()
    {
        Track.OnStartedPlayingTrack -= GameStartedPlaying;
        GameState.OnAnyStateChanged -= OnGameStateChange;
    }

    protected override void UpdateAnimateInOut()
    {
        base.UpdateAnimateInOut();
        whilePlaying.Alive()?.SetActiveIfNeeded(GameStates.PlayingTrack.IsActive());
        whilePaused.Alive()?.SetActiveIfNeeded(GameStates.PracticeModePaused.IsActive());
        if (!practiceOptionsCanvasGroup.IsAlive()) return;
        var wanted = GameStates.PracticeModePaused.IsActive() ? 1f : 0f;
        // At this speed a full fade takes about 0.15 seconds, in unscaled time.
        var alpha = MathUtils.MoveTowards(practiceOptionsCanvasGroup.Alpha, wanted, OptionsFadeSpeed * Clock.UnscaledDelta);
        // A finished fade touches nothing, so options that BeginAnew has switched on at an alpha
        // of 0 are not switched off here.
        if (alpha == practiceOptionsCanvasGroup.Alpha) return;
        practiceOptionsCanvasGroup.Alpha = alpha;
        practiceOptionsCanvasGroup.Transform.LocalScale = new Vector3(ZuSelectionListDisplay.ScaleForAlpha(alpha));
        practiceOptionsCanvasGroup.SceneObject.SetActiveIfNeeded(alpha > 0f);
    }
}
