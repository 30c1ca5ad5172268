/*
 * Turns the events that UiEvents delivers into callbacks held in a public list. UiEvents first
 * asks Wants whether an entry exists for the handler interface; only then does the matching On
 * method run, which passes its event type to Execute. Execute invokes the callbacks of the entries
 * with that type, in list order. Since both read the same list, a change to it takes effect with
 * the next event.
 */
namespace Brenko.Engine;

/// <summary>Lets others listen to the events of an object without a component of their own on it.</summary>
public class EventTrigger : Behaviour,
    IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler, IScrollHandler,
    IUpdateSelectedHandler, ISelectHandler, IDeselectHandler, IMoveHandler, ISubmitHandler, ICancelHandler, IEventFilter
{
    /// <summary>
    /// Keyed by interface, because UiEvents passes the handler's interface type to Wants. A handler
    /// interface added to the class needs its pair here, or Wants refuses it.
    /// </summary>
    private static readonly Dictionary<Type, EventTriggerType> Types = new()
    {
        [typeof(IPointerEnterHandler)] = EventTriggerType.PointerEnter,
        [typeof(IPointerExitHandler)] = EventTriggerType.PointerExit,
        [typeof(IPointerDownHandler)] = EventTriggerType.PointerDown,
        [typeof(IPointerUpHandler)] = EventTriggerType.PointerUp,
        [typeof(IPointerClickHandler)] = EventTriggerType.PointerClick,
        [typeof(IPotentialDragHandler)] = EventTriggerType.PotentialDrag,
        [typeof(IBeginDragHandler)] = EventTriggerType.BeginDrag,
        [typeof(IDragHandler)] = EventTriggerType.Drag,
        [typeof(IEndDragHandler)] = EventTriggerType.EndDrag,
        [typeof(IDropHandler)] = EventTriggerType.Drop,
        [typeof(IScrollHandler)] = EventTriggerType.Scroll,
        [typeof(IUpdateSelectedHandler)] = EventTriggerType.UpdateSelected,
        [typeof(ISelectHandler)] = EventTriggerType.Select,
        [typeof(IDeselectHandler)] = EventTriggerType.Deselect,
        [typeof(IMoveHandler)] = EventTriggerType.Move,
        [typeof(ISubmitHandler)] = EventTriggerType.Submit,
        [typeof(ICancelHandler)] = EventTriggerType.Cancel,
    };

    public class Entry
    {
        public EventTriggerType eventID;
        public UiEvent<BaseEventData>? callback = new();
    }

    public List<Entry> triggers = [];

    public void OnPointerEnter(PointerEventData eventData) => Execute(EventTriggerType.PointerEnter, eventData);
    public void OnPointerExit(PointerEventData eventData) => Execute(EventTriggerType.PointerExit, eventData);
    public void OnPointerDown(PointerEventData eventData) => Execute(EventTriggerType.PointerDown, eventData);
    public void OnPointerUp(PointerEventData eventData) => Execute(EventTriggerType.PointerUp, eventData);
    public void OnPointerClick(PointerEventData eventData) => Execute(EventTriggerType.PointerClick, eventData);
    public void OnPotentialDrag(PointerEventData eventData) => Execute(EventTriggerType.PotentialDrag, eventData);
    /// <summary>
    /// PointerInputModule picks the dragged object by IDragHandler alone, so a BeginDrag entry
    /// needs a Drag entry beside it, or another component on the object that handles drags.
    /// </summary>
    public void OnBeginDrag(PointerEventData eventData) => Execute(EventTriggerType.BeginDrag, eventData);
    public void OnDrag(PointerEventData eventData) => Execute(EventTriggerType.Drag, eventData);
    public void OnEndDrag(PointerEventData eventData) => Execute(EventTriggerType.EndDrag, eventData);
    public void OnDrop(PointerEventData eventData) => Execute(EventTriggerType.Drop, eventData);
    public void OnScroll(PointerEventData eventData) => Execute(EventTriggerType.Scroll, eventData);
    public void OnUpdateSelected(BaseEventData eventData) => Execute(EventTriggerType.UpdateSelected, eventData);
    public void OnSelect(BaseEventData eventData) => Execute(EventTriggerType.Select, eventData);
    public void OnDeselect(BaseEventData eventData) => Execute(EventTriggerType.Deselect, eventData);
    public void OnMove(AxisEventData eventData) => Execute(EventTriggerType.Move, eventData);
    public void OnSubmit(BaseEventData eventData) => Execute(EventTriggerType.Submit, eventData);
    public void OnCancel(BaseEventData eventData) => Execute(EventTriggerType.Cancel, eventData);

    /// <summary>Only what somebody listens to: a drag or a turn of the wheel must go on to the list around the object.</summary>
    bool IEventFilter.Wants(Type handler)
    {
        // A type outside the table becomes -1 rather than the enum's default, which could match an
        // entry. With a lone PointerClick entry, IDragHandler maps to Drag, nothing matches, and
        // this component does not stop FindHandler from climbing to the parent.
        for (var i = 0; i < triggers.Count; i++)
            if (triggers[i].eventID == Types.GetValueOrDefault(handler, (EventTriggerType)(-1))) return true;
        return false;
    }

    private void Execute(EventTriggerType type, BaseEventData eventData)
    {
        // The count is read anew in each round, so a callback may add entries without breaking the
        // loop; those added at the end still run in this pass if their type matches. A null
        // callback is skipped.
        for (var i = 0; i < triggers.Count; i++)
            if (triggers[i].eventID == type) triggers[i].callback?.Invoke(eventData);
    }
}
