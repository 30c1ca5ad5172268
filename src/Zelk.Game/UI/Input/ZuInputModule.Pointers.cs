namespace Zelk.UI;

/// <summary>Mouse and fingers.</summary>
public sealed partial class ZuInputModule
{
    /// <summary>Of the height of a menu.</summary>
    private const float HandDragShare = 0.04f;

    private readonly List<PointerEventData> _activeDrags = [];
    private readonly List<RaycastHit> _shortcutHits = [];
    private PointerEventData? _shortcutPointer;

    /// <summary>What lies below the mouse, as long as the player uses it.</summary>
    public SceneObject? CurrentFocusedSceneObject { get; private set; }

    /// <summary>What the pointer is over, or pressed. None while input is blocked.</summary>
    public static SceneObject? GetSceneObjectForPointerId(int pointerId)
    {
        if (Instance.Alive() is not { } module || EventSystem.Current?.CurrentInputModule != module) return null;
        var pointer = module.GetLastPointerEventData(pointerId);
        return pointer?.PointerEnter.Alive() ?? pointer?.PointerPress.Alive();
    }

    public event Action<PointerEventData>? DragBegan;

    public event Action<PointerEventData>? DragEnded;

    public void EndAllActiveDrags()
    {
        // Whoever hears that a drag has ended may end others.
        while (_activeDrags.Count > 0)
        {
            var drag = _activeDrags[^1];
            _activeDrags.RemoveAt(_activeDrags.Count - 1);
            EndDrag(drag);
            DragEnded?.Invoke(drag);
        }
    }

    /// <summary>Whether a click at its middle would reach the control.</summary>
    public bool CheckSelectableIsRaycastable(Selectable selectable)
    {
        if (XRSystem.Connected) return true;
        if (selectable.Transform is not RectTransform rect) return false;
        _shortcutPointer ??= new PointerEventData(EventSystem);
        _shortcutPointer.Reset();
        _shortcutPointer.Position = ScreenSpace.FromWorld(UIUtils.GetRootCanvas(rect)?.EventCamera, rect.GetWorldRect().position);
        EventSystem.RaycastAll(_shortcutPointer, _shortcutHits);
        return _shortcutHits.Count > 0 && _shortcutHits[0].SceneObject.Transform.IsChildOf(rect);
    }

    /// <summary>A hand in the air trembles, and dips when it pulls the trigger.</summary>
    protected override float DragThreshold => XRPlayerRig.IsRayActive ? Game.ScreenDimensions.Y * HandDragShare : base.DragThreshold;

    protected override void ProcessDrag(PointerEventData data)
    {
        base.ProcessDrag(data);
        if (!data.IsDragging || _activeDrags.Contains(data)) return;
        _activeDrags.Add(data);
        DragBegan?.Invoke(data);
    }

    protected override void ProcessRelease(PointerEventData data)
    {
        base.ProcessRelease(data);
        if (_activeDrags.Remove(data)) DragEnded?.Invoke(data);
    }

    private bool ProcessTouchEvents()
    {
        using var gone = ListPool<PointerEventData>.GetBorrowBlock();
        foreach (var (id, pointer) in Pointers)
            if (id >= 0) gone.List.Add(pointer);
        var count = Input.TouchCount;
        for (var i = 0; i < count; i++)
        {
            var touch = Input.GetTouch(i);
            if (touch.type == TouchType.Indirect) continue;
            if (touch.phase == TouchPhase.Canceled && !Pointers.ContainsKey(touch.id)) continue;
            var data = GetTouchPointerEventData(touch, out var pressed, out var released);
            gone.List.Remove(data);
            if (pressed) ProcessPress(data);
            if (released)
            {
                ProcessRelease(data);
                RemovePointerData(data);
                continue;
            }
            ProcessMove(data);
            ProcessDrag(data);
        }
        foreach (var data in gone.List) Forget(data);
        return count > 0;
    }

    /// <summary>A finger that has vanished lets go of what it held, and clicks nothing.</summary>
    private void Forget(PointerEventData data)
    {
        LetGo(data);
        RemovePointerData(data);
    }

    private void LetGo(PointerEventData data)
    {
        data.EligibleForClick = false;
        EndDrag(data);
        ProcessRelease(data);
    }

    private void ProcessMouseEvent()
    {
        var buttons = GetMousePointerEventData(0);
        var usesMouse = NavigationModeThisFrame == NavigationMode.Mouse;
        if (usesMouse) CurrentFocusedSceneObject = buttons[0].Data.CurrentHit is { IsValid: true } hit ? hit.SceneObject : null;
        for (var i = 0; i < buttons.Length; i++)
        {
            var (data, pressed, released) = buttons[i];
            if (pressed) ProcessPress(data);
            if (released) ProcessRelease(data);
            // A hand that the headset has lost is like a finger that has vanished.
            else if ((data.PointerPress ?? data.PointerDrag) is not null && !Input.GetMouseButton(i)) LetGo(data);
            // A mouse that lies still must not take the selection from somebody who uses keys.
            if (i == 0 && usesMouse) ProcessMove(data);
            ProcessDrag(data);
        }
        var left = buttons[0].Data;
        // Nothing may look pointed at while the player steps from one thing to the next.
        if (NavigationModeLastFrame == NavigationMode.Mouse && NavigationModeThisFrame.IsAxisNavigation()) HandlePointerExitAndEnter(left, null);
        if (left.ScrollDelta != Vector2.Zero && left.CurrentHit.IsValid)
            UiEvents.ExecuteHierarchy(left.CurrentHit.SceneObject, left, UiEvents.Scroll);
    }
}
