namespace Zelk.States;

/// <summary>
/// One place of the game that the player can be at: a screen, a menu, a play. States form a tree, in which each one has
/// chosen one of its children, and those on the chosen path are active. A state goes by its object's name.
/// </summary>
public partial class GameState : Component
{
    /// <summary>Root first, nearest last; none for the root.</summary>
    [NotStored] public List<GameState>? parentStates;

    /// <summary>Each at the index of its depth.</summary>
    [NotStored] public List<GameState> allStatesUpIncludingMe = [];
    [NotStored] public GameState[] childStates = [];
    [NotStored] public int stateDepth;
    [NotStored] public int siblingIndex;

    /// <summary>Open exactly while the state is active.</summary>
    [NotStored] public ZelkMenuGroup? menuGroup;

    private string? _stateName;
    private bool _wasActive;

    static GameState() => StaticState.OnReset(static () =>
    {
        OnAnyStateChanged = null;
        OnStateBecameActive = null;
        LastStateChangeAtUnscaledTime = 0.0;
        _activeChildChangeCount = _desiredChildChangeCount = 1;
    });

    /// <summary>The deepest state of a new path became active.</summary>
    public static event Action<GameState>? OnAnyStateChanged;

    public static event Action<GameState>? OnStateBecameActive;

    public event Action<bool>? OnActiveChanged;

    public static double LastStateChangeAtUnscaledTime { get; private set; }

    public GameStateConfig.Config Config { get; set; }

    public string StateName => _stateName ??= SceneObject.Name;

    /// <summary>How often the state has become active.</summary>
    public int ActivationCount { get; private set; }

    public virtual GameStateActivationAbility CanBecomeActive() => GameStateActivationAbility.Ready;

    public virtual GameStateActivationAbility CanBecomeInactive() => GameStateActivationAbility.Ready;

    /// <summary>The player was to come here, and the root has given it up.</summary>
    public virtual void OnGivenUp()
    {
    }

    /// <summary>Once a frame, from the root down.</summary>
    public virtual void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        ReactTo(shouldBeOpen);
        menuGroup.SetShouldBeOpen(shouldBeOpen, closeMenusImmediately);
        for (var i = 0; i < childStates.Length; i++)
            childStates[i].UpdateGameState(shouldBeOpen && i == ActiveChildIndex, closeMenusImmediately);
    }

    /// <summary>Tells this state and all below it, parents first, whether they are active now.</summary>
    public void CheckIsActiveChangedOnAllChildren()
    {
        ReactTo(IsActive);
        foreach (var child in childStates) child.CheckIsActiveChangedOnAllChildren();
    }

    /// <summary>Leads here in a moment, from wherever a developer is.</summary>
    public void DebugBecomeActive() => RootGameState.DebugBecomeActive(this);

    /// <summary>Its menu group has just been bound to it.</summary>
    public virtual void SetupMenu()
    {
    }

    protected virtual void OnBecameActive()
    {
    }

    protected virtual void OnBecameInactive()
    {
    }

    private void ReactTo(bool isActive)
    {
        if (!Utils.UpdateValue(ref _wasActive, isActive)) return;
        if (isActive)
        {
            ActivationCount++;
            LastStateChangeAtUnscaledTime = Clock.UnscaledNow;
            if (GameStates.GetActiveChild(this) == null)
            {
                Log.Info($"Now at {StateName}.");
                OnAnyStateChanged?.Invoke(this);
            }
            OnStateBecameActive?.Invoke(this);
            OnBecameActive();
        }
        else
        {
            PreviousChildIndex = null;
            OnBecameInactive();
        }
        OnActiveChanged?.Invoke(isActive);
    }

    public enum GameStateActivationAbility
    {
        /// <summary>Ask again in the next frame.</summary>
        NotReady = 0,

        /// <summary>The change is given up.</summary>
        Unable = 1,
        Ready = 2,
    }
}
