/*
 * Drives one menu over two lists, the songs and the results of a play. OnStartupInitialise
 * subscribes to the game states, and a state change runs CheckShouldBeOpen, which either closes
 * the menu or fills and picks the list that fits and opens it. WorldMenu decides the choice: songs
 * while it is active, results otherwise. OnUpdate then keeps side panel, scroll bar and animators
 * in step. The side panel is held here as the flag ShowSidePanel, which ZuTabPanelGroup reads and
 * changes through Instance.
 */
namespace Zelk.UI;

/// <summary>The list of songs. After a play, and in the pause of one, the same menu shows its results.</summary>
public sealed partial class ZuSelectionListMenu : ZuSelectionListMenuBase, IStartupInitialiseHandler, ISelectionTargetingHandler
{
    /// <summary>
    /// Unscaled seconds that must pass after a game state change before
    /// IsItemActivelyDisplayedAtRest can be true. A change at 10.0 keeps it false until 11.0,
    /// however still the list is.
    /// </summary>
    private const float SecondsUntilAtRest = 1f;

    /// <summary>Stands for the list.</summary>
    public ZuNavigable? mainSelection;
    public ZuTabPanelGroup? tabGroup;
    public Scrollbar? scrollbar;
    public TimelinePlayer? menuStateDirector, tabsStateDirector, launchToGameDirector;
    public ZuNavigableInputField? searchInputField;
    public ListItemTimelineBinding[] listItemTimelineBindings = [];
    public ZuCompleteSequenceAnimator? completeSequenceAnimator;
    public SceneObject? newBestContainer;
    public ZuShowUnlockSequence? trackUnlockSequence;

    private readonly SelectionList _trackSelectionList = new();
    private readonly SelectionList _resultsList = new() { UserControlEnabled = false };
    /// <summary>
    /// One of the two lists above. OpenAppropriateMenu switches it, so while the menu is closed it
    /// still names the list shown last.
    /// </summary>
    [NotStored] private SelectionList _activeList;
    /// <summary>
    /// Active child index of the root state at the last check. It starts as null, so the first
    /// check that finds an index counts as a change of root.
    /// </summary>
    [NotStored] private int? _rootStateWas;
    [NotStored] private float _lastStateChangeAtTime;

    static ZuSelectionListMenu() => StaticState.OnReset(static () => Instance = null);

    public ZuSelectionListMenu() => _activeList = _trackSelectionList;

    public static ZuSelectionListMenu? Instance { get => field.Alive(); private set; }

    public override SelectionList ActiveList => _activeList;

    public SelectionList TrackSelectionList => _trackSelectionList;

    public SelectionList ResultsList => _resultsList;

    /// <summary>
    /// A wish rather than proof that the panel is visible. ZuTabPanelGroup derives the open tab,
    /// the expanded button and the panel's templates from it.
    /// </summary>
    [field: NotStored] public bool ShowSidePanel { get; private set; }

    /// <summary>The menu has something to show in the active states.</summary>
    public static bool ShouldShowMenu
    {
        get
        {
            // The customise and practice menus come first: while either should be active, this one
            // stays away whatever the states below say.
            if (ZuCustomiseMenu.ShouldCustomiseMenuBeActive || ZuPracticeModeMenu.ShouldPracticeBeActive) return false;
            if (GameStates.WorldMenu.IsActive()) return GameStates.LevelSelect.ShouldBeActive();
            // Within a play, what is left after these exclusions is the time when nobody plays,
            // edits or waits to switch to the track, such as a pause or the results.
            return GameStates.PlayingGameRoot.IsActive() && !GameStates.SwitchToPlayingTrackOnceLoaded.IsActive() &&
                !GameStates.PlayingTrack.IsActive() && !GameStates.EditingTrack.IsActive();
        }
    }

    /// <summary>The pause of a practice has a menu of its own.</summary>
    public override void OpenMenu(bool immediate)
    {
        if (ShouldShowMenu) base.OpenMenu(immediate);
    }

    /// <summary>A state that ends closes its menus, but the next one may show this menu too.</summary>
    public override void CloseMenu(bool immediate)
    {
        // An immediate close goes through even while the menu should show; a gradual one is
        // dropped then.
        if (immediate || !ShouldShowMenu) base.CloseMenu(immediate);
    }

    public void OpenSidePanel() => ShowSidePanel = true;

    public void CloseSidePanel() => ShowSidePanel = false;

    /// <summary>Once, when the scene is set up.</summary>
    public void OnStartupInitialise()
    {
        Instance = this;
        // OnDestroy removes this handler and the three OnActiveChanged handlers below, so a state
        // handler added here needs its counterpart there.
        GameState.OnAnyStateChanged += OnGameStateChange;
        if (trackUnlockSequence.IsAlive()) trackUnlockSequence.TargetingHandler = this;
        if (mainSelection?.Selectable is Button button) button.Clicked.Add(OnMainSelectionSubmit);
        if (searchInputField.IsAlive()) searchInputField.OnValueChanged += OnSearchChange;
        if (GameStates.LevelSelect is { } songs) songs.OnActiveChanged += LevelSelectOrCompleteBecameActive;
        if (GameStates.CompleteSequence is { } sequence) sequence.OnActiveChanged += CompleteSequenceBecameActive;
        if (GameStates.LevelComplete is { } results) results.OnActiveChanged += LevelSelectOrCompleteBecameActive;
        // The static lambdas look up Instance when they are called and capture no menu. Without a
        // menu this one answers false and the next does nothing.
        GameStateManager.ShowTrack = static id => Instance?.ShowTrackWithId(id) == true;
        LoadIntoPlayingGameState.ShowInListNext = static first =>
        {
            if (Instance is { } menu) menu.NextTrackToDisplay = new SelectionTrackWithDiffituly(first.metadata, first.difficulty);
        };
    }

    /// <summary>The player sees the item, and nothing moves.</summary>
    public bool IsItemActivelyDisplayedAtRest(ISelectionListItem? item) =>
        Clock.UnscaledTime - _lastStateChangeAtTime >= SecondsUntilAtRest && InAmount.IsAbout(1f) && _trackSelectionList.IsAtRest &&
        item != null && _trackSelectionList.TargetItem == item;

    public bool HasItem(ISelectionListItem item) => _trackSelectionList.items.Contains(item);

    public void TriggerUnlockOnTrack(MetadataHandle track)
    {
        // While the sequence object is already active, a further call is dropped whole, so it
        // neither scrolls the list nor closes the side panel.
        if (trackUnlockSequence.Alive() is not { SceneObject.ActiveInHierarchy: false } sequence) return;
        ScrollToItem(track);
        CloseSidePanel();
        sequence.DisplayUnlock(track);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Hide(launchToGameDirector);
        newBestContainer.Alive()?.SetActive(false);
        Hide(completeSequenceAnimator);
        Hide(trackUnlockSequence);
        scrollbar.Alive()?.ValueChanged.Add(OnScrollbarMoved);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateMenuStateBindings();
        UpdateAnimatorState(force: true);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        CloseSidePanelWithTap();
        UpdateScrollBar();
        // The result of UpdateMenuStateBindings is the argument of UpdateAnimatorState, so the
        // bindings are brought up to date before the animators.
        UpdateAnimatorState(UpdateMenuStateBindings());
    }

    protected override void OnDestroy()
    {
        GameState.OnAnyStateChanged -= OnGameStateChange;
        if (GameStates.LevelSelect is { } songs) songs.OnActiveChanged -= LevelSelectOrCompleteBecameActive;
        if (GameStates.CompleteSequence is { } sequence) sequence.OnActiveChanged -= CompleteSequenceBecameActive;
        if (GameStates.LevelComplete is { } results) results.OnActiveChanged -= LevelSelectOrCompleteBecameActive;
    }

    private static void Hide(Component? component) => component.Alive()?.SceneObject.SetActive(false);

    private void OnGameStateChange(GameState state)
    {
        // Restarts the wait of IsItemActivelyDisplayedAtRest, also for a state change that leaves
        // the menu as it was.
        _lastStateChangeAtTime = Clock.UnscaledTime;
        CheckShouldBeOpen();
    }

    private void CheckShouldBeOpen()
    {
        if (!GameStates.LevelComplete.IsActive()) newBestContainer.Alive()?.SetActiveIfNeeded(false);
        var root = GameStates.Root?.ActiveChildIndex;
        // A move to another child of the root state opens or closes the menu without a transition;
        // changes deeper down use the gradual way.
        var instantly = root != _rootStateWas;
        if (instantly)
        {
            _rootStateWas = root;
            if (!BuildCondition.BuildFlags.Standalone.IsFlagActive()) CloseSidePanel();
            // Overruled holds for one change of root: it becomes Done here, and the next change
            // turns Done into NotTried, as it does any other value.
            _lastPlayedSelection = _lastPlayedSelection == LastPlayedSelection.Overruled ? LastPlayedSelection.Done : LastPlayedSelection.NotTried;
        }
        if (!ShouldShowMenu)
        {
            SetShouldBeOpen(false, instantly);
            return;
        }
        CreateListIfNeeded();
        OpenAppropriateMenu(instantly);
    }

    private void OpenAppropriateMenu(bool changeInstantly)
    {
        var isInWorldMenu = GameStates.WorldMenu.IsActive();
        // The results are filled before their list becomes the active one, so the menu does not
        // open on those of an earlier play.
        if (isInWorldMenu) SelectLastPlayedTrackIfNeeded();
        else PrepareResults();
        _activeList = isInWorldMenu ? _trackSelectionList : _resultsList;
        scrollbar.Alive()?.SceneObject.SetActiveIfNeeded(isInWorldMenu);
        SetShouldBeOpen(true, changeInstantly);
        if (changeInstantly) UpdateAnimatorState(force: true);
    }

    private void PrepareResults()
    {
        var best = Track.HighestScoringPlayState;
        var list = _resultsList;
        // This runs on state changes throughout a results screen, so the items are kept while the
        // first still belongs to the same play state. Rebuilding them each time would replace the
        // items being shown.
        if (list.items.Count == 0 || (list.items[0] as IPlayStateItem)?.PlayState != best)
        {
            var result = new SelectionListItem_LevelComplete(best);
            list.items.Clear();
            list.items.Add(new SelectionListItem_CompleteSequence_Intro(result));
            list.items.Add(best is { IsLocalMultiplayer: true }
                ? new SelectionListItem_CompleteSequence_MultiplayerReport(result)
                : new SelectionListItem_CompleteSequence_CountUpScore(result));
            list.items.Add(result);
        }
        // With the three items above, the target is 0, the intro, during the complete sequence and
        // 2, the final result, in other states.
        list.targetPosition = GameStates.CompleteSequence.IsActive() ? 0 : list.items.Count - 1;
        // In LevelComplete the current position is left alone, so the list can travel from where
        // the sequence ended to the result. In other states it jumps to the target.
        if (!GameStates.LevelComplete.IsActive()) list.currentPosition = list.targetPosition;
    }
}
