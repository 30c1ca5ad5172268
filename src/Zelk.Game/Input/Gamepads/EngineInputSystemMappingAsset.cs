/*
 * Holds the bindings for one type of device and creates its controller.
 */
namespace Zelk.Input;

[StoredType("EngineInputSystemMappingAsset")]
public sealed class EngineInputSystemMappingAsset : AbstractInputSourceMappingAsset<SerializedControl>
{
    public EngineDeviceType deviceType;

    public override BaseGameController CreateGameController() =>
        EngineInputSystemController.CreateControllerForDeviceType(deviceType);

    public override void OnAfterDeserialize()
    {
        base.OnAfterDeserialize();
        // Stored paths lose these endings because keys try them again when they search:
        // "/gripbutton" becomes "/grip".
        foreach (var control in serializableControls)
            control.path = control.path.RemoveEnd("pressed").RemoveEnd("button");
    }
}
