/*
 * Left clicks and confirmations both end in Press, which raises the event only while the button is
 * enabled and interactable; clicks with other pointer buttons do nothing.
 */
namespace Brenko.Engine;

/// <summary>Does something when it is clicked or confirmed.</summary>
public class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Stored] private UiEvent _clicked = new();

    public UiEvent Clicked => _clicked;

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) Press();
    }

    public virtual void OnSubmit(BaseEventData eventData) => Press();

    private void Press()
    {
        if (IsActiveAndEnabled && IsInteractable()) _clicked.Invoke();
    }
}
