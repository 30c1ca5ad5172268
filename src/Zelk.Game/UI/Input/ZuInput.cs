using System.Diagnostics.CodeAnalysis;

namespace Zelk.UI;

/// <summary>Answers the interface from the game's commands instead of the devices.</summary>
public sealed class ZuInput : BaseInput
{
    private const float SmallestInput = 0.1f;

    /// <summary>A hand that points in a headset is a mouse with one button.</summary>
    public override bool MousePresent => MouseWrapper.MousePresent || XRPlayerRig.IsRayActive;

    public override Vector2 MousePosition => MouseWrapper.MousePosition;

    public override Vector2 MouseScrollDelta => MouseWrapper.MouseScrollDelta;

    /// <summary>Fingers that play the wheel press no buttons.</summary>
    public override int TouchCount =>
        GameStates.PlayingTrack.IsActive() && PlayState.Active is { IsInPracticeMode: false } ? 0 : InputMapping.TouchCount;

    public override bool GetMouseButtonDown(int button) => GetButton(button) is { WentDown: true };

    public override bool GetMouseButtonUp(int button) => GetButton(button) is { WentUp: true };

    /// <summary>A hand that pressed while another one pointed holds nothing.</summary>
    public override bool GetMouseButton(int button) =>
        GetButton(button) is { IsPressed: true } && (!XRPlayerRig.IsRayActive || XRPlayerRig.Instance!.IsPressing);

    public override Touch GetTouch(int index)
    {
        foreach (var touch in InputMapping.GetTouches())
            if (index-- == 0) return touch;
        return new Touch { id = InputMapping.NonTouch };
    }

    public override float GetAxisRaw(string axisName) => 0f;

    public override bool GetButtonDown(string buttonName) => false;

    public bool GetButtonDown(ZelkCommands command) => InputMapping.GetKeyDown(command);

    public float GetAxisRaw(ZelkCommands command) => InputMapping.GetKeyValue(command);

    /// <summary>The strongest of them.</summary>
    public float GetAxisRaw(ZelkCommands[] commands)
    {
        var strongest = 0f;
        foreach (var command in commands)
            if (GetAxisRaw(command) is var value && MathF.Abs(value) > MathF.Abs(strongest)) strongest = value;
        return strongest;
    }

    /// <summary>The longest of them.</summary>
    public Vector2 GetJoystick(ZelkCommands[] commands)
    {
        var longest = Vector2.Zero;
        foreach (var command in commands)
            if (InputMapping.GetJoystick(command) is var stick && stick.LengthSquared() > longest.LengthSquared()) longest = stick;
        return longest;
    }

    public bool InputIsNonZero(ZelkCommands[] commands) =>
        MathF.Abs(GetAxisRaw(commands)) > SmallestInput && GetJoystick(commands).LengthSquared() > SmallestInput;

    private static ButtonControl? GetButton(int button) => XRPlayerRig.IsRayActive
        ? button == 0 ? XRPlayerRig.Instance!.ActiveHand!.device?.Trigger : null
        : MouseWrapper.GetButton(button);

    /// <summary>None when another module than the game's own made the event.</summary>
    public static bool TryGetZuInputForEvent(BaseEventData? eventData, [NotNullWhen(true)] out ZuInput? input)
    {
        input = ZuInputModule.Instance.Alive()?.ZuInput.Alive();
        if (input == eventData?.CurrentInputModule.Alive()?.Input) return input != null;
        input = null;
        return false;
    }
}
