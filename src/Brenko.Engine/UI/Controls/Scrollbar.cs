namespace Brenko.Engine;

/// <summary>Shows which part of something larger is in view, and moves it.</summary>
public class Scrollbar : Selectable, IPotentialDragHandler, IDragHandler
{
    private const float Step = 0.1f;

    [Stored] private RectTransform? _handle;
    [Stored] private SlideDirection _direction;
    [Stored] private float _value, _size = 0.2f;
    [Stored] private UiEvent<float> _valueChanged = new();

    private float _heldAt;

    public RectTransform? Handle
    {
        get => _handle.Alive();
        set
        {
            _handle = value;
            ShowValue();
        }
    }

    public SlideDirection Direction
    {
        get => _direction;
        set
        {
            _direction = value;
            ShowValue();
        }
    }

    /// <summary>The share that is in view, from 0 to 1.</summary>
    public float Size
    {
        get => _size;
        set
        {
            value = Numbers.Clamp01(value);
            if (_size == value) return;
            _size = value;
            ShowValue();
        }
    }

    /// <summary>From 0 to 1. A change is told to the listeners before the setter returns.</summary>
    public float Value { get => _value; set => Set(value, notify: true); }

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
        Value += step * Step;
        eventData.Use();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowValue();
    }

    private bool CanDrag(PointerEventData eventData) =>
        IsActiveAndEnabled && IsInteractable() && eventData.Button == PointerButton.Left;

    private void Follow(PointerEventData eventData)
    {
        if (Handle?.Parent is not RectTransform track) return;
        var handleSize = track.Rect.Size[_direction.Axis()] * _size;
        if (SlideTrack.TryFindPlace(track, eventData, _direction, _heldAt, handleSize, out var place)) Value = place;
    }

    private void Set(float value, bool notify)
    {
        value = Numbers.Clamp01(value);
        if (_value == value) return;
        _value = value;
        ShowValue();
        if (notify) _valueChanged.Invoke(value);
    }

    private void ShowValue()
    {
        var from = _value * (1f - _size);
        SlideTrack.Anchor(_handle, _direction, from, from + _size);
    }
}
