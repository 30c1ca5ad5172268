namespace Brenko.Engine;

public abstract partial class PointerInputModule
{
    /// <summary>Two clicks at the same object count together within this time.</summary>
    public const double DoubleClickSeconds = 0.3;

    /// <summary>How far a pressed pointer moves before it drags, in pixels.</summary>
    protected virtual float DragThreshold => EventSystem.PixelDragThreshold;

    protected virtual void ProcessPress(PointerEventData data)
    {
        var over = data.CurrentHit.IsValid ? data.CurrentHit.SceneObject : null;
        data.EligibleForClick = true;
        data.Delta = Vector2.Zero;
        data.IsDragging = false;
        data.UseDragThreshold = true;
        data.PressPosition = data.Position;
        data.PressHit = data.CurrentHit;
        DeselectIfSelectionChanged(over, data);
        if (data.PointerId >= 0 && data.PointerEnter != over) HandlePointerExitAndEnter(data, over);

        var pressed = UiEvents.ExecuteHierarchy(over, data, UiEvents.PointerDown) ?? UiEvents.FindHandler<IPointerClickHandler>(over);
        var isNext = pressed == data.LastPress && Clock.UnscaledNow - data.ClickTime < DoubleClickSeconds;
        data.ClickCount = isNext ? data.ClickCount + 1 : 1;
        data.ClickTime = Clock.UnscaledNow;
        data.PointerPress = data.LastPress = pressed;
        data.RawPointerPress = over;
        // Whatever can be drawn somewhere belongs to the left button.
        data.PointerDrag = data.Button == PointerButton.Left ? UiEvents.FindHandler<IDragHandler>(over) : null;
        UiEvents.Execute(data.PointerDrag, data, UiEvents.PotentialDrag);
    }

    protected virtual void ProcessRelease(PointerEventData data)
    {
        var over = data.CurrentHit.IsValid ? data.CurrentHit.SceneObject : null;
        var pressed = data.PointerPress.Alive();
        UiEvents.Execute(pressed, data, UiEvents.PointerUp);
        if (pressed is not null && data.EligibleForClick && pressed == UiEvents.FindHandler<IPointerClickHandler>(over))
            UiEvents.Execute(pressed, data, UiEvents.PointerClick);
        else if (data.PointerDrag is not null && data.IsDragging) UiEvents.ExecuteHierarchy(over, data, UiEvents.Drop);

        data.EligibleForClick = false;
        data.PointerPress = data.RawPointerPress = null;
        EndDrag(data);
        if (data.PointerId >= 0) HandlePointerExitAndEnter(data, null);
        else if (over != data.PointerEnter) HandlePointerExitAndEnter(data, over);
    }

    /// <summary>Enters what the pointer is over now, and tells it of movement.</summary>
    protected virtual void ProcessMove(PointerEventData data)
    {
        HandlePointerExitAndEnter(data, data.CurrentHit.IsValid ? data.CurrentHit.SceneObject : null);
        if (!data.IsPointerMoving) return;
        for (var i = 0; i < data.Hovered.Count; i++) UiEvents.Execute(data.Hovered[i], data, UiEvents.PointerMove);
    }

    /// <summary>Begins a drag when the pointer has moved far enough, and goes on with it.</summary>
    protected virtual void ProcessDrag(PointerEventData data)
    {
        if (!data.IsPointerMoving || data.PointerDrag.Alive() is null) return;
        if (!data.IsDragging && HasLeftThreshold(data))
        {
            data.IsDragging = true;
            UiEvents.Execute(data.PointerDrag, data, UiEvents.BeginDrag);
        }
        if (!data.IsDragging) return;
        if (data.PointerPress != data.PointerDrag)
        {
            // The press now belongs to the drag: whoever felt it before is released and gets no click.
            UiEvents.Execute(data.PointerPress.Alive(), data, UiEvents.PointerUp);
            data.EligibleForClick = false;
            data.PointerPress = data.RawPointerPress = null;
        }
        UiEvents.Execute(data.PointerDrag, data, UiEvents.Drag);
    }

    protected static void EndDrag(PointerEventData data)
    {
        if (data.PointerDrag is not null && data.IsDragging) UiEvents.Execute(data.PointerDrag, data, UiEvents.EndDrag);
        data.IsDragging = false;
        data.PointerDrag = null;
    }

    private bool HasLeftThreshold(PointerEventData data) =>
        !data.UseDragThreshold || Vector2.Distance(data.PressPosition, data.Position) >= DragThreshold;
}
