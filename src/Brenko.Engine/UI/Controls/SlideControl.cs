namespace Brenko.Engine;

/// <summary>A number that is chosen by dragging a handle along a track, by a press beside it, or in steps.</summary>
public abstract class SlideControl : Selectable, IPotentialDragHandler, IDragHandler
{
    [Stored] private RectTransform? _handle;
    [Stored] private SlideDirection _direction;
    [Stored] private float _value;
    [Stored] private UiEvent<float> _valueChanged = new();

    private float _heldAt;

    public RectTransform? Handle { get => _handle.Alive(); set => Change(ref _handle, value); }
    public SlideDirection Direction { get => _direction; set => Change(ref _direction, value); }

    /// <summary>A change is told to the listeners before the setter returns.</summary>
    public float Value { get => _value; set => Set(value, notify: true); }

    public UiEvent<float> ValueChanged => _valueChanged;

    /// <summary>By how much a step of the keys changes the value.</summary>
    protected abstract float Step { get; }

    public void SetValueWithoutNotify(float value) => Set(value, notify: false);

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        if (!CanDrag(eventData)) return;
        _heldAt = SlideTrack.HeldAt(_handle, eventData, _direction);
        if (_heldAt == 0f) Follow(eventData, _heldAt);
    }

    public void OnPotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public void OnDrag(PointerEventData eventData)
    {
        if (CanDrag(eventData)) Follow(eventData, _heldAt);
    }

    public override void OnMove(AxisEventData eventData)
    {
        var sign = GetStepSign(eventData.MoveDirection);
        if (sign == 0)
        {
            base.OnMove(eventData);
            return;
        }
        Value += sign * Step;
        eventData.Use();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Set(_value, notify: false);
        ShowValue();
    }

    /// <returns>1 when the move leads up the value, -1 down, 0 when it leads elsewhere or nobody may change the value.</returns>
    protected int GetStepSign(MoveDirection move) => IsActiveAndEnabled && IsInteractable() ? _direction.StepOf(move) : 0;

    /// <summary>The nearest value that can be chosen.</summary>
    protected abstract float Limit(float value);

    protected abstract void ShowValue();

    /// <summary>Takes the value to where the pointer is.</summary>
    /// <param name="heldAt">Where the handle is held, from its middle.</param>
    protected abstract void Follow(PointerEventData eventData, float heldAt);

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Set(_value, notify: true);
        ShowValue();
    }

    private bool CanDrag(PointerEventData eventData) =>
        IsActiveAndEnabled && IsInteractable() && eventData.Button == PointerButton.Left;

    private void Set(float value, bool notify)
    {
        value = Limit(value);
        if (_value == value) return;
        _value = value;
        ShowValue();
        if (notify) _valueChanged.Invoke(value);
    }
}
