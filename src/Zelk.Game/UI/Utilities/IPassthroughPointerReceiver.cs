/*
 * Receives what PassthroughPointerDown catches: each call brings the event data and the scene
 * object on which the event arrived.
 */
namespace Zelk.UI;

/// <summary>Takes pointer events that another object has caught.</summary>
public interface IPassthroughPointerReceiver
{
    void PointerDown(PointerEventData eventData, SceneObject sceneObject);

    void PointerDragged(PointerEventData eventData, SceneObject sceneObject);

    void PointerUp(PointerEventData eventData, SceneObject sceneObject);

    void PointerScroll(PointerEventData eventData, SceneObject sceneObject);
}
