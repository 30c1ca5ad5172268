/*
 * Holds one binding of the mouse in its stored form, makes the live MouseKey from it, and tells
 * whether another binding or key reads the same input. Both comparisons end in one private method,
 * which looks only at the fields that count for the kind of input.
 */
namespace Zelk.Input;

/// <summary>Something of the mouse that is bound to a command, as it is stored.</summary>
public sealed class MouseSerializableControl : ISerializableControl
{
    public ZelkCommands command;
    public int buttonId;
    public MouseKeyType mouseKeyType;
    public MouseWheelAxis mouseWheelAxis;
    public float sensitivity = 1f;

    public string Name => mouseKeyType switch
    {
        MouseKeyType.MouseWheel => $"Mouse Wheel Axis {mouseWheelAxis}",
        MouseKeyType.CursorPosition => "Mouse Cursor",
        MouseKeyType.Button => $"Mouse Button {buttonId}",
        _ => $"Unknown Mouse Key type {mouseKeyType}",
    };

    public string ShortName => Name;

    public ZelkCommands Command
    {
        get => command;
        set => command = value;
    }

    public IKey Deserialize(IMappableGameController controller) =>
        new MouseKey(buttonId, mouseKeyType, mouseWheelAxis, sensitivity);

    /// <summary>
    /// Command and sensitivity are left out, so one button bound to two commands counts as the same
    /// mapping.
    /// </summary>
    public bool IsTheSameMapping(ISerializableControl other) =>
        other is MouseSerializableControl o && IsTheSame(o.mouseKeyType, o.buttonId, o.mouseWheelAxis);

    public bool IsTheSameAsKey(IKey key) =>
        key is MouseKey k && IsTheSame(k.mouseKeyType, k.buttonId, k.mouseWheelAxis);

    /// <summary>
    /// The kinds must agree before the switch is reached, so an unknown kind throws only if both
    /// sides have it. Buttons ignore the axis: button 1 with axis X is the same as button 1 with
    /// axis Y.
    /// </summary>
    private bool IsTheSame(MouseKeyType type, int button, MouseWheelAxis axis) => type == mouseKeyType && type switch
    {
        MouseKeyType.Button => button == buttonId,
        MouseKeyType.CursorPosition or MouseKeyType.MouseWheel => axis == mouseWheelAxis,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such input of a mouse."),
    };
}
