/*
 * Catches pointer down, drag, up and scroll on its own object and passes each to the receiver,
 * with that object as the source. While no receiver is set, a caught event is dropped.
 */
namespace Zelk.UI;

/// <summary>Hands the pointer events of its object on.</summary>
public class PassthroughPointerDown : Behaviour, IPointerDownHandler, IDragHandler, IPointerUpHandler, IScrollHandler
{
    public IPassthroughPointerReceiver? receiver;

    public void OnPointerDown(PointerEventData eventData) => receiver?.PointerDown(eventData, SceneObject);

    public void OnDrag(PointerEventData eventData) => receiver?.PointerDragged(eventData, SceneObject);

    public void OnPointerUp(PointerEventData eventData) => receiver?.PointerUp(eventData, SceneObject);

    public void OnScroll(PointerEventData eventData) => receiver?.PointerScroll(eventData, SceneObject);
}
