namespace Zelk.UI;

/// <summary>
/// Opens one small panel at a time beside a control of its menu: a list of values, an explanation. It closes when the
/// player turns to something else.
/// </summary>
public sealed partial class ZuPopoutControlHandler : Behaviour
{
    private static readonly List<ZuPopoutControlHandler> _activePopoutHandlers = [];

    /// <summary>Can't be used while a panel that wants it is open.</summary>
    public CanvasGroup[] disableInteractivityOnGroups = [];

    /// <summary>Holds the panels.</summary>
    public RectTransform? container;

    /// <summary>Where panels may stand on screens that are higher than wide, and how far right.</summary>
    public RectTransform? containerPortrait;
    public float portraitXOffset;

    private readonly List<PopoutInstance> _instances = [];
    [NotStored] private ParentComponentGetter<ZuNavigableGroup> _parentGroup;

    static ZuPopoutControlHandler() => StaticState.OnReset(_activePopoutHandlers.Clear);

    /// <summary>A panel that was made once and is shown again and again.</summary>
    public sealed class PopoutInstance(SceneObject template, SceneObject sceneObject)
    {
        public readonly SceneObject template = template;
        public readonly SceneObject sceneObject = sceneObject;

        /// <summary>The control that it stands beside.</summary>
        public Transform? followTransform;
        public bool shouldDisableGroupInteractivity;

        /// <summary>Stays when nothing is selected.</summary>
        public bool allowNoSelection;

        /// <summary>Clear it to lay the panel out anew.</summary>
        public bool hasRebuiltLayout;
        public bool canUseAltPosition;

        /// <summary>Where a preview of a track is to be seen from while the panel is open.</summary>
        public CameraOverrideState? cameraOverrideState;
        public Action? onPopoutClose;

        public RectTransform Transform => sceneObject.RectTransform!;
    }

    /// <summary>The one that opened its panel last.</summary>
    public static ZuPopoutControlHandler? ActivePopoutHandler => _activePopoutHandlers.Count > 0 ? _activePopoutHandlers[^1] : null;

    public static PopoutInstance? ActivePopoutInstance => ActivePopoutHandler?.ActiveInstance;

    public static bool ActivePopoutHasNavigables =>
        ActivePopoutInstance?.sceneObject.FindInDescendants<ZuNavigable>() is { IsActiveAndEnabled: true };

    [field: NotStored] public PopoutInstance? ActiveInstance { get; private set; }

    /// <summary>The group that the panels' controls belong to.</summary>
    public ZuNavigableGroup? ParentNavGroup => _parentGroup.GetValue(container);

    public bool IsFollowingTransform(Transform? transform) => transform.IsAlive() && ActiveInstance?.followTransform == transform;

    public PopoutInstance? GetOrCreateForTemplate(SceneObject? template)
    {
        if (!template.IsAlive()) return null;
        foreach (var known in _instances)
            if (known.template == template) return known;
        var made = SceneObject.Instantiate(template, container);
        for (var i = 0; i < made.Transform.ChildCount; i++)
            made.Transform.GetChild(i).SceneObject.Layer = container!.SceneObject.Layer;
        var instance = new PopoutInstance(template, made);
        _instances.Add(instance);
        return instance;
    }

    public PopoutInstance? SetupPopout(
        SceneObject? template, Transform? followTransform, bool shouldDisableGroupInteractivity = false,
        bool allowNoSelection = false, Action? onClose = null, bool canUseAltPosition = false)
    {
        var instance = GetOrCreateForTemplate(template);
        if (instance != ActiveInstance) DisableActivePopoutInternal(revertSelection: false);
        ActiveInstance = instance;
        if (instance == null) return null;
        instance.followTransform = followTransform.Alive()?.IsChildOf(Transform) == true ? followTransform : null;
        (instance.shouldDisableGroupInteractivity, instance.allowNoSelection) = (shouldDisableGroupInteractivity, allowNoSelection);
        (instance.onPopoutClose, instance.canUseAltPosition, instance.cameraOverrideState) = (onClose, canUseAltPosition, null);
        if (!_activePopoutHandlers.Contains(this)) _activePopoutHandlers.Add(this);
        UpdatePopoutToMatchTransform();
        if (instance.sceneObject.FindInDescendants<ZuNavigable>() != null) ParentNavGroup?.BecomeSelected();
        return instance;
    }

    /// <summary>Closes the panel and goes back to its control.</summary>
    public void DisableActivePopout() => DisableActivePopoutInternal(revertSelection: true);

    public void DisableActivePopoutInternal(bool revertSelection)
    {
        if (ActiveInstance is not { } closing) return;
        if (revertSelection && HadSelection(closing)) closing.followTransform.Alive()?.SceneObject.FindInAncestors<ZuNavigable>()?.BecomeSelected();
        _activePopoutHandlers.Remove(this);
        SetGroupsInteractable(true);
        // Forgotten first: who hears of it may open another one.
        ActiveInstance = null;
        var onClose = closing.onPopoutClose;
        closing.onPopoutClose = null;
        closing.sceneObject.Alive()?.SetActive(false);
        onClose?.Invoke();
    }

    protected override void OnLateUpdate()
    {
        if (ActiveInstance is { } open && open.followTransform is not null && !IsStillWanted(open)) CloseForSomethingElse();
        UpdatePopoutToMatchTransform();
    }

    /// <summary>A panel goes with its menu: left open out of sight, it would take the next Cancel.</summary>
    protected override void OnDisable() => DisableActivePopoutInternal(revertSelection: false);

    private static bool HadSelection(PopoutInstance popout) =>
        popout.sceneObject.FindInAncestors<ZelkMenu>()?.LastSelectedSceneObject.Alive()?.Transform.IsChildOf(popout.Transform) == true;

    private bool IsStillWanted(PopoutInstance popout)
    {
        if (popout.followTransform.Alive() is not { SceneObject.ActiveInHierarchy: true } followed) return false;
        var selected = ParentNavGroup is { IsMenuInputActive: false } ? null : UIUtils.SelectedObject.Alive()?.Transform;
        if (selected != null) return selected.IsChildOf(followed) || selected.IsChildOf(popout.Transform);
        if (ZuInputModule.Instance.Alive() is not { NavigationModeThisFrame: ZuInputModule.NavigationMode.Touch }) return popout.allowNoSelection;
        foreach (var touch in InputMapping.GetTouches())
            if (ZuInputModule.GetSceneObjectForPointerId(touch.id)?.Transform is { } touched &&
                !touched.IsChildOf(followed) && !touched.IsChildOf(popout.Transform)) return false;
        return true;
    }

    private void CloseForSomethingElse()
    {
        DisableActivePopoutInternal(revertSelection: false);
        if (ZuInputModule.Instance.Alive() is { NavigationModeLastFrame: ZuInputModule.NavigationMode.Mouse } module)
            module.CurrentFocusedSceneObject.Alive()?.FindInAncestors<ZuNavigable>()?.BecomeSelected();
    }

    private void SetGroupsInteractable(bool interactable)
    {
        foreach (var group in disableInteractivityOnGroups)
            if (group.IsAlive() && group.Interactable != interactable) group.Interactable = interactable;
    }
}
