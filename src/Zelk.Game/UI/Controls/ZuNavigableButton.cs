namespace Zelk.UI;

/// <summary>A button that may want to be selected by a first tap before a second one presses it.</summary>
public class ZuNavigableButton : Button, INavigableSelectable
{
    public bool onlyAcceptTouchClickIfAlreadySelected;

    [NotStored] private bool _hadSelectionOnTouchDown;

    public SelectionState NavigableState => CurrentSelectionState;

    public override void OnPointerDown(PointerEventData eventData)
    {
        _hadSelectionOnTouchDown = eventData.SelectedObject == SceneObject;
        base.OnPointerDown(eventData);
    }

    public override void OnPointerClick(PointerEventData eventData)
    {
        using var click = ExecuteEvents.IsInPointerClick.SetValue(true);
        if (onlyAcceptTouchClickIfAlreadySelected && !_hadSelectionOnTouchDown && eventData.IsDirectTouchPointer())
            eventData.SelectedObject = SceneObject;
        else base.OnPointerClick(eventData);
    }
}
