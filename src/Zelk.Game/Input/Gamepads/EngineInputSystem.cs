/*
 * Chooses the bindings for a device, with the player's own before the built-in ones. The overrides
 * make the device type part of each comparison, copy and search, so that the bindings of one hand
 * aren't taken for those of the other.
 */
namespace Zelk.Input;

public static class EngineInputSystem
{
    /// <summary>All gamepads share the player's bindings.</summary>
    public sealed class UserInputMapping : UserInputMapping<
        EngineInputSystemMappingAsset, SerializedControl, UserInputMapping, EngineInputSystemController, EngineInputSystemKey>
    {
        protected override string UserInputSaveMappingName => "EngineInputSystemMappingV3";

        /// <summary>
        /// If no set has the right type, the first built-in one serves, whatever its type.
        /// </summary>
        public EngineInputSystemMappingAsset? GetMappingForDevice(InputDevice device)
        {
            var type = device.GetDeviceType();
            return UserMappingAssets.FirstOrDefault(m => m.deviceType == type) ??
                InbuiltMappingAssets.FirstOrDefault(m => m.deviceType == type) ??
                InbuiltMappingAssets.GetElementOrDefault(0);
        }

        protected override bool AreSimilar(EngineInputSystemMappingAsset a, EngineInputSystemMappingAsset b) =>
            base.AreSimilar(a, b) && a.deviceType == b.deviceType;

        protected override EngineInputSystemMappingAsset CreateCustomMapping(EngineInputSystemController controller)
        {
            var asset = base.CreateCustomMapping(controller);
            // Later searches go by this type, and the field's default, 0, would mean a gamepad.
            asset.deviceType = controller.DeviceType;
            return asset;
        }

        protected override SerializedControl CreateControlFromKey(ZelkCommands command, EngineInputSystemKey key) =>
            new() { command = command, path = key.path };

        /// <summary>
        /// Unlike GetMappingForDevice, this falls back on nothing: without a set of the same type
        /// the result is null.
        /// </summary>
        protected override EngineInputSystemMappingAsset? GetMappingForControllerFromList(
            EngineInputSystemController? controller, IReadOnlyList<EngineInputSystemMappingAsset> mappings) =>
            controller is null or { DeviceType: EngineDeviceType.Unknown }
                ? null
                : mappings.FirstOrDefault(m => m.deviceType == controller.DeviceType);
    }
}
