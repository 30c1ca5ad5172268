namespace Brenko.Engine;

/// <summary>What an event of the interface tells its handlers.</summary>
public class BaseEventData(EventSystem eventSystem)
{
    public EventSystem EventSystem { get; } = eventSystem;

    /// <summary>A handler has acted on it; others may leave it alone then.</summary>
    public bool Used { get; private set; }

    public BaseInputModule? CurrentInputModule => EventSystem.CurrentInputModule;

    /// <summary>Setting it selects.</summary>
    public SceneObject? SelectedObject
    {
        get => EventSystem.SelectedObject;
        set => EventSystem.SetSelectedObject(value, this);
    }

    public void Use() => Used = true;

    public void Reset() => Used = false;
}
