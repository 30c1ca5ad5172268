namespace Zelk.UI;

/// <summary>What is selected, and the commands that every menu knows.</summary>
public partial class ZelkMenu
{
    protected const float OpenEnoughForInput = 0.9f;
    private const float SecondsWithoutSelection = 0.1f;

    [NotStored] private SceneObject? _lastSelectedSceneObject;
    [NotStored] private SceneObject? _cancelConsumedBy;

    /// <summary>Some menu had something selected at that time.</summary>
    protected static float LastHadSelectionAtTime { get; set; }

    /// <summary>It takes input now.</summary>
    public virtual bool InputIsActive => InAmount > OpenEnoughForInput && InputInFocus;

    /// <summary>No other menu and no change of screens takes its input away.</summary>
    public virtual bool InputInFocus
    {
        get
        {
            if (DesiredInAmount == 0f) return false;
            if (GameStateManager.Instance is not { } manager) return true;
            if (manager.ScreenTransitioner.IsTransitioning) return false;
            if (manager.CurrentOverrideMenu is { } over) return over == this;
            // States above the present one may show their menus too.
            return MenuGroup == null || manager.CurrentMenu is not { } current || current == this;
        }
    }

    /// <summary>What somebody who steps begins with.</summary>
    public virtual SceneObject? DefaultSelectedObject
    {
        get
        {
            var asked = ActiveNavigableGroup ?? DefaultNavigableGroup;
            if (asked?.GetDefaultNavigable() is { } navigable) return navigable.SceneObject;
            for (var i = _navigableGroups.Count - 1; i >= 0; i--)
                if (_navigableGroups[i] != asked && _navigableGroups[i].GetDefaultNavigable() is { } other) return other.SceneObject;
            return null;
        }
    }

    public SceneObject? LastSelectedSceneObject
    {
        get => _lastSelectedSceneObject.Alive() ?? DefaultSelectedObject;
        set => _lastSelectedSceneObject = value;
    }

    public void OnNavigableSelected(ZuNavigableGroup.Group group, ZuNavigable navigable) =>
        (ActiveNavigableGroup, LastSelectedNavigable) = (group, navigable);

    /// <summary>The player goes on in that group.</summary>
    public void MakeGroupActive(ZuNavigableGroup.Group group)
    {
        _lastSelectedSceneObject = null;
        (ActiveNavigableGroup, LastSelectedNavigable) = (group, null);
        UIUtils.SelectedObject = null;
    }

    /// <summary>The next selection is the menu's usual one, wherever the player left off or went from here.</summary>
    public virtual void BeginAnew()
    {
        if (UIUtils.SelectedObject is { } selected && selected.Transform.IsChildOf(Transform)) UIUtils.SelectedObject = null;
        (_lastSelectedSceneObject, LastSelectedNavigable, ActiveNavigableGroup) = (null, null, DefaultNavigableGroup);
        foreach (var group in _navigableGroups) group.LastSelectedChild = null;
        using var all = ListPool<ZuNavigable>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(all.List, inactiveToo: true);
        foreach (var navigable in all.List) navigable.ForgetUse();
    }

    /// <summary>A control has used Cancel in this frame: it does not lead out of the menu as well.</summary>
    public void ConsumedCancel(SceneObject by) => _cancelConsumedBy = by;

    protected virtual void UpdateInputSelection()
    {
        if (InputIsActive)
        {
            RecoverInputSelection();
            CheckInputTriggeredOnNavigables();
            if (ZuNavigable.CanUseShortcut && WantsToExit())
            {
                ZuNavigable.UsedShortcut();
                ExitButtonPressed();
            }
        }
        _cancelConsumedBy = null;
    }

    protected virtual void UpdateInputChecks()
    {
        if (!ZuNavigable.CanUseShortcut) return;
        if (InputMapping.GetKeyDown(ZelkCommands.MenuTabLeft)) ShoulderButtonPressedInDirection(-1);
        else if (InputMapping.GetKeyDown(ZelkCommands.MenuTabRight)) ShoulderButtonPressedInDirection(1);
    }

    /// <summary>For menus with tabs.</summary>
    protected virtual void ShoulderButtonPressedInDirection(int direction)
    {
    }

    /// <summary>The player can see it here and do something with it.</summary>
    protected virtual bool IsValidInputTransform(SceneObject? selected) =>
        selected.Alive()?.Get<ZuNavigable>() is { } navigable && navigable.IsNavigable() && navigable.Transform.IsChildOf(Transform);

    /// <summary>
    /// Gives somebody who steps something to step from, wherever they left off. Whoever points needs nothing selected.
    /// </summary>
    protected virtual void RecoverInputSelection()
    {
        if (!InputIsActive || PlayerServiceManager.Instance?.GetCurrentInputActionSet() == ActionSets.Gameplay ||
            InputMapping.TouchCount > 0 || EventSystem.Current is not { } system ||
            ZuInputModule.Instance.Alive() is { NavigationModeThisFrame: ZuInputModule.NavigationMode.Touch }) return;
        CurrentNavigationType = supportedNavigationType;
        if (supportedNavigationType == NavigationType.None)
        {
            EventSystemHelper.SetSelectedSceneObject(null, this);
            return;
        }

        system.SendNavigationEvents = true;
        var selected = system.SelectedObject is { ActiveInHierarchy: true } current && IsValidInputTransform(current) ? current : null;
        RememberSelection(selected);
        var usesMouse = InputMapping.LastControllerType == GameControllerType.Mouse;
        var usedMouse = InputMapping.PreviousLastControllerType == GameControllerType.Mouse;
        if (usesMouse)
        {
            system.SendNavigationEvents = false;
            if ((!usedMouse && !IsPointedAt(selected)) || IsGone(system.SelectedObject)) EventSystemHelper.SetSelectedSceneObject(null, this);
        }
        else if (usedMouse || selected == null) EventSystemHelper.SetSelectedSceneObject(_lastSelectedSceneObject.Alive(), this);
    }

    /// <summary>What went out of sight below the pointer must not hear the next key.</summary>
    private static bool IsGone(SceneObject? selected) => selected?.Get<ZuNavigable>() is { } navigable && !navigable.IsNavigable();

    private static bool IsPointedAt(SceneObject? selected) => selected != null &&
        ZuInputModule.Instance.Alive()?.CurrentFocusedSceneObject.Alive()?.Transform.IsChildOf(selected.Transform) == true;

    private void RememberSelection(SceneObject? selected)
    {
        if (DefaultSelectedObject == null) LastHadSelectionAtTime = Clock.UnscaledTime;
        if (selected != null)
        {
            _lastSelectedSceneObject = selected;
            LastHadSelectionAtTime = Clock.UnscaledTime;
        }
        // Lists put others in the place of what was selected: they get a moment to select it themselves.
        else if (!IsValidInputTransform(_lastSelectedSceneObject) && Clock.UnscaledTime - LastHadSelectionAtTime > SecondsWithoutSelection)
            _lastSelectedSceneObject = DefaultSelectedObject;
    }

    private void CheckInputTriggeredOnNavigables()
    {
        if (!ZuNavigable.CanUseShortcut) return;
        foreach (var group in _navigableGroups)
            for (var i = 0; i < group.Navigables.Count; i++)
                if (group.Navigables[i].CheckInputTriggered()) return;
    }

    private bool WantsToExit()
    {
        var exits = InputMapping.GetKeyDown(ZelkCommands.Exit) ||
            (cancelDoublesAsExitOnThisMenu && _cancelConsumedBy == null && InputMapping.GetKeyDown(ZelkCommands.Cancel));
        return exits && UIUtils.SelectedObject?.FindInDescendants<InputField>() == null;
    }
}
