namespace Brenko.Engine;

/// <summary>Brings events to the components that handle them.</summary>
public static class UiEvents
{
    public static readonly EventFunction<IPointerMoveHandler> PointerMove = static (h, e) => h.OnPointerMove((PointerEventData)e);
    public static readonly EventFunction<IPointerEnterHandler> PointerEnter = static (h, e) => h.OnPointerEnter((PointerEventData)e);
    public static readonly EventFunction<IPointerExitHandler> PointerExit = static (h, e) => h.OnPointerExit((PointerEventData)e);
    public static readonly EventFunction<IPointerDownHandler> PointerDown = static (h, e) => h.OnPointerDown((PointerEventData)e);
    public static readonly EventFunction<IPointerUpHandler> PointerUp = static (h, e) => h.OnPointerUp((PointerEventData)e);
    public static readonly EventFunction<IPointerClickHandler> PointerClick = static (h, e) => h.OnPointerClick((PointerEventData)e);
    public static readonly EventFunction<IPotentialDragHandler> PotentialDrag = static (h, e) => h.OnPotentialDrag((PointerEventData)e);
    public static readonly EventFunction<IBeginDragHandler> BeginDrag = static (h, e) => h.OnBeginDrag((PointerEventData)e);
    public static readonly EventFunction<IDragHandler> Drag = static (h, e) => h.OnDrag((PointerEventData)e);
    public static readonly EventFunction<IEndDragHandler> EndDrag = static (h, e) => h.OnEndDrag((PointerEventData)e);
    public static readonly EventFunction<IDropHandler> Drop = static (h, e) => h.OnDrop((PointerEventData)e);
    public static readonly EventFunction<IScrollHandler> Scroll = static (h, e) => h.OnScroll((PointerEventData)e);
    public static readonly EventFunction<IUpdateSelectedHandler> UpdateSelected = static (h, e) => h.OnUpdateSelected(e);
    public static readonly EventFunction<ISelectHandler> Select = static (h, e) => h.OnSelect(e);
    public static readonly EventFunction<IDeselectHandler> Deselect = static (h, e) => h.OnDeselect(e);
    public static readonly EventFunction<IMoveHandler> Move = static (h, e) => h.OnMove((AxisEventData)e);
    public static readonly EventFunction<ISubmitHandler> Submit = static (h, e) => h.OnSubmit(e);
    public static readonly EventFunction<ICancelHandler> Cancel = static (h, e) => h.OnCancel(e);

    private static readonly List<Delegate> Running = [];

    /// <summary>Whether handlers of this event are being called right now, however deep.</summary>
    public static bool IsRunning(Delegate function) => Running.Contains(function);

    /// <summary>Calls every handler on the object.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool Execute<T>(SceneObject? target, BaseEventData eventData, EventFunction<T> function) where T : class, IEventHandler
    {
        if (target is null) return false;
        var found = false;
        Running.Add(function);
        // A handler may add, remove and destroy: the list is read anew for each.
        for (var i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not T handler || !Receives<T>(target.Components[i])) continue;
            found = true;
            try
            {
                function(handler, eventData);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"an event for {handler}");
            }
        }
        Running.RemoveAt(Running.Count - 1);
        return found;
    }

    /// <summary>Brings the event to the first object, from the given one upward, that handles it.</summary>
    /// <returns>That object, or null.</returns>
    public static SceneObject? ExecuteHierarchy<T>(SceneObject? root, BaseEventData eventData, EventFunction<T> function)
        where T : class, IEventHandler
    {
        var target = FindHandler<T>(root);
        Execute(target, eventData, function);
        return target;
    }

    /// <summary>The first object, from the given one upward, that handles this kind of event.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? root) where T : class, IEventHandler
    {
        for (var at = root.Alive()?.Transform; at is not null; at = at.Parent)
            if (Handles<T>(at.SceneObject)) return at.SceneObject;
        return null;
    }

    private static bool Handles<T>(SceneObject target) where T : class, IEventHandler
    {
        for (var i = 0; i < target.Components.Count; i++)
            if (target.Components[i] is T && Receives<T>(target.Components[i])) return true;
        return false;
    }

    // Whoever began a drag counts on its end, whatever has happened to him since.
    private static bool Receives<T>(Component handler) =>
        handler is IEventFilter filter && !filter.Wants(typeof(T)) ? false
        : typeof(T) == typeof(IEndDragHandler) ? !handler.IsDestroyed
        : handler is Behaviour behaviour ? behaviour.IsActiveAndEnabled
        : handler.SceneObject.ActiveInHierarchy;
}
