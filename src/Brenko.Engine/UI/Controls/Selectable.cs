/*
 * Keeps the flags that decide how a control looks and turns them into a tint. Pointer, selection
 * and group events each change one flag and call ShowState(bool), which derives
 * CurrentSelectionState and passes it to the overridable ShowState that fades the graphic. Nothing
 * is shown while the control is inactive, so OnEnable reads the flags anew and shows the state at
 * once. The selection itself belongs to the EventSystem; HasSelection only mirrors it.
 */
namespace Brenko.Engine;

/// <summary>
/// Something on a canvas that can be selected and used. It shows its state by tinting a graphic; where the player goes
/// from it is set by hand, or by the game.
/// </summary>
[UpdateIn(UpdateGroup.Controls)]
public class Selectable : UIBehaviour,
    IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler, ISelectHandler, IDeselectHandler, IMoveHandler
{
    public enum Transition
    {
        None = 0,
        ColorTint = 1,
    }

    [Stored] private bool _interactable = true;
    [Stored] private Transition _transitionType = Transition.ColorTint;
    [Stored] private Graphic? _targetGraphic;
    [Stored] private ColorBlock _colors = new();

    /// <summary>
    /// The last answer of the groups above, kept so that IsInteractable need not search the
    /// parents. OnEnable, OnGroupChanged and OnParentChanged refresh it; without a group it is
    /// true.
    /// </summary>
    private bool _groupsAllow = true;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            // A control that can no longer be used gives up the selection before its new state is
            // shown.
            if (!value) Deselect();
            ShowState(instant: false);
        }
    }

    public Transition TransitionType
    {
        get => _transitionType;
        set
        {
            _transitionType = value;
            ShowState(instant: true);
        }
    }

    /// <summary>The graphic that shows the state. Without one named, that of the object itself.</summary>
    public Graphic? TargetGraphic
    {
        get => _targetGraphic.Alive() ?? SceneObject.Get<Graphic>();
        set
        {
            // Compares with the named graphic, not with the one the getter falls back to, so
            // naming the object's own graphic still stores it.
            if (_targetGraphic == value) return;
            _targetGraphic = value;
            ShowState(instant: true);
        }
    }

    public ColorBlock Colors
    {
        get => _colors;
        set
        {
            if (_colors == value) return;
            _colors = value;
            ShowState(instant: false);
        }
    }

    /// <summary>Where a step leads from here; null leads nowhere.</summary>
    [field: Stored] public Selectable? SelectOnLeft { get; set; }
    [field: Stored] public Selectable? SelectOnUp { get; set; }
    [field: Stored] public Selectable? SelectOnRight { get; set; }
    [field: Stored] public Selectable? SelectOnDown { get; set; }

    public bool IsPointerInside { get; private set; }

    public bool IsPointerDown { get; private set; }

    public bool HasSelection { get; private set; }

    /// <summary>
    /// The order of the tests is the rank of the states. A selected control that is pressed shows
    /// Pressed; when the pointer slides off with the button held, it falls back to Selected, since
    /// Pressed needs both pointer flags.
    /// </summary>
    public SelectionState CurrentSelectionState =>
        !IsInteractable() ? SelectionState.Disabled
        : IsPointerDown && IsPointerInside ? SelectionState.Pressed
        : HasSelection ? SelectionState.Selected
        : IsPointerInside ? SelectionState.Highlighted
        : SelectionState.Normal;

    /// <summary>It can be used: its own switch and all groups above it say so.</summary>
    public virtual bool IsInteractable() => _interactable && _groupsAllow;

    /// <summary>Makes it the selected object.</summary>
    public virtual void Select() => EventSystem.Current?.SetSelectedObject(SceneObject);

    public virtual void OnPointerEnter(PointerEventData eventData)
    {
        IsPointerInside = true;
        ShowState(instant: false);
    }

    public virtual void OnPointerExit(PointerEventData eventData)
    {
        IsPointerInside = false;
        ShowState(instant: false);
    }

    public virtual void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left) return;
        // Selecting comes before IsPointerDown is set, so the ShowState at the end sees both and
        // settles on Pressed. The press is noted even when the control cannot be used;
        // CurrentSelectionState then still says Disabled.
        if (IsInteractable() && SelectsOnPress) eventData.EventSystem.SetSelectedObject(SceneObject, eventData);
        IsPointerDown = true;
        ShowState(instant: false);
    }

    public virtual void OnPointerUp(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left) return;
        IsPointerDown = false;
        ShowState(instant: false);
    }

    public virtual void OnSelect(BaseEventData eventData)
    {
        HasSelection = true;
        ShowState(instant: false);
    }

    public virtual void OnDeselect(BaseEventData eventData)
    {
        HasSelection = false;
        ShowState(instant: false);
    }

    public virtual void OnMove(AxisEventData eventData)
    {
        var next = eventData.MoveDirection switch
        {
            MoveDirection.Left => SelectOnLeft,
            MoveDirection.Up => SelectOnUp,
            MoveDirection.Right => SelectOnRight,
            MoveDirection.Down => SelectOnDown,
            _ => null,
        };
        // This catches null as well as an inactive neighbour. The search does not go on past it,
        // and the event stays unused.
        if (next is not { IsActiveAndEnabled: true }) return;
        eventData.SelectedObject = next.SceneObject;
        eventData.Use();
    }

    internal void OnGroupChanged()
    {
        var allow = CanvasGroup.FindAbove(Transform)?.AllowsInteraction() ?? true;
        // An unchanged answer ends here, so a change further up does not start a needless fade.
        if (allow == _groupsAllow) return;
        _groupsAllow = allow;
        ShowState(instant: false);
    }

    /// <summary>A pressed control becomes the selected one. A game with its own navigation decides that itself.</summary>
    [field: Stored] public bool SelectsOnPress { get; set; } = true;

    protected internal override void OnEnable()
    {
        _groupsAllow = CanvasGroup.FindAbove(Transform)?.AllowsInteraction() ?? true;
        // The selection may have changed while the control was off, so it is asked for and not
        // remembered.
        HasSelection = EventSystem.Current?.SelectedObject == SceneObject;
        IsPointerDown = false;
        ShowState(instant: true);
    }

    protected internal override void OnDisable()
    {
        Deselect();
        IsPointerInside = IsPointerDown = HasSelection = false;
        // Takes the tint off at once and speaks to the graphic directly, because ShowState(bool)
        // does nothing for an inactive control.
        TargetGraphic?.CrossFadeColor(Color.White, 0f);
    }

    protected internal override void OnParentChanged() => OnGroupChanged();

    protected internal override void OnAnimated() => ShowState(instant: true);

    protected virtual void ShowState(SelectionState state, bool instant)
    {
        if (_transitionType != Transition.ColorTint) return;
        var color = _colors[state];
        // The factor scales red, green and blue but leaves alpha alone: (0.4, 0.4, 0.4, 0.5) with
        // a factor of 2 becomes (0.8, 0.8, 0.8, 0.5).
        var factor = _colors.colorMultiplier;
        TargetGraphic?.CrossFadeColor(
            new Color(color.r * factor, color.g * factor, color.b * factor, color.a), instant ? 0f : _colors.fadeDuration);
    }

    private void ShowState(bool instant)
    {
        if (IsActiveAndEnabled) ShowState(CurrentSelectionState, instant);
    }

    private void Deselect()
    {
        // Only its own selection is cleared; switching off one control must not take the selection
        // from another.
        if (EventSystem.Current is { } system && system.SelectedObject == SceneObject) system.SetSelectedObject(null);
    }
}
