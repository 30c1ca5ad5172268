/*
 * Drives the first screen: starts a play or leads to the songs, asks before quitting, and folds
 * the side list in and out. Each frame OnUpdate moves the selection to a group that was asked for,
 * shows or hides the multiplayer row and fades its label, while UpdateAnimateInOut eases the side
 * list towards the stored setting. ToggleSideMenuOpen only changes that setting and leaves a
 * request; the updates do the rest.
 */
namespace Zelk.UI;

/// <summary>The first menu: to the songs, to settings, out. A list beside it can be folded away.</summary>
public sealed partial class ZuMainMenu : ZuSelectionListMenuBase
{
    private const int FramesWithoutInput = 10, FramesToWaitForGroup = 5;
    private const float LabelPerSecond = 5f, SideListKept = 0.7f, Near = 0.001f;

    public Animator? logoInAnimator;
    public TimelinePlayer? sideMenuOpenTimeline;
    public Transform? multiplayerButtonsContainer;
    public CanvasGroup? multiplayerLabelGroup, multiplayerButtonsGroup;
    public int mainGroupId;
    public int sideMenuGroupId = 1;

    [NotStored] private SelectionList? _selectionList;
    /// <summary>
    /// Null means not placed yet: the next animation step then starts at the target, so the list
    /// doesn't slide when the menu opens.
    /// </summary>
    [NotStored] private float? _sideListAmount;
    [NotStored] private (int Group, int Frame)? _groupToNavigateTo;

    private static readonly int MenuInAmountId = Animator.Hash("MenuInAmount");

    public override SelectionList? ActiveList => _selectionList;

    /// <summary>
    /// Without settings the list counts as open, and a write is lost.
    /// </summary>
    public static bool MainMenuSideListClosed
    {
        get => PlayerSettingsData.Instance?.MainMenuSideListClosed.GetBoolValue() ?? false;
        set => PlayerSettingsData.Instance?.MainMenuSideListClosed.SetValue(value ? 1 : 0);
    }

    /// <summary>The tutorial, for who has never played any of it.</summary>
    public static MetadataHandle? ShouldLoadTutorial =>
        TrackListSystem.TutorialTrackList?.Handles.GetFirstElementOrDefault() is { Stats.HasAttemptedAnyDifficulty: false } tutorial
            ? tutorial
            : null;

    public override void OpenMenu(bool immediate)
    {
        _sideListAmount = null;
        // A press that closed the screen before must not open the next one.
        InputMapping.DisableInputTemporarily(FramesWithoutInput);
        if (multiplayerLabelGroup.IsAlive()) multiplayerLabelGroup.Alpha = 1f;
        base.OpenMenu(immediate);
        // Whoever comes back from an evening with friends is alone again, until others are chosen.
        LocalMultiplayerSystem.Instance?.PlayAlone();
        SetReassignment(true);
    }

    public override void CloseMenu(bool immediate)
    {
        base.CloseMenu(immediate);
        SetReassignment(false);
    }

    public void OpenLevelSelect()
    {
        // Only this way in looks for the tutorial; StartWithPlayerCount, which PlayerCountButton
        // calls directly, goes past it.
        if (ShouldLoadTutorial is { } tutorial)
            LoadIntoPlayingGameState.LoadTrack(tutorial.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: true);
        else StartWithPlayerCount(1);
    }

    public void StartWithPlayerCount(int playerCount)
    {
        if (SoundEffectAssets.Instance.Alive() is { } sounds) SoundEffectPlayer.Instance.PlayOneShot(sounds.openTrackList);
        // Several are asked first who plays with what.
        if (LocalMultiplayerSystem.Instance is { } players) players.EnterLevelSelectWhenPlayerCountReached(playerCount);
        else GameStates.LevelSelect.BecomeActive();
    }

    public void ToggleSideMenuOpen()
    {
        MainMenuSideListClosed = !MainMenuSideListClosed;
        // The group may have nothing to select yet, so the wish is kept with its frame and
        // NavigateToWantedGroup tries it in the coming updates.
        _groupToNavigateTo = (MainMenuSideListClosed ? mainGroupId : sideMenuGroupId, Clock.Frame);
    }

    public override void ExitButtonPressed() => ExitApplication();

    public void ExitApplication() => ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
    {
        message = Strings.ConfirmExitGame.Translation,
        affirmativeText = Strings.ExitGame,
        affirmativeCallback = App.Quit,
        cancelText = Strings.Cancel,
        cancelCallback = ModalMessageDialog.EmptyCallback,
    });

    protected override void CreateListIfNeeded() => _selectionList ??= new SelectionList();

    protected override void UpdateAnimateInOut()
    {
        base.UpdateAnimateInOut();
        if (logoInAnimator.IsAlive() && logoInAnimator.Has(MenuInAmountId)) logoInAnimator.SetFloat(MenuInAmountId, InAmount);
        var target = MainMenuSideListClosed ? 0f : 1f;
        var amount = _sideListAmount ?? target;
        // Keeps 0.7 of the remaining way per sixtieth of a second, whatever the frame rate:
        // opening from 0 gives 0.3 after one such step and 0.51 after two, and a single frame of a
        // thirtieth also gives 0.51.
        amount = target + MathF.Pow(SideListKept, 60f * Clock.UnscaledDelta).Clamp01() * (amount - target);
        // The easing alone would only creep closer. Snapping within 0.001, about 20 steps after a
        // full swing began, lets the check below find no change, so the timeline is no longer
        // evaluated.
        if (MathF.Abs(amount - target) <= Near) amount = target;
        if (_sideListAmount == amount) return;
        _sideListAmount = amount;
        if (!sideMenuOpenTimeline.IsAlive()) return;
        sideMenuOpenTimeline.Time = amount;
        sideMenuOpenTimeline.Evaluate();
    }

    protected override void OnUpdate()
    {
        NavigateToWantedGroup();
        base.OnUpdate();
        RGBSystem.GenerateNewKeyboardRT();
        OfferSharedScreen(!XRSystem.Connected);
        if (!multiplayerLabelGroup.IsAlive() || !multiplayerButtonsGroup.IsAlive()) return;
        var isChosen = multiplayerButtonsContainer.IsAlive() &&
            EventSystem.Current?.SelectedObject.Alive()?.Transform.IsChildOf(multiplayerButtonsContainer) == true;
        // At 5 per second a full fade takes 0.2 seconds.
        var alpha = MathUtils.MoveTowards(multiplayerLabelGroup.Alpha, isChosen ? 0f : 1f, LabelPerSecond * Clock.UnscaledDelta);
        multiplayerLabelGroup.Alpha = alpha;
        multiplayerLabelGroup.Transform.LocalScale = new Vector3(ZuSelectionListDisplay.ScaleForAlpha(alpha));
    }

    /// <summary>One person wears a headset, and would see nothing of it.</summary>
    private void OfferSharedScreen(bool isOffered)
    {
        // Works on the parent of the container, and goes on only if its state differs, so that the
        // layout isn't rebuilt every frame.
        if (multiplayerButtonsContainer.Alive()?.Parent is not RectTransform row || row.SceneObject.ActiveSelf == isOffered) return;
        row.SceneObject.SetActive(isOffered);
        LayoutRebuilder.MarkForRebuild((RectTransform)row.Parent!);
    }

    private void NavigateToWantedGroup()
    {
        if (_groupToNavigateTo is not { } wanted) return;
        // A toggle in frame 100 is tried up to frame 106: through 105 a failure waits, and one in
        // 106 drops the wish, so that it can't take the selection much later.
        if (GetGroupForId(wanted.Group, createIfNotThere: true)?.GetDefaultNavigable() is { } navigable) navigable.BecomeSelected();
        else if (Clock.Frame <= wanted.Frame + FramesToWaitForGroup) return;
        _groupToNavigateTo = null;
    }

    private static void SetReassignment(bool enabled) =>
        PlayerServiceManager.Instance?.GetPreferredServiceProvider<IInputServiceWithControllerReassignment>()?.SetControllerReassignmentEnabled(enabled);
}
