/*
 * Ties the stored bindings of the keyboard to the controller that is made from them.
 */
namespace Zelk.Input;

[StoredType("KeyboardMappingAsset")]
public sealed class KeyboardMappingAsset : AbstractInputSourceMappingAsset<KeyboardSerializableControl>
{
    public override BaseGameController CreateGameController() => new KeyboardGameController();
}
