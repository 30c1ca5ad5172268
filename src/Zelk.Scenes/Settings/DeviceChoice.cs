using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>What the dialog shows to players who share a screen: their devices, and whose each one is.</summary>
internal static class DeviceChoice
{
    public static ModalMessageDialog.NamedElements Build(RectTransform box)
    {
        const float height = 38f;
        var place = box.Box(LocalPlayerDeviceAssignementMenu.ElementName, 0f, 0f);
        place.Column(6f).ControlHeight = true;
        place.Navigation(-1);
        var menu = place.SceneObject.Add<LocalPlayerDeviceAssignementMenu>();
        var choice = place.Box("Device", 0f, height);
        choice.SceneObject.Add<LayoutElement>().PreferredHeight = height;
        choice.Option("", 150f, 128f);
        choice.SceneObject.SetActive(false);
        menu.playerChoiceTemplate = choice.SceneObject;
        place.SceneObject.SetActive(false);
        return new ModalMessageDialog.NamedElements { name = LocalPlayerDeviceAssignementMenu.ElementName, element = place.SceneObject };
    }
}
