namespace Brenko.Engine;

/// <summary>Keeps the pointers of mouse and fingers, and knows how presses, clicks and drags follow from each other.</summary>
public abstract partial class PointerInputModule : BaseInputModule
{
    public const int LeftMouseId = -1;
    public const int RightMouseId = -2;
    public const int MiddleMouseId = -3;

    private readonly Dictionary<int, PointerEventData> _pointers = [];
    private readonly List<RaycastHit> _hits = [];
    private readonly MouseButtonState[] _mouse = new MouseButtonState[3];

    protected Dictionary<int, PointerEventData> Pointers => _pointers;

    public override bool IsPointerOverSceneObject(int pointerId) =>
        GetLastPointerEventData(pointerId)?.PointerEnter.Alive() is not null;

    /// <summary>The pointer as it was last; null when there is none of this number.</summary>
    public PointerEventData? GetLastPointerEventData(int pointerId) => _pointers.GetValueOrDefault(pointerId);

    protected PointerEventData GetPointerData(int pointerId)
    {
        if (_pointers.TryGetValue(pointerId, out var known)) return known;
        return _pointers[pointerId] = new PointerEventData(EventSystem) { PointerId = pointerId };
    }

    protected void RemovePointerData(PointerEventData data) => _pointers.Remove(data.PointerId);

    /// <summary>A finger that was down before anybody listened has pressed nothing.</summary>
    protected PointerEventData GetTouchPointerEventData(Touch touch, out bool pressed, out bool released)
    {
        var isNew = !_pointers.ContainsKey(touch.id);
        var data = GetPointerData(touch.id);
        pressed = touch.phase == TouchPhase.Began;
        released = touch.phase is TouchPhase.Ended or TouchPhase.Canceled;
        data.Reset();
        data.Delta = isNew ? Vector2.Zero : touch.position - data.Position;
        data.Position = touch.position;
        data.Pressure = touch.pressure;
        data.Button = PointerButton.Left;
        data.CurrentHit = touch.phase == TouchPhase.Canceled ? default : FindHit(data);
        return data;
    }

    /// <summary>Left, right and middle button, all at the mouse's place.</summary>
    protected virtual ReadOnlySpan<MouseButtonState> GetMousePointerEventData(int id)
    {
        var left = GetPointerData(LeftMouseId);
        left.Reset();
        left.Delta = Input.MousePosition - left.Position;
        left.Position = Input.MousePosition;
        left.ScrollDelta = Input.MouseScrollDelta;
        left.CurrentHit = FindHit(left);
        for (var button = 0; button < _mouse.Length; button++)
        {
            var data = GetPointerData(LeftMouseId - button);
            data.Reset();
            data.Button = (PointerButton)button;
            (data.Position, data.Delta, data.ScrollDelta, data.CurrentHit) =
                (left.Position, left.Delta, left.ScrollDelta, left.CurrentHit);
            _mouse[button] = new MouseButtonState(data, Input.GetMouseButtonDown(button), Input.GetMouseButtonUp(button));
        }
        return _mouse;
    }

    /// <summary>Clears the selection when the press did not meet the selected object.</summary>
    protected void DeselectIfSelectionChanged(SceneObject? over, BaseEventData data)
    {
        if (UiEvents.FindHandler<ISelectHandler>(over) != EventSystem.SelectedObject) EventSystem.SetSelectedObject(null, data);
    }

    /// <summary>Lets go of every pointer and of the selection.</summary>
    protected void ClearSelection()
    {
        foreach (var pointer in _pointers.Values)
        {
            EndDrag(pointer);
            UiEvents.Execute(pointer.PointerPress.Alive(), pointer, UiEvents.PointerUp);
            HandlePointerExitAndEnter(pointer, null);
        }
        _pointers.Clear();
        EventSystem.SetSelectedObject(null, GetBaseEventData());
    }

    private RaycastHit FindHit(PointerEventData data)
    {
        EventSystem.RaycastAll(data, _hits);
        var first = _hits.Count > 0 ? _hits[0] : default;
        _hits.Clear();
        return first;
    }
}
