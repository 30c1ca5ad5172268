/*
 * Holds one binding of a turntable in its stored form, makes the live DJHeroKey from it, and
 * compares itself with other bindings and keys by what they read and how strongly.
 */
namespace Zelk.Input;

/// <summary>Something of a turntable that is bound to a command, as it is stored.</summary>
public sealed class DJHeroSerializableControl : ISerializableControl
{
    private const float SameSensitivity = 0.001f;

    /// <summary>Only kept: the command decides where a binding acts.</summary>
    public ActionSets actionSet;
    public ZelkCommands command;
    public KeyCode buttonCode;
    public string axis = "";
    public float sensitivity = 1f;
    public bool useAxisDelta;

    public string Name => axis;

    public string ShortName => axis;

    public ActionSets ActionSet
    {
        get => actionSet;
        set => actionSet = value;
    }

    public ZelkCommands Command
    {
        get => command;
        set => command = value;
    }

    /// <summary>
    /// The key also joins the controller's list, through which DJHeroInputService moves and updates
    /// it. With another kind of controller it is returned all the same, but joins no list.
    /// </summary>
    public IKey Deserialize(IMappableGameController controller)
    {
        var key = new DJHeroKey(buttonCode, axis, sensitivity, useAxisDelta);
        (controller as DJHeroGameController)?.Add(key);
        return key;
    }

    public bool IsTheSameMapping(ISerializableControl other) => other is DJHeroSerializableControl o &&
        IsTheSame(o.buttonCode, o.axis, o.sensitivity, o.useAxisDelta);

    public bool IsTheSameAsKey(IKey key) => key is DJHeroKey k &&
        IsTheSame(k.buttonCode, k.axis, k.sensitivity, k.useAxisDelta);

    /// <summary>
    /// Sensitivities may differ a little: 1 and 1.0005 are the same, 1 and 1.002 are not. The sign
    /// counts, so an axis turned round with -1 is another mapping. Command and action set are not
    /// compared.
    /// </summary>
    private bool IsTheSame(KeyCode button, string otherAxis, float otherSensitivity, bool otherUsesDelta) =>
        button == buttonCode && otherAxis == axis && otherUsesDelta == useAxisDelta &&
        MathF.Abs(otherSensitivity - sensitivity) <= SameSensitivity;
}
