/*
 * Ties three things together: the difficulty a player wants (Selection), those the item offers,
 * and the index of the multiple choice. SetupListItem collects the offers, hands them to the
 * choice if they differ from the last ones, and shows the one nearest to the wish. A change by the
 * player comes back through OnDifficultySelected, which stores the wish. OnUpdate sets the item up
 * again when the filter's range changes, and lets further players step with their own controllers.
 * Player index 0 uses the saved settings, higher ones their ActivePlayer.
 */
namespace Zelk.UI;

/// <summary>
/// Lets a player choose among the difficulties that a song has. Those that the filter leaves out are not offered, and the
/// hardest only to who has earned it.
/// </summary>
public sealed partial class DifficultySelectMultiOptionHandler : Behaviour, ISelectionListItemHandler, ISubmitHandler
{
    /// <summary>
    /// The enabled handlers, which GetCurrentChosenDifficulty searches. OnEnable and OnDisable must
    /// stay a pair, or a disabled handler would go on answering.
    /// </summary>
    private static readonly List<DifficultySelectMultiOptionHandler> _activeHandlers = [];

    public int playerIndex;
    public ZuNavigableOptionMultiChoice? multiChoice;

    /// <summary>Where the player goes on after the choice.</summary>
    public ZuNavigable? SelectOnSubmit;

    /// <summary>For other players at this device: what is there once they have joined, and until then.</summary>
    public SceneObject[] enableIfConnected = [], enableIfNotConnected = [];

    private readonly List<TrackData.DifficultyType> _availableDifficultyTypes = [];
    [NotStored] private IntRange? _activeDifficultyRange;
    /// <summary>
    /// True only while ShowSelection sets the index, so that this is not taken for a choice by the
    /// player.
    /// </summary>
    [NotStored] private bool _setValueGuard;
    [NotStored] private int? _joystickDirLastFrame;
    /// <summary>
    /// The last frame, itself included, in which LiftPopout looks for the popout.
    /// </summary>
    [NotStored] private int _checkForPopoutUntilFrame = -1;
    [NotStored] private ZuNavigable? _navigable;
    [NotStored] private ParentComponentGetter<ZuSelectionListItemDisplay> _parentDisplayItem;

    static DifficultySelectMultiOptionHandler() => StaticState.OnReset(_activeHandlers.Clear);

    public bool ShouldOtherPlayersBeNavigable => false;

    /// <summary>What the player wants, whether or not this song has it.</summary>
    public TrackData.DifficultyType Selection
    {
        // A further player's own preference comes first; when there is no such player, the saved
        // difficulty stands in.
        get => (playerIndex > 0 ? Player?.preferredDifficulty : null) ?? PlayerSettingsData.Instance?.SelectedDifficulty ?? default;
        set
        {
            // A further player's wish stays with that player and touches neither the settings nor
            // the item.
            if (playerIndex > 0)
            {
                if (Player is { } other) other.preferredDifficulty = value;
                return;
            }
            if (PlayerSettingsData.Instance is { } settings) settings.SelectedDifficulty = value;
            // An item for a single difficulty carries that difficulty itself, so it is changed
            // too, and the view's handlers are set up again to follow.
            if (View is not { Item.item: SelectionTrackWithDiffituly single } view) return;
            single.Difficulty = value;
            view.SetupHandlers();
        }
    }

    /// <summary>What is shown of this song.</summary>
    public TrackData.DifficultyType DisplayedDifficulty => GetOffered(multiChoice.Alive()?.TargetIndex ?? 0);

    private ActivePlayer? Player => LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(playerIndex);

    private ZuSelectionListItemDisplay? View => _parentDisplayItem.GetValue(this);

    private static IntRange FilteredRange => TrackSorterSettings.CurrentValues.DifficultyRange;

    /// <summary>As the first player sees it.</summary>
    public static TrackData.DifficultyType GetCurrentChosenDifficulty()
    {
        // With no handler enabled for the first player, the saved wish answers, whether or not a
        // song offers it.
        foreach (var handler in _activeHandlers)
            if (handler.playerIndex == 0) return handler.DisplayedDifficulty;
        return PlayerSettingsData.Instance?.SelectedDifficulty ?? default;
    }

    /// <summary>Of two that are equally near the earlier one.</summary>
    public static int GetClosestIndex(List<TrackData.DifficultyType> available, TrackData.DifficultyType difficulty)
    {
        // The starting distance only has to exceed any real one. For offers with the values 2 and
        // 4 and a wish of 5 the distances are 3 and 1, so the result is index 1. An empty list
        // gives 0.
        var (best, distance) = (0, 10000);
        for (var i = 0; i < available.Count; i++)
            if (Math.Abs(available[i] - difficulty) < distance) (best, distance) = (i, Math.Abs(available[i] - difficulty));
        return best;
    }

    public void OnDifficultySelected(TrackData.DifficultyType difficultyType)
    {
        if (_setValueGuard) return;
        Selection = difficultyType;
        SoundEffectAssets.Instance?.changeDifficultySound.Play();
    }

    public void SetupListItem(ItemWithContext item)
    {
        if (!multiChoice.IsAlive()) return;
        multiChoice!.popoutAlignment = ZuNavigableOptionPopout.Alignment.Bottom;
        CreateDifficultyIconsIfNeeded();
        _activeDifficultyRange = FilteredRange;
        // The list is borrowed and goes back to the pool when the method ends, so Offer copies it
        // and nothing may hold on to it.
        using var offered = ListPool<TrackData.DifficultyType>.GetBorrowBlock();
        CollectOffered(item, offered.List);
        // With equal offers the choice keeps its callbacks and its index.
        if (!offered.List.SequenceEqual(_availableDifficultyTypes)) Offer(item, offered.List);
        // Needed even when the offers are the same, since the wish may have changed elsewhere.
        ShowSelection();
        if (Utils.UpdateValue(ref _hasSetSinceEnable, true)) UpdateDifficultyIcons(0f);
    }

    public void OnSubmit(BaseEventData eventData)
    {
        // A submit that something else has already used does not move the selection on.
        if (!eventData.Used) SelectOnSubmit.Alive()?.BecomeSelected();
    }

    protected override void OnEnable()
    {
        _joystickDirLastFrame = null;
        _hasSetSinceEnable = false;
        _activeHandlers.Add(this);
        CreateDifficultyIconsIfNeeded();
        UpdateMultiplayerObjects();
    }

    protected override void OnDisable() => _activeHandlers.Remove(this);

    /// <summary>
    /// A change in frame 100 has LiftPopout look in frames 100 and 101.
    /// </summary>
    protected override void OnChildrenChanged() => _checkForPopoutUntilFrame = Clock.Frame + 1;

    protected override void OnUpdate()
    {
        LiftPopout();
        _navigable ??= SceneObject.Get<ZuNavigable>();
        // Only the first player's choice takes part in the shared navigation; the others step
        // through StepWithOwnControllers.
        if (_navigable.IsAlive()) _navigable.navigable = playerIndex < 1 || ShouldOtherPlayersBeNavigable;
        if (Player is { controllerId: not 0 } player) StepWithOwnControllers(player);
        // The comparison also stores the new range, so one change of the filter leads to one
        // setup, not one in every frame.
        if (Utils.UpdateValue(ref _activeDifficultyRange, FilteredRange) && View is { } view) SetupListItem(view.Item);
        UpdateDifficultyIcons(MathUtils.GetChangeAmountFromFriction(IconFriction, Clock.UnscaledDelta));
        UpdateMultiplayerObjects();
    }

    /// <summary>
    /// The index is clamped, and an empty list gives the default difficulty, so this can be asked
    /// before the first setup.
    /// </summary>
    private TrackData.DifficultyType GetOffered(int index) => _availableDifficultyTypes.GetClampedElementOrDefault(index);

    private static void CollectOffered(ItemWithContext item, List<TrackData.DifficultyType> offered)
    {
        // This item has no metadata and must be caught before the check below, which would leave
        // it without offers. The filter does not apply to it.
        if (item.item is EndlessModeSelectionItem)
        {
            for (var type = TrackData.DifficultyType.Easy; type <= TrackData.DifficultyType.Zu; type++) offered.Add(type);
            return;
        }
        if (item.GetMetadata() is not { TrackDataMetadata: { } set } song) return;
        // The filter counts only where the item is the song itself; an item that merely refers to
        // a song offers its difficulties at any rating.
        var range = item.item == song ? FilteredRange : new IntRange(0, int.MaxValue);
        for (var i = 0; i < set.ActiveCount; i++)
        {
            if (set.GetMetadataForActiveIndex(i) is not { } metadata || !metadata.IsValidForDifficultyRange(range)) continue;
            // ZiriZu is left out unless the song is custom or HasZiriZu grants it.
            if (metadata.DifficultyType == TrackData.DifficultyType.ZiriZu && !song.IsCustom && !song.HasZiriZu()) continue;
            offered.Add(metadata.DifficultyType);
        }
    }

    private void Offer(ItemWithContext item, List<TrackData.DifficultyType> offered)
    {
        // Read before the list is cleared, because DisplayedDifficulty looks into that same list.
        // What was shown stays as near as the new offers allow; the first time, the item's own
        // difficulty decides.
        var shown = _availableDifficultyTypes.Count > 0 ? DisplayedDifficulty : item.GetTrackDifficulty(returnClosest: true);
        _availableDifficultyTypes.Clear();
        _availableDifficultyTypes.AddRange(offered);
        // The callbacks read the field, not the borrowed list, and so see the current offers
        // whenever they are called.
        multiChoice!.SetCallbacksAndValue(GetClosestIndex(_availableDifficultyTypes, shown), new ZuNavigableOptionMultiChoice.Callbacks(
            () => IntRange.FromCount(_availableDifficultyTypes.Count),
            index => Strings.TranslationForDifficulty(GetOffered(index))?.Key ?? "",
            onValueRequestedForText: null,
            index => OnDifficultySelected(GetOffered(index))));
    }

    private void ShowSelection()
    {
        _setValueGuard = true;
        // If the song lacks the wanted difficulty, the nearest is shown and the wish stays as it
        // was. The next song that has it shows it again.
        multiChoice!.TargetIndex = GetClosestIndex(_availableDifficultyTypes, Selection);
        _setValueGuard = false;
    }

    private void StepWithOwnControllers(ActivePlayer player)
    {
        // The last direction is kept between frames by reference; 0 means there is no step to
        // take.
        var direction = InputMapping.HandleHorizontalMovementFromControllers(player.controllers, ref _joystickDirLastFrame);
        if (direction == 0 || !multiChoice.IsAlive()) return;
        multiChoice.ChangeOption(direction, instant: false);
        // Brings the index back in line with Selection after the step.
        ShowSelection();
    }

    private void UpdateMultiplayerObjects()
    {
        // The first player has no such objects to switch.
        if (playerIndex < 1) return;
        var isConnected = Player != null;
        foreach (var o in enableIfConnected) o.Alive()?.SetActiveIfNeeded(isConnected);
        foreach (var o in enableIfNotConnected) o.Alive()?.SetActiveIfNeeded(!isConnected);
    }

    /// <summary>The list of the values lies over everything else.</summary>
    private void LiftPopout()
    {
        if (Clock.Frame <= _checkForPopoutUntilFrame && multiChoice.Alive()?.ActivePopout?.SceneObject.Get<Canvas>() is { } canvas)
            canvas.SortingLayer = SortingLayers.UITop;
    }
}
