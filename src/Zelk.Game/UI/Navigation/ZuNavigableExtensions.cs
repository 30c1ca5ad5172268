/*
 * Answers questions about navigables that may be null or dead, selects components with or without
 * a navigable, and recognises direct touches.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.UI;

public static class ZuNavigableExtensions
{
    /// <summary>The player can go there.</summary>
    public static bool IsNavigable([NotNullWhen(true)] this ZuNavigable? navigable) =>
        navigable.IsAlive() && navigable is { IsActiveAndEnabled: true, Visible: true, navigable: true } &&
        navigable.Selectable is { } selectable && selectable.IsInteractable();

    public static ZuNavigableGroup.Group? GetGroup(this ZuNavigable? navigable) => navigable.Alive()?.Group;

    /// <summary>
    /// Includes a request that is still waiting, since BecomeSelected takes effect only in the next
    /// update of the navigable.
    /// </summary>
    public static bool IsOrWantsToBeSelected([NotNullWhen(true)] this ZuNavigable? navigable) =>
        navigable.IsAlive() && (navigable.WantedToBecomeSeleceted || navigable.IsSelected);

    /// <summary>A component that can't be reached with steps is selected at once.</summary>
    public static void BecomeSelected<T>(this T? component) where T : Component
    {
        if (!component.IsAlive()) return;
        // This calls the method of ZuNavigable itself, not this extension again, so the selection
        // waits for its next update.
        if (component.SceneObject.Get<ZuNavigable>() is { } navigable) navigable.BecomeSelected();
        else UIUtils.SelectedObject = component.SceneObject;
    }

    /// <summary>A finger on the screen itself.</summary>
    public static bool IsDirectTouchPointer(this PointerEventData eventData)
    {
        // An event with a negative id or without a ZuInput is not a finger.
        if (eventData.PointerId < 0 || !ZuInput.TryGetZuInputForEvent(eventData, out _)) return false;
        // The touch with the same id decides by its type; if none has it, the answer is false.
        foreach (var touch in InputMapping.GetTouches())
            if (touch.id == eventData.PointerId) return touch.type == TouchType.Direct;
        return false;
    }
}
