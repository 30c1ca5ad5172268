namespace Zelk.UI;

/// <summary>
/// The list of the values that drops out of a control. Pointing at a value chooses it for the time being; leaving the
/// list or going back brings the old one back. All controls share one list, which goes to whoever opened it last.
/// </summary>
public partial class ZuNavigableOptionPopout : UIBehaviour
{
    private static readonly List<(ZuNavigableOptionPopout Template, ZuNavigableOptionPopout Instance)> _instances = [];
    private static readonly List<ZuNavigableOptionPopout> _waitingForCleanUp = [];

    public float offsetPerItemDefault = 60f, offsetPerItemScaled = 90f;
    public int maxVisibleCount = 6;

    /// <summary>Becomes as wide as the label of the control.</summary>
    public RectTransform? widthContainer;

    /// <summary>Lies behind the chosen value.</summary>
    public RectTransform? selectedItemBacking;

    /// <summary>Tell that there are values past the rows.</summary>
    public SceneObject? moreAbove, moreBelow;

    private readonly List<ZuNavigableOptionMultiChoice.OptionItemInstance> _visibleOptions = [];
    [NotStored] private RectTransform? _optionItemsContainer;
    [NotStored] private State _state;

    static ZuNavigableOptionPopout() => StaticState.OnReset(static () =>
    {
        _instances.Clear();
        _waitingForCleanUp.Clear();
    });

    /// <summary>Where the list stands: around the control, or with its first or its last value over it.</summary>
    public enum Alignment
    {
        Middle = 0,
        Top = 1,
        Bottom = 2,
    }

    private struct State
    {
        public int valueWhenActivated;
        public float accumulatedCursorMovement;
        public Vector2? lastCursorPos;
        public bool isDraggingPopout;
        public bool isPointerOnRows;
        public bool hasCorrectedCursorPosition;

        /// <summary>The value in the highest row, counted from the first one.</summary>
        public int? firstRow;
    }

    [field: NotStored] public ZuNavigableOptionMultiChoice? AssignedTo { get; private set; }

    public float OffsetPerItem => ZelkGame.ScaleUI ? offsetPerItemScaled : offsetPerItemDefault;

    private RectTransform Rect => (RectTransform)Transform;

    public static void ActivatePopout(ZuNavigableOptionMultiChoice? forMultiChoice, ZuNavigableOptionPopout? template)
    {
        if (!forMultiChoice.IsAlive() || !template.IsAlive() || forMultiChoice.ActivePopout != null) return;
        var instance = _instances.Find(pair => pair.Template == template).Instance.Alive();
        if (instance == null)
        {
            instance = SceneObject.Instantiate(template, forMultiChoice.Transform);
            _instances.Add((template, instance));
        }
        else
        {
            if (instance.AssignedTo != null) instance.Deactivate();
            // It closed with its screen and is wanted again before that was cleaned up.
            _waitingForCleanUp.Remove(instance);
            instance.Transform.SetParent(forMultiChoice.Transform);
        }
        instance._state = new State { valueWhenActivated = forMultiChoice.TargetIndex };
        instance.Assign();
        instance.SceneObject.SetActive(true);
    }

    public void Deactivate()
    {
        SceneObject.SetActiveIfNeeded(false);
        Transform.SetParent(null);
        AssignedTo = null;
    }

    public void Revert() => AssignedTo.Alive()?.SetValueInstantly(_state.valueWhenActivated);

    public void RevertAndDeactivate()
    {
        Revert();
        Deactivate();
    }

    protected override void OnCreated() => MakeRows();

    protected override void OnUpdate() => UpdateList();

    protected override void OnLateUpdate() => UpdateList();

    protected override void OnDisable()
    {
        if (!AssignedTo.IsAlive() || _waitingForCleanUp.Contains(this)) return;
        if (_waitingForCleanUp.Count == 0) EarliestExecutionOrder.OnUpdate += ClearPopouts;
        _waitingForCleanUp.Add(this);
    }

    /// <summary>Those whose screen has closed under them.</summary>
    private static void ClearPopouts()
    {
        EarliestExecutionOrder.OnUpdate -= ClearPopouts;
        foreach (var popout in _waitingForCleanUp)
            if (popout.Alive()?.AssignedTo != null) popout.RevertAndDeactivate();
        _waitingForCleanUp.Clear();
    }

    private void Assign()
    {
        AssignedTo = SceneObject.FindInAncestors<ZuNavigableOptionMultiChoice>();
        MakeRows();
        ClearItemCache();
        if (widthContainer.IsAlive() && AssignedTo?.optionItem.Alive()?.RectTransform is { } label)
            widthContainer.SetSize(0, label.Rect.width);
        if (Transform.Parent!.SceneObject.FindInAncestors<Canvas>() is { } canvas && SceneObject.Get<Canvas>() is { } own)
        {
            own.SortingLayer = canvas.SortingLayer;
            SceneObject.Layer = canvas.SceneObject.Layer;
        }
        UpdateItems();
    }

    private void UpdateList()
    {
        if (!AssignedTo.IsAlive() || UIUtils.SelectedObject == null)
        {
            Deactivate();
            return;
        }
        UpdateScrolling();
        UpdateItems();
    }
}
