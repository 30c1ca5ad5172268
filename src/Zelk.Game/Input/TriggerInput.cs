namespace Zelk.Input;

/// <summary>Lets a button or an animation of a scene press a command.</summary>
public sealed class TriggerInput : Component
{
    public ZelkCommands input;

    public void Trigger() => InputMapping.AddVirtualPress(input);
}
