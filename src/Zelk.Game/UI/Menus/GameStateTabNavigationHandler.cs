namespace Zelk.UI;

/// <summary>
/// Keeps a row of tabs in step with the states that they lead to: what belongs to a tab is seen while its state is
/// active, and whoever steps into the row comes to the active tab.
/// </summary>
public sealed class GameStateTabNavigationHandler : Behaviour
{
    /// <summary>Shows the title of the active tab.</summary>
    public TranslatedText? headerTextComponent;

    /// <summary>The tabs lie below it.</summary>
    public string? rootState;
    public GameStateObjects[] gameStates = [];

    [NotStored] private Dictionary<SceneObject, ObjectWithStates>? objectWithStates;

    public struct GameStateObjects
    {
        public string stateName;

        /// <summary>Seen only with this tab, or with another one that wants it too.</summary>
        public SceneObject[] toEnable;
        public ZuNavigable? navigableTabButton, navigableTabButtonVertical;
        public string? headerTranslation;
    }

    private sealed class ObjectWithStates
    {
        public readonly List<string> stateNames = [];

        public bool AnyMatch(GameState? root) =>
            GameStates.ActiveChildStateWithMatchingName(root, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(stateNames)) != null;
    }

    public void UpdateState()
    {
        objectWithStates ??= CollectObjects();
        var root = GameStates.FindRelativeToDeepestState(rootState) ?? GameStates.Root;
        foreach (var (o, states) in objectWithStates)
            if (o.IsAlive()) o.SetActiveIfNeeded(states.AnyMatch(root));
        UpdateNavigables(selectNewTabButtonIfAlreadySelectingTabButton: true);
        if (SceneObject.FindInAncestors<ZelkMenu>() is { ShouldBeOpen: true } menu &&
            ZuInputModule.Instance is not { NavigationModeThisFrame: ZuInputModule.NavigationMode.Touch })
            UIUtils.SelectedObject = menu.DefaultSelectedObject;
        foreach (var tab in gameStates)
        {
            if (!IsActive(tab)) continue;
            if (headerTextComponent.IsAlive()) headerTextComponent.Translation = tab.headerTranslation;
            return;
        }
    }

    /// <summary>From the row all tabs can be reached, from elsewhere only the active one.</summary>
    public void UpdateNavigables(bool selectNewTabButtonIfAlreadySelectingTabButton)
    {
        var isInRow = false;
        foreach (var tab in gameStates)
        {
            var isActive = IsActive(tab);
            isInRow |= Expand(tab.navigableTabButton, isActive) | Expand(tab.navigableTabButtonVertical, isActive);
        }
        foreach (var tab in gameStates)
        {
            Open(tab.navigableTabButton);
            Open(tab.navigableTabButtonVertical);
        }

        void Open(ZuNavigable? button)
        {
            if (!button.IsAlive()) return;
            button.navigable = isInRow || button.forceExpanded;
            if (isInRow && selectNewTabButtonIfAlreadySelectingTabButton && button.forceExpanded) button.BecomeSelected();
        }
    }

    protected override void OnEnable()
    {
        GameState.OnAnyStateChanged += OnStateChanged;
        UpdateState();
    }

    protected override void OnDisable() => GameState.OnAnyStateChanged -= OnStateChanged;

    protected override void OnUpdate() => UpdateNavigables(selectNewTabButtonIfAlreadySelectingTabButton: false);

    private static bool IsActive(in GameStateObjects tab) => GameStates.ActiveGameStateMatchesName(tab.stateName) != null;

    /// <returns>Whether the player is on the button.</returns>
    private static bool Expand(ZuNavigable? button, bool isActive)
    {
        if (!button.IsAlive()) return false;
        button.forceExpanded = isActive;
        return button.IsSelected;
    }

    private Dictionary<SceneObject, ObjectWithStates> CollectObjects()
    {
        var found = new Dictionary<SceneObject, ObjectWithStates>();
        foreach (var tab in gameStates)
            foreach (var o in tab.toEnable)
            {
                if (!o.IsAlive()) continue;
                if (!found.TryGetValue(o, out var states)) found[o] = states = new ObjectWithStates();
                states.stateNames.Add(tab.stateName);
            }
        return found;
    }

    private void OnStateChanged(GameState state) => UpdateState();
}
