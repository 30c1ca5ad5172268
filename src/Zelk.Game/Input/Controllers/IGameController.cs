namespace Zelk.Input;

/// <summary>A device that answers for each command whether and how it is given.</summary>
public interface IGameController
{
    /// <summary>Never used twice.</summary>
    int UniqueId { get; }

    /// <summary>Names the physical device, for settings that belong to it. Null when its kind is all that is known.</summary>
    string? GetDeviceKey() => null;

    IInputService? ParentService { get; }

    string GetTranslationKeyOrName();

    bool CanAlwaysControlMenus() => false;

    bool IsPluggedIn();

    /// <summary>Its keys can be shown as pictures.</summary>
    bool ProvidesGlyphInfo { get; }

    /// <summary>Moves with every change of its bindings.</summary>
    int KeyChangeCount { get; }

    int GetPlayerId();

    void SetPlayerId(int playerId);

    ActionSets GetActionSet();

    void SetActionSet(ActionSets set);

    /// <summary>The keys that give a command in a set, with those that give it always. Null when none ever did.</summary>
    IReadOnlyList<IKey>? GetKeyHandles(ActionSets actionSet, ZelkCommands command);

    MotionData GetMotion();

    /// <summary>Strengths from 0 to 1, the duration in seconds.</summary>
    void TriggerVibration(float leftAmount, float rightAmount, float duration, float frequency);

    bool GetKey(ZelkCommands command);

    bool GetKeyDown(ZelkCommands command);

    bool GetKeyUp(ZelkCommands command);

    /// <summary>Seconds from the first press to this frame; 0 when the device does not tell the time.</summary>
    float GetKeyDownBefore(ZelkCommands command) => 0f;

    /// <summary>The same for the last release.</summary>
    float GetKeyUpBefore(ZelkCommands command) => 0f;

    float GetKeyValue(ZelkCommands command);

    Vector2 GetJoystick(ZelkCommands command);

    Vector2 GetMouseDelta(ZelkCommands command);

    Vector2 GetMouseAbsolute(ZelkCommands command);

    GameControllerType GetControllerType();

    /// <summary>Once a frame, by its service.</summary>
    void UpdateController();

    /// <summary>Adds a control for every input of the device that is used right now.</summary>
    void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand);

    /// <summary>Once a frame, after everything else.</summary>
    void LateUpdateController() { }

    bool HasEmbeddedTouchScreen() => false;

    /// <summary>Whether the player thinks of the two as one device.</summary>
    bool CombineControllerMappings(IGameController otherController) => false;
}
