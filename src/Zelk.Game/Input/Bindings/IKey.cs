namespace Zelk.Input;

/// <summary>One physical input that is bound to a command: a key with its modifiers, a button, an axis.</summary>
public interface IKey
{
    bool IsPressed { get; }

    bool IsPressedThisFrame { get; }

    bool IsReleasedThisFrame { get; }

    /// <summary>Seconds from the press to this frame; 0 when the device does not tell the time.</summary>
    float PressedBefore => 0f;

    /// <summary>The same for the release.</summary>
    float ReleasedBefore => 0f;

    Vector2 GetJoystick();

    Vector2 GetMouseDelta();

    /// <summary>A place on the screen.</summary>
    Vector2 GetMouseAbsolute();

    float Value { get; }

    /// <summary>As the player reads it.</summary>
    string GetName();

    /// <summary>Lower ones are shown first.</summary>
    int GetDisplayPriority() => int.MaxValue;
}
