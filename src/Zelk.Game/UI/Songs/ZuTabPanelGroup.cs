/*
 * Keeps the tab buttons, the panel and its title in step with the selected tab. OnStart builds the
 * tabs, and OnUpdate then pushes the selection to buttons, templates and title, checks the
 * tutorial and moves the player into a panel just opened. The selection is stored as a name in
 * tabGroupSaveName, while ZuSelectionListMenu.ShowSidePanel says whether the panel is open.
 * Without a menu instance the panel counts as closed.
 */
namespace Zelk.UI;

/// <summary>
/// The panel beside the list of songs. Its tabs share one place; a press on the open tab closes it. Screens that are higher
/// than wide have a row of buttons of their own.
/// </summary>
public sealed partial class ZuTabPanelGroup : Behaviour
{
    private const float SecondsBeforeTutorial = 0.33f;
    private const string TutorialCondition = "SidePanel";

    private static readonly int ShowCloseHash = Animator.Hash("ShowClose");

    public RectTransform? tabSelectorButtonContainer, tabSelectorButtonContainerVertical;
    public ZuNavigable? tabSelectorButtonTemplate, tabSelectorButtonTemplateVertical;

    /// <summary>Takes the templates of the selected tab.</summary>
    public ZuSelectionListDisplay? tabPanelDisplay;

    /// <summary>Keeps the name of the selected tab.</summary>
    public PlayerStringValueSerialized tabGroupSaveName;
    public TabConfig[] tabs = [];
    public ZuNavigableGroup? childrenGroup, buttonsGroup, buttonsVerticalGroup;
    public TranslatedText? title;

    /// <summary>
    /// Filled by OnStart in the order of tabs, which is also the order of cycling. Configs with an
    /// unmet condition that cannot change are left out.
    /// </summary>
    private readonly List<TabInstance> _tabInstances = [];
    /// <summary>
    /// Holds texts that arrive before OnStart has built their tabs; AddTab picks them up.
    /// </summary>
    private readonly Dictionary<string, string> _startingAppendValues = [];
    /// <summary>
    /// The tutorial change count at the last request, or null when none was made since the player
    /// came to the filter tab.
    /// </summary>
    [NotStored] private int? _checkedSideTuteForChangeCount;
    [NotStored] private float _sidePanelTimer;
    [NotStored] private bool _wantsSelection;

    /// <summary>
    /// A saved name that is empty or fits no tab falls back to the first one, so this is null only
    /// while there are no tabs.
    /// </summary>
    public TabInstance? SelectedTab => GetTabInstance(tabGroupSaveName.Value?.GetValue()) ?? _tabInstances.GetFirstElementOrDefault();

    /// <summary>
    /// Differs from SelectedTab, which stays set while the panel is closed.
    /// </summary>
    public TabInstance? OpenTab => IsActiveAndEnabled && IsPanelShown ? SelectedTab : null;

    private static bool IsPanelShown => ZuSelectionListMenu.Instance is { ShowSidePanel: true };

    public TabInstance? GetTabInstance(string? name)
    {
        foreach (var tab in _tabInstances)
            if (tab.Config.name == name) return tab;
        return null;
    }

    /// <summary>What stands behind the name of the tab, also before there are tabs.</summary>
    public void SetStringToAppend(string tabName, string appendString)
    {
        if (GetTabInstance(tabName) is not { } tab)
        {
            _startingAppendValues[tabName] = appendString;
            return;
        }
        tab.AppendString = appendString;
        // Another tab's text waits in its instance until UpdateTabInternal shows that tab.
        if (tab == SelectedTab && title.IsAlive()) title.TextToAppend = appendString;
    }

    public void ChangeSelectedTab(string tabName)
    {
        if (ZuSelectionListMenu.Instance is not { } menu) return;
        // Compares with the open tab, not the selected one: with the panel closed, a press on the
        // selected tab opens it.
        if (OpenTab?.Config.name == tabName)
        {
            menu.CloseSidePanel();
            return;
        }
        menu.OpenSidePanel();
        // Set for keys and pads only. EnterPanel uses it later, since the panel may have nothing
        // to select yet.
        _wantsSelection = !ZuInputModule.IsPointerNavigation;
        tabGroupSaveName.Value?.SetValue(tabName);
        UpdateTabInternal(instant: false);
    }

    public void CycleTabInDirection(int direction)
    {
        // The first call on a closed panel just opens it on the selected tab; cycling starts with
        // the next call.
        if (!IsPanelShown)
        {
            ZuSelectionListMenu.Instance?.OpenSidePanel();
            return;
        }
        var start = Math.Max(SelectedTab == null ? 0 : _tabInstances.IndexOf(SelectedTab), 0);
        // Starting at 1 and stopping before the count leaves out the current tab, so a group with
        // a single usable tab stays as it is.
        for (var i = 1; i < _tabInstances.Count; i++)
        {
            // Wraps at both ends: with four tabs, start 0 and direction -1, the first candidate is
            // index 3.
            var tab = _tabInstances[(start + direction * i).Repeat(_tabInstances.Count)];
            // Tabs with dynamic flags are in the list even while their condition is unmet, so they
            // are passed over here.
            if (!tab.Config.buildFlags.MeetsCondition) continue;
            tabGroupSaveName.Value?.SetValue(tab.Config.name);
            var button = tab.ActiveButton.SelectorButton;
            var becomesSelected = button is { IsSelected: false };
            if (becomesSelected) button!.BecomeSelectedImmediate();
            // The instant update is for a button that has only now become selected, so it shows
            // its expanded look at once.
            UpdateTabInternal(becomesSelected);
            return;
        }
    }

    public bool IsValidTabSceneObject(SceneObject? o) =>
        o.IsAlive() && (IsBelow(o, childrenGroup) || IsBelow(o, buttonsGroup) || IsBelow(o, buttonsVerticalGroup) ||
            Array.Exists(tabs, tab => tab.ownContainer.IsAlive() && o.Transform.IsChildOf(tab.ownContainer)));

    /// <summary>The player is in that group.</summary>
    public static bool HasSelectedGroup(ZuNavigableGroup? group) =>
        group.Alive()?.group is { } own && own.Menu.ActiveNavigableGroup == own;

    protected override void OnStart()
    {
        // A config with dynamic flags gets its buttons even if unmet now, because FollowCondition
        // lets them appear later.
        foreach (var config in tabs)
            if (config.buildFlags.MeetsCondition || config.buildFlags.HasDynamicFlags) AddTab(config);
        if (_tabInstances.GetLastElementOrDefault()?.VerticalButton.SelectorButton?.SceneObject.Get<LayoutElement>() is { } last)
            last.PreferredWidth = 0f;
        // Must follow the loop above, in which AddTab reads these values.
        _startingAppendValues.Clear();
        UpdateTabInternal(instant: false);
    }

    /// <summary>The next time, the list of songs comes without what nobody looks at.</summary>
    protected override void OnDisable()
    {
        // UpdateTabInternal puts the selected tab's templates back once this runs again with the
        // panel shown.
        if (tabPanelDisplay.IsAlive()) tabPanelDisplay.templates = [];
    }

    protected override void OnUpdate()
    {
        UpdateTabInternal(instant: false);
        UpdateTutorial();
        EnterPanel();
    }

    /// <summary>Who opened the panel with a key goes on in it, as soon as it is there.</summary>
    private void EnterPanel()
    {
        // Closing the panel before it could be entered cancels the wish. Otherwise it lasts over
        // as many frames as the panel needs to offer a first element.
        _wantsSelection &= IsPanelShown;
        if (!_wantsSelection || childrenGroup?.group?.GetDefaultNavigable() is not { } first) return;
        _wantsSelection = false;
        first.BecomeSelected();
    }

    private static bool IsBelow(SceneObject o, ZuNavigableGroup? group) => group.IsAlive() && o.Transform.IsChildOf(group.Transform);

    private void UpdateTabInternal(bool instant)
    {
        if (SelectedTab is not { } selected) return;
        foreach (var tab in _tabInstances) UpdateButton(tab, tab == selected, instant);
        // While the panel closes, it stays as it is.
        if (IsPanelShown && tabPanelDisplay.IsAlive()) tabPanelDisplay.templates = selected.Config.templates;
        if (!title.IsAlive()) return;
        title.SetTranslation(selected.Translation);
        title.TextToAppend = selected.AppendString;
    }

    private static void UpdateButton(TabInstance tab, bool isSelected, bool instant)
    {
        // Works on the button of the current screen shape only; the other one is left untouched.
        var (navigable, dot) = tab.ActiveButton;
        if (!navigable.IsAlive()) return;
        navigable.forceExpanded = isSelected && IsPanelShown;
        navigable.canBeDefaultNavigable = isSelected;
        navigable.disableHorizontalNavigabilityFromDifferentGroup = !isSelected;
        // The dot for unlocks goes out while its button is selected. The one for filters stays as
        // long as a sorter setting differs from its default, and other tabs show none.
        dot.Alive()?.SetActiveIfNeeded(tab.Config.name switch
        {
            TabNames.LevelUnlocks => HasNewUnlocks && !navigable.IsSelected,
            TabNames.TrackFilter => !TrackSorterSettings.CurrentValuesAreDefault,
            _ => false,
        });
        if (!navigable.IsSelected) return;
        navigable.Animator.SetBoolIfNeeded(ShowCloseHash, navigable.forceExpanded);
        if (!instant) return;
        navigable.Animator.SetLayerWeight("ShowClose", navigable.forceExpanded ? 1f : 0f);
        LayoutRebuilder.MarkForRebuild(navigable.RectTransform);
    }

    /// <summary>
    /// Needs both a level other than the one at which the tab was last opened and a non-empty list
    /// of unseen unlocks. Opened at 5 and now at 6 passes the first test; opened at 6 does not.
    /// </summary>
    private static bool HasNewUnlocks => PlayerSettingsData.Instance is { } settings &&
        settings.OpenedUnlockTabAtLevel.GetValue() != settings.DisplayLevel.GetValue() && settings.UnseenUnlocks?.Value is { Length: > 0 };

    /// <summary>Explains the panel to who has stayed in it for a moment.</summary>
    private void UpdateTutorial()
    {
        // With touch no group need be selected, so there an open tab is enough.
        var isHeld = HasSelectedGroup(childrenGroup) || HasSelectedGroup(buttonsGroup) || HasSelectedGroup(buttonsVerticalGroup) ||
            (ZuInputModule.ActiveNavModeIsTouch && OpenTab != null);
        // It speaks of filters.
        if (!isHeld || SelectedTab?.Config.name != TabNames.TrackFilter)
        {
            (_sidePanelTimer, _checkedSideTuteForChangeCount) = (0f, null);
            return;
        }
        // Capped at the limit, so 0.30 plus a frame of 0.05 gives 0.33 and the test below stays
        // passed until a reset.
        _sidePanelTimer = MathF.Min(_sidePanelTimer + Clock.UnscaledDelta, SecondsBeforeTutorial);
        // Without the change count the next message would be requested every frame; now it is once
        // per change.
        if (_sidePanelTimer < SecondsBeforeTutorial || _checkedSideTuteForChangeCount == TutorialMessages.ChangeCount) return;
        _checkedSideTuteForChangeCount = TutorialMessages.ChangeCount;
        if (TutorialMessages.ShowTutorial(TutorialMessages.GetNextUnseenMessagesForConditionName(TutorialCondition)))
            ZuSelectionListMenu.Instance?.OpenSidePanel();
    }
}
