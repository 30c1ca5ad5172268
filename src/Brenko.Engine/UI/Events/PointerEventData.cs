namespace Brenko.Engine;

/// <summary>One pointer, a mouse button or a finger, from its first touch to its last.</summary>
public class PointerEventData(EventSystem eventSystem) : BaseEventData(eventSystem)
{
    /// <summary>0 and more for fingers; -1, -2 and -3 for the left, right and middle mouse button.</summary>
    public int PointerId { get; set; } = -1;

    public PointerButton Button { get; set; }

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    public Vector2 ScrollDelta { get; set; }

    public float Pressure { get; set; }

    /// <summary>What lies below the pointer now, and what lay there when it was pressed.</summary>
    public RaycastHit CurrentHit { get; set; }
    public RaycastHit PressHit { get; set; }

    /// <summary>What the pointer entered last.</summary>
    public SceneObject? PointerEnter { get; set; }

    /// <summary>What answered the press, and what the press met.</summary>
    public SceneObject? PointerPress { get; set; }
    public SceneObject? RawPointerPress { get; set; }

    /// <summary>What answered the press before this one.</summary>
    public SceneObject? LastPress { get; set; }

    public SceneObject? PointerDrag { get; set; }

    public bool EligibleForClick { get; set; }

    public int ClickCount { get; set; }

    public double ClickTime { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>The drag waits until the pointer has moved a little. A handler of the potential drag may switch it off.</summary>
    public bool UseDragThreshold { get; set; } = true;

    /// <summary>Everything the pointer is inside of, from the innermost object up.</summary>
    public List<SceneObject> Hovered { get; } = [];

    /// <summary>The camera through which the press was seen.</summary>
    public Camera? PressCamera => PressHit.Camera;

    public Camera? EnterCamera => CurrentHit.Camera;

    public bool IsPointerMoving => Delta != Vector2.Zero;
}
