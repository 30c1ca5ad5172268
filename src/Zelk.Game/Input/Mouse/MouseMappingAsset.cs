/*
 * Stores the bindings of the mouse, and makes the controller that belongs to them.
 */
namespace Zelk.Input;

[StoredType("MouseMappingAsset")]
public sealed class MouseMappingAsset : AbstractInputSourceMappingAsset<MouseSerializableControl>
{
    public override BaseGameController CreateGameController() => new MouseGameController();

    /// <summary>
    /// Both conditions must hold: a menu command on button 1 stays, and so does any other command
    /// on button 0.
    /// </summary>
    public override void OnAfterDeserialize()
    {
        base.OnAfterDeserialize();
        // Earlier versions gave the left button to "Pause", too.
        serializableControls.RemoveAll(static control =>
            control is { mouseKeyType: MouseKeyType.Button, buttonId: 0 } && MouseGameController.IsForMenus(control.command));
    }
}
