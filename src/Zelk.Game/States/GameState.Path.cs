namespace Zelk.States;

public partial class GameState
{
    // Whether a state is active is asked far more often than it changes: the answer holds until one of these moves.
    private static int _activeChildChangeCount = 1;
    private static int _desiredChildChangeCount = 1;

    private int _isActiveCheckedForChangeCount, _isDesiredCheckedForChangeCount;
    private bool _isActiveCache, _isDesiredCache;
    private int _activeChildIndex, _desiredChildIndex;

    /// <summary>Out of range for none.</summary>
    public int ActiveChildIndex
    {
        get => _activeChildIndex;
        protected set
        {
            if (_activeChildIndex == value) return;
            PreviousChildIndex = _activeChildIndex;
            _activeChildIndex = value;
            _activeChildChangeCount++;
        }
    }

    /// <summary>The child that was active before, while this state has stayed active.</summary>
    public int? PreviousChildIndex { get; private set; }

    public int DesiredChildIndex
    {
        get => _desiredChildIndex;
        protected set
        {
            if (Utils.UpdateValue(ref _desiredChildIndex, value)) _desiredChildChangeCount++;
        }
    }

    /// <summary>It lies on the chosen path.</summary>
    public bool IsActive
    {
        get
        {
            if (parentStates == null) return true;
            if (Utils.UpdateValue(ref _isActiveCheckedForChangeCount, _activeChildChangeCount))
                _isActiveCache = IsOnPath(static state => state._activeChildIndex);
            return _isActiveCache;
        }
    }

    /// <summary>It lies on the path that is wanted, though the root may still be on its way.</summary>
    public bool ShouldBeActive
    {
        get
        {
            if (parentStates == null) return true;
            if (Utils.UpdateValue(ref _isDesiredCheckedForChangeCount, _desiredChildChangeCount))
                _isDesiredCache = IsOnPath(static state => state._desiredChildIndex);
            return _isDesiredCache;
        }
    }

    /// <summary>Chooses a child, at once. Only the root takes its time.</summary>
    public virtual void ChangeDesiredActiveChild(int childIndex)
    {
        if (childIndex < 0 || childIndex >= childStates.Length || childIndex == ActiveChildIndex) return;
        ActiveChildIndex = DesiredChildIndex = childIndex;
        if (ActivationCount > 0) CheckIsActiveChangedOnAllChildren();
    }

    public GameState GetDeepestActiveState()
    {
        var state = this;
        while (GameStates.GetActiveChild(state) is { } child) state = child;
        return state;
    }

    /// <summary>The menu that lies deepest on the chosen path below this state, or its own.</summary>
    public ZelkMenu? GetDeepestActiveZelkMenu() =>
        GameStates.GetActiveChild(this)?.GetDeepestActiveZelkMenu() ?? GameStates.GetMenu(this);

    /// <summary>Chooses the way to this state, but no further up than the given one.</summary>
    public void BecomeActiveUntilGameState(GameState? untilState)
    {
        for (var depth = stateDepth - 1; depth >= 0; depth--)
        {
            var parent = allStatesUpIncludingMe[depth];
            parent.ChangeDesiredActiveChild(allStatesUpIncludingMe[depth + 1].siblingIndex);
            if (parent == untilState) return;
        }
    }

    private bool IsOnPath(Func<GameState, int> chosenBy)
    {
        for (var depth = stateDepth - 1; depth >= 0; depth--)
            if (chosenBy(allStatesUpIncludingMe[depth]) != allStatesUpIncludingMe[depth + 1].siblingIndex) return false;
        return true;
    }
}
