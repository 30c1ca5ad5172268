/*
 * Turns the state of the game into times on two timelines, one for the menu and one for its tabs.
 * UpdateAnimatorState picks a goal for each and Show moves the time towards it and evaluates.
 * UpdateMenuStateBindings ties tracks to the view now displayed and mutes those meant for other
 * screens, rebuilding a graph when something changed. The scrollbar is kept in step with the list
 * here, too, with _isMovingScrollbar and _scrollbarSteps telling the player's moves from the
 * menu's own.
 */
namespace Zelk.UI;

/// <summary>Two timelines hold the looks of the menu. Their times are set, they never run.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const float Friction = 0.7f;
    /// <summary>
    /// After a long frame, say half a second, the movement goes on as if only a thirtieth had
    /// passed.
    /// </summary>
    private const float LongestStep = 1f / 30f;

    private readonly List<(TimelineTrack Track, TimelineOverrideTrackType Type)> _menuStateOverrideTracks = [], _tabsStateOverrideTracks = [];
    [NotStored] private float _currentMenuStateValue = 1f, _currentTabsStateValue;
    /// <summary>
    /// The last index at the time the player moved the bar; 0 while the bar follows the list.
    /// </summary>
    [NotStored] private int _scrollbarSteps;
    [NotStored] private bool _hasFoundOverrideTracks;
    /// <summary>
    /// Set while the menu moves the bar itself, so that OnScrollbarMoved does not take it for the
    /// player.
    /// </summary>
    [NotStored] private bool _isMovingScrollbar;

    /// <summary>For which screens a track of a timeline is there.</summary>
    public enum TimelineOverrideTrackType
    {
        None = 0,
        VROverride = 1,
        PortraitOverride = 2,
        ScaledLandscapeOverride = 3,
    }

    /// <summary>Lets a track of the menu's timeline drive the view that is shown now.</summary>
    public sealed class ListItemTimelineBinding
    {
        public ZuSelectionListDisplay? display;
        public string trackName = "";

        [NotStored] internal TimelineTrack? track;
        [NotStored] internal bool hasLookedForTrack;
        /// <summary>
        /// The animator last bound, kept so that the graph is rebuilt only when the view changes.
        /// </summary>
        [NotStored] internal Animator? currentlyBoundItem;
    }

    /// <summary>
    /// The order decides where several hold: a connected headset comes before an upright screen,
    /// and that before a scaled interface.
    /// </summary>
    private static TimelineOverrideTrackType CurrentOverride =>
        XRSystem.Connected ? TimelineOverrideTrackType.VROverride
        : BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? TimelineOverrideTrackType.PortraitOverride
        : BuildCondition.BuildFlags.IsUIScaled.IsFlagActive() ? TimelineOverrideTrackType.ScaledLandscapeOverride
        : TimelineOverrideTrackType.None;

    private void UpdateAnimatorState(bool force)
    {
        var step = (ActiveList.items.GetElementOrDefault(ActiveList.currentPosition.index) as IPlayStateItem)?.CompleteStateType;
        // The world menu goes before the step. An item that is no IPlayStateItem has no step and
        // ends at 0.
        var menuGoal = GameStates.WorldMenu.IsActive() ? 1f : step switch
        {
            LevelCompleteStateType.Menu => 2f,
            LevelCompleteStateType.CountUpScore => 3f,
            LevelCompleteStateType.Intro => 4f,
            _ => 0f,
        };
        var isIntro = step == LevelCompleteStateType.Intro;
        // The tabs stay away during the intro and while the score counts up, even if the side
        // panel is open.
        var tabsGoal = ShowSidePanel && !isIntro && step != LevelCompleteStateType.CountUpScore ? 1f : 0f;
        var rest = isIntro ? 0f : MathUtils.GetChangeAmountFromFriction(Friction, MathF.Min(Clock.UnscaledDelta, LongestStep));
        Show(menuStateDirector, ref _currentMenuStateValue, menuGoal, menuGoal < 2f ? 0f : rest, force || isIntro);
        Show(tabsStateDirector, ref _currentTabsStateValue, tabsGoal, rest, force || isIntro);
    }

    private static void Show(TimelinePlayer? director, ref float value, float goal, float rest, bool force)
    {
        if (!director.IsAlive()) return;
        var hasChanged = Utils.UpdateValue(ref value, MathUtils.LerpUntilClose(value, goal, rest));
        director.Time = value;
        // New bindings or muted tracks alter the looks without altering the time, which is what
        // force is for.
        if (hasChanged || force) director.Evaluate();
    }

    /// <returns>Whether the timelines have to be applied again.</returns>
    private bool UpdateMenuStateBindings()
    {
        // True only on the first call, so the tracks are looked for once.
        if (Utils.UpdateValue(ref _hasFoundOverrideTracks, true))
        {
            FindOverrideTracks(menuStateDirector, _menuStateOverrideTracks);
            FindOverrideTracks(tabsStateDirector, _tabsStateOverrideTracks);
        }
        var hasChanged = false;
        // With |= each binding is visited, even after one has changed.
        foreach (var binding in listItemTimelineBindings) hasChanged |= Bind(binding);
        hasChanged |= ApplyOverrideTracks(_menuStateOverrideTracks);
        if (hasChanged) menuStateDirector.Alive()?.RebuildGraph();
        if (!ApplyOverrideTracks(_tabsStateOverrideTracks)) return hasChanged;
        tabsStateDirector.Alive()?.RebuildGraph();
        return true;
    }

    private bool Bind(ListItemTimelineBinding binding)
    {
        // Looked for once by name. If nothing was found, the binding does nothing from then on.
        if (Utils.UpdateValue(ref binding.hasLookedForTrack, true)) binding.track = menuStateDirector.Alive()?.Asset?.Find(binding.trackName);
        if (binding.track == null) return false;
        var animator = binding.display.Alive()?.ActiveDisplayItem.Alive()?.SceneObject.Get<Animator>();
        if (!Utils.SetIfDifferent(ref binding.currentlyBoundItem, animator)) return false;
        menuStateDirector!.SetBinding(binding.track, animator);
        return true;
    }

    private static void FindOverrideTracks(TimelinePlayer? director, List<(TimelineTrack Track, TimelineOverrideTrackType Type)> found)
    {
        // Only the direct children of the top tracks are examined, not the top tracks themselves.
        foreach (var track in director.Alive()?.Asset?.Tracks ?? [])
            foreach (var child in track.Children)
                if (GetOverrideType(child.Name) is var type and not TimelineOverrideTrackType.None) found.Add((child, type));
    }

    private static bool ApplyOverrideTracks(List<(TimelineTrack Track, TimelineOverrideTrackType Type)> tracks)
    {
        var hasChanged = false;
        foreach (var (track, type) in tracks)
        {
            // A track is muted unless its type is the current one: upright, only PortraitOverride
            // tracks play, and with None all of these are muted.
            if (track.Muted == (type != CurrentOverride)) continue;
            track.Muted = type != CurrentOverride;
            hasChanged = true;
        }
        return hasChanged;
    }

    private static TimelineOverrideTrackType GetOverrideType(string name)
    {
        // Relies on the values being consecutive and on the names of the members, since these are
        // the prefixes looked for. "portraitOverride Tabs" gives PortraitOverride.
        for (var type = TimelineOverrideTrackType.VROverride; type <= TimelineOverrideTrackType.ScaledLandscapeOverride; type++)
            if (name.StartsWith(type.ToString(), StringComparison.OrdinalIgnoreCase)) return type;
        return TimelineOverrideTrackType.None;
    }

    /// <summary>The player moves it: the list goes from song to song, and so does the bar.</summary>
    private void OnScrollbarMoved(float value)
    {
        var last = ActiveList.items.Count - 1;
        // With fewer than two items there is nowhere to go, and the division below would be by
        // zero.
        if (_isMovingScrollbar || last < 1) return;
        _scrollbarSteps = last;
        ActiveList.targetPosition = (value * last).RoundToInt();
        // With 11 items and a value of 0.34 the target is 3 and the bar snaps to 0.3. Setting it
        // without notice keeps this method from being called again.
        scrollbar!.SetValueWithoutNotify(ActiveList.targetPosition.index / (float)last);
    }

    /// <summary>Follows the list smoothly, unless the player has just put it where the list goes.</summary>
    private void UpdateScrollBar()
    {
        if (scrollbar is not { IsActiveAndEnabled: true }) return;
        var last = Math.Max(_trackSelectionList.items.Count - 1, 1);
        // The player's move counts until the list changes its length or its target no longer
        // matches the bar. Until then the bar stays put instead of jumping back to where the list
        // still is.
        if (_scrollbarSteps != last || ActiveList.targetPosition.index != (scrollbar.Value * last).RoundToInt()) _scrollbarSteps = 0;
        if (_scrollbarSteps > 0) return;
        _isMovingScrollbar = true;
        var place = ActiveList.currentPosition;
        // The offset lets the bar glide between songs: index 3 and offset 0.5 with a last index of
        // 10 give 0.35.
        scrollbar.Value = (place.index + place.offset) / last;
        _isMovingScrollbar = false;
    }
}
