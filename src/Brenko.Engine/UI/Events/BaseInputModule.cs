namespace Brenko.Engine;

/// <summary>Turns what devices do into events. It stands on the object of the <see cref="Engine.EventSystem"/>.</summary>
[UpdateIn(UpdateGroup.InputModule)]
public abstract class BaseInputModule : Behaviour
{
    private AxisEventData? _axisData;
    private BaseEventData? _baseData;
    private BaseInput? _ownInput;

    /// <summary>Takes the place of the module's own way to read devices.</summary>
    public BaseInput? InputOverride { get; set; }

    public BaseInput Input => InputOverride.Alive() ?? (_ownInput = _ownInput.Alive() ?? SceneObject.GetOrAdd<BaseInput>());

    protected EventSystem EventSystem => field ??= SceneObject.Get<EventSystem>()
        ?? throw new InvalidOperationException($"{this} needs an event system beside it.");

    /// <summary>One frame's work of the module that is in use.</summary>
    public abstract void Process();

    /// <summary>Each frame, whether the module is in use or not.</summary>
    public virtual void UpdateModule() { }

    public virtual bool IsModuleSupported() => true;

    /// <summary>Whether the player has just done something that this module reads.</summary>
    public virtual bool ShouldActivateModule() => IsActiveAndEnabled;

    public virtual void ActivateModule() { }

    public virtual void DeactivateModule() { }

    public virtual bool IsPointerOverSceneObject(int pointerId) => false;

    protected internal override void OnEnable() => SceneObject.Get<EventSystem>()?.UpdateModules();

    protected internal override void OnDisable() => SceneObject.Get<EventSystem>()?.UpdateModules();

    /// <summary>The module's shared data, emptied: valid for one event.</summary>
    protected AxisEventData GetAxisEventData(Vector2 move, float deadZone = 0.6f)
    {
        _axisData ??= new AxisEventData(EventSystem);
        _axisData.Reset();
        _axisData.MoveVector = move;
        _axisData.MoveDirection = AxisEventData.DirectionOf(move, deadZone);
        return _axisData;
    }

    /// <inheritdoc cref="GetAxisEventData"/>
    protected BaseEventData GetBaseEventData()
    {
        _baseData ??= new BaseEventData(EventSystem);
        _baseData.Reset();
        return _baseData;
    }

    /// <summary>
    /// Leaves what the pointer is no longer over and enters what it is over now; what lies above both stays as it is.
    /// </summary>
    protected void HandlePointerExitAndEnter(PointerEventData pointer, SceneObject? target)
    {
        target = target.Alive();
        var hovered = pointer.Hovered;
        if (pointer.PointerEnter == target && target is not null) return;
        for (var i = 0; i < hovered.Count;)
        {
            if (target is not null && hovered[i].IsAlive() && target.Transform.IsChildOf(hovered[i].Transform)) break;
            var left = hovered[i];
            hovered.RemoveAt(i);
            UiEvents.Execute(left, pointer, UiEvents.PointerExit);
        }
        pointer.PointerEnter = target;
        if (target is not null) Enter(pointer, target);
    }

    private static void Enter(PointerEventData pointer, SceneObject target)
    {
        var common = pointer.Hovered.Count > 0 ? pointer.Hovered[0].Transform : null;
        var inserted = 0;
        for (var at = target.Transform; at is not null && at != common; at = at.Parent)
            pointer.Hovered.Insert(inserted++, at.SceneObject);
        for (var i = 0; i < inserted && i < pointer.Hovered.Count; i++)
            UiEvents.Execute(pointer.Hovered[i], pointer, UiEvents.PointerEnter);
    }
}
