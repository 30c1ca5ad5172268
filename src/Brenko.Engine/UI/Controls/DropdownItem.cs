namespace Brenko.Engine;

/// <summary>One row of an open dropdown's list.</summary>
public class DropdownItem : UIBehaviour, IPointerEnterHandler
{
    public SdfText? text;
    public Image? image;
    public Toggle? toggle;

    public virtual void OnPointerEnter(PointerEventData eventData) => eventData.EventSystem.SetSelectedObject(toggle.Alive()?.SceneObject ?? SceneObject);
}
