namespace Brenko.Engine;

/// <summary>
/// Knows which object is selected and what lies below a pointer, and lets one input module at a time turn devices into
/// events.
/// </summary>
[UpdateIn(UpdateGroup.InputModule)]
public class EventSystem : Behaviour
{
    private static readonly List<EventSystem> ActiveSystems = [];

    private readonly List<BaseInputModule> _modules = [];
    private SceneObject? _selected;
    private BaseEventData? _plainData;

    static EventSystem() => StaticState.OnReset(ActiveSystems.Clear);

    /// <summary>The one in use; null when there is none.</summary>
    public static EventSystem? Current => ActiveSystems.Count > 0 ? ActiveSystems[0] : null;

    public SceneObject? SelectedObject => _selected.Alive();

    /// <summary>Selected when a module takes over and nothing is.</summary>
    [field: Stored] public SceneObject? FirstSelectedObject { get; set; }

    /// <summary>The selected object gets moves, submits and cancels.</summary>
    [field: Stored] public bool SendNavigationEvents { get; set; } = true;

    /// <summary>How far a pressed pointer moves before it drags, in pixels.</summary>
    [field: Stored] public float PixelDragThreshold { get; set; } = 10f;

    /// <summary>Somebody can reach it: with hands in a headset, or with what belongs to the window.</summary>
    public bool IsFocused => App.HasFocus || App.WindowHasFocus;

    /// <summary>Select and deselect handlers run; selecting something else has to wait until they are done.</summary>
    public bool AlreadySelecting { get; private set; }

    public BaseInputModule? CurrentInputModule { get; private set; }

    /// <summary>Deselects the old object, then selects the new one; null selects nothing.</summary>
    public void SetSelectedObject(SceneObject? selected, BaseEventData? eventData = null)
    {
        if (AlreadySelecting || selected == _selected) return;
        AlreadySelecting = true;
        eventData ??= PlainData;
        UiEvents.Execute(SelectedObject, eventData, UiEvents.Deselect);
        _selected = selected;
        UiEvents.Execute(SelectedObject, eventData, UiEvents.Select);
        AlreadySelecting = false;
    }

    /// <summary>Everything that the pointer could hit, the foremost first. Replaces what the list holds.</summary>
    public void RaycastAll(PointerEventData eventData, List<RaycastHit> hits) => CanvasHits.Find(eventData.Position, hits);

    /// <summary>A module on the object came or went.</summary>
    internal void UpdateModules()
    {
        _modules.Clear();
        for (var i = 0; i < SceneObject.Components.Count; i++)
            if (SceneObject.Components[i] is BaseInputModule { IsActiveAndEnabled: true } module) _modules.Add(module);
    }

    protected internal override void OnEnable()
    {
        ActiveSystems.Add(this);
        UpdateModules();
    }

    protected internal override void OnDisable()
    {
        CurrentInputModule.Alive()?.DeactivateModule();
        CurrentInputModule = null;
        ActiveSystems.Remove(this);
    }

    protected internal override void OnUpdate()
    {
        if (Current != this) return;
        for (var i = 0; i < _modules.Count; i++) _modules[i].UpdateModule();
        if (ChooseModule()) return;
        CurrentInputModule.Alive()?.Process();
    }

    private BaseEventData PlainData
    {
        get
        {
            _plainData ??= new BaseEventData(this);
            _plainData.Reset();
            return _plainData;
        }
    }

    /// <returns>Whether another module took over; it begins in the next frame.</returns>
    private bool ChooseModule()
    {
        foreach (var module in _modules)
            if (module.IsModuleSupported() && module.ShouldActivateModule()) return SwitchTo(module);
        if (CurrentInputModule.IsAlive() && CurrentInputModule.IsModuleSupported()) return false;
        foreach (var module in _modules)
            if (module.IsModuleSupported()) return SwitchTo(module);
        return false;
    }

    private bool SwitchTo(BaseInputModule module)
    {
        if (CurrentInputModule == module) return false;
        CurrentInputModule.Alive()?.DeactivateModule();
        CurrentInputModule = module;
        module.ActivateModule();
        return true;
    }
}
