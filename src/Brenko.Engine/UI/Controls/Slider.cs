namespace Brenko.Engine;

/// <summary>Chooses a number between two others with a handle, a filled part, or both.</summary>
public class Slider : Selectable, IPotentialDragHandler, IDragHandler
{
    private const float StepsFromEndToEnd = 10f;

    [Stored] private RectTransform? _fill, _handle;
    [Stored] private SlideDirection _direction;
    [Stored] private float _minValue, _maxValue = 1f, _value;
    [Stored] private bool _wholeNumbers;
    [Stored] private UiEvent<float> _valueChanged = new();

    private float _heldAt;

    public RectTransform? Fill { get => _fill; set => Change(ref _fill, value); }
    public RectTransform? Handle { get => _handle; set => Change(ref _handle, value); }
    public SlideDirection Direction { get => _direction; set => Change(ref _direction, value); }
    public float MinValue { get => _minValue; set => Change(ref _minValue, value); }
    public float MaxValue { get => _maxValue; set => Change(ref _maxValue, value); }
    public bool WholeNumbers { get => _wholeNumbers; set => Change(ref _wholeNumbers, value); }

    /// <summary>A change is told to the listeners before the setter returns.</summary>
    public float Value { get => _value; set => Set(value, notify: true); }

    public float NormalizedValue
    {
        get => Numbers.InverseLerp(_minValue, _maxValue, _value);
        set => Value = Numbers.Lerp(_minValue, _maxValue, value);
    }

    public UiEvent<float> ValueChanged => _valueChanged;

    public void SetValueWithoutNotify(float value) => Set(value, notify: false);

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        if (!CanDrag(eventData)) return;
        _heldAt = SlideTrack.HeldAt(_handle, eventData, _direction);
        if (_heldAt == 0f) Follow(eventData);
    }

    public void OnPotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public void OnDrag(PointerEventData eventData)
    {
        if (CanDrag(eventData)) Follow(eventData);
    }

    public override void OnMove(AxisEventData eventData)
    {
        var step = IsActiveAndEnabled && IsInteractable() ? _direction.StepOf(eventData.MoveDirection) : 0;
        if (step == 0)
        {
            base.OnMove(eventData);
            return;
        }
        Value += step * (_wholeNumbers ? 1f : (_maxValue - _minValue) / StepsFromEndToEnd);
        eventData.Use();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Set(_value, notify: false);
        ShowValue();
    }

    protected internal override void OnAnimated()
    {
        base.OnAnimated();
        ShowValue();
    }

    private bool CanDrag(PointerEventData eventData) =>
        IsActiveAndEnabled && IsInteractable() && eventData.Button == PointerButton.Left;

    private void Follow(PointerEventData eventData)
    {
        var track = (_handle.Alive()?.Parent ?? _fill.Alive()?.Parent) as RectTransform ?? RectTransform;
        if (SlideTrack.TryFindPlace(track, eventData, _direction, _heldAt, 0f, out var place)) NormalizedValue = place;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Set(_value, notify: true);
        ShowValue();
    }

    private void Set(float value, bool notify)
    {
        value = Numbers.Clamp(value, _minValue, _maxValue);
        if (_wholeNumbers) value = MathF.Round(value);
        if (_value == value) return;
        _value = value;
        ShowValue();
        if (notify) _valueChanged.Invoke(value);
    }

    private void ShowValue()
    {
        var place = NormalizedValue;
        SlideTrack.Anchor(_fill, _direction, 0f, place);
        SlideTrack.Anchor(_handle, _direction, place, place);
    }
}
