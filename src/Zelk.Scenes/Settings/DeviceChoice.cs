using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>What the dialog shows to players who share a screen: their devices, and whose each one is.</summary>
internal static class DeviceChoice
{
    public static ModalMessageDialog.NamedElements Build(RectTransform box)
    {
        // So that seven fit on the screen.
        const float height = 29f, missingHeight = 38f;
        var place = box.Box(LocalPlayerDeviceAssignementMenu.ElementName, 0f, 0f);
        place.Column(4f).ControlHeight = true;
        place.Navigation(-1);
        var menu = place.SceneObject.Add<LocalPlayerDeviceAssignementMenu>();
        var choice = place.Box("Device", 0f, height);
        choice.SceneObject.Add<LayoutElement>().PreferredHeight = height;
        var option = choice.Option("", 170f, 140f);
        option.optionItem!.RectTransform!.Shrink(13f);
        option.dotGraphic!.RectTransform.AnchoredPosition = new Vector2(0f, 2f);
        // Every device steps through its own choices. Others are changed with the mouse.
        choice.SceneObject.Get<ZuNavigable>()!.navigable = false;
        choice.SceneObject.SetActive(false);
        menu.playerChoiceTemplate = choice.SceneObject;
        var missing = place.Box("Players without a device", 0f, missingHeight);
        missing.SceneObject.Add<LayoutElement>().PreferredHeight = missingHeight;
        missing.SceneObject.Add<ZuNavigableButton>().TransitionType = Selectable.Transition.None;
        missing.SceneObject.Add<NonDrawingGraphic>();
        menu.missingPlayers = missing.SceneObject.Add<ZuNavigable>();
        missing.Fill("Text", 8f, 0f, 8f).Text("", 15f, TextAlignment.Center, MenuColor.Fresh);
        ((RectTransform)missing.FindChild("Text")!).Shrink(15f);
        place.SceneObject.SetActive(false);
        return new ModalMessageDialog.NamedElements { name = LocalPlayerDeviceAssignementMenu.ElementName, element = place.SceneObject };
    }
}
