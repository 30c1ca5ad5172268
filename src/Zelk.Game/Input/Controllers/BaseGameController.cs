/*
 * Answers for a command by asking the keys bound to it, which lie in _mappings under that command.
 * The queries from GetKey on walk GetKeysForZelkCommand, so keys of all action sets count.
 * Yes-or-no queries stop at the first hit, times take the largest or smallest value, and values
 * and movements are summed. Derived classes fill the dictionary through AddKey and supply what
 * depends on the device; the virtual methods here are defaults for devices that lack a feature.
 */
namespace Zelk.Input;

/// <summary>
/// What all controllers have in common: for each command the keys that give it, and the player to whom they belong.
/// </summary>
public abstract partial class BaseGameController : IGameController, IMappableGameController
{
    private static readonly ZelkCommands[] bindableCommands =
    [
        ZelkCommands.ControllerWheelDelta, ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton, ZelkCommands.Context,
        ZelkCommands.Submit, ZelkCommands.Cancel, ZelkCommands.RestartSong, ZelkCommands.Pause, ZelkCommands.Exit,
    ];

    private readonly Dictionary<ZelkCommands, MappingList> _mappings = [];
    /// <summary>
    /// No key query here reads it: GetKeyHandles takes the set as an argument, and the others look
    /// at the keys of all sets.
    /// </summary>
    private ActionSets currentActionSet;
    private int playerId;

    public int UniqueId { get; } = GameControllerExtensions.GetNextUniqueControllerId();

    public int KeyChangeCount { get; protected set; } = 1;

    /// <summary>The player to whom it was first given. That decides what it may do, whoever holds it now.</summary>
    public int? InitialPlayerId { get; protected internal set; }

    public bool IsModifyingMapping { get; private set; }

    public bool WasModified { get; private set; }

    public virtual IReadOnlyList<ZelkCommands> BindableCommands => bindableCommands;

    public virtual bool ProvidesGlyphInfo => false;

    /// <summary>
    /// Looked up on each call, and null while there is no manager or no such service, so callers
    /// have to allow for that.
    /// </summary>
    public IInputService? ParentService =>
        PlayerServiceManager.Instance?.GetFirstServiceOfType(ParentServiceType) as IInputService;

    protected abstract Type ParentServiceType { get; }

    protected Dictionary<ZelkCommands, MappingList>.ValueCollection Mappings => _mappings.Values;

    public abstract string GetTranslationKeyOrName();

    public abstract GameControllerType GetControllerType();

    public abstract bool IsPluggedIn();

    public abstract void UpdateController();

    public abstract void GetAllInputThatWasUsed(
        List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand);

    public virtual string? GetDeviceKey() => null;

    public virtual bool CanAlwaysControlMenus() => InitialPlayerId == 0;

    public virtual int GetPlayerId() => playerId;

    public virtual void SetPlayerId(int playerId)
    {
        // Only the first call sets it. After SetPlayerId(0) and then SetPlayerId(1), GetPlayerId
        // gives 1 while InitialPlayerId stays 0, and CanAlwaysControlMenus still answers true.
        InitialPlayerId ??= playerId;
        this.playerId = playerId;
    }

    public virtual ActionSets GetActionSet() => currentActionSet;

    public virtual void SetActionSet(ActionSets set) => currentActionSet = set;

    public virtual MotionData GetMotion() => default;

    public virtual void TriggerVibration(float leftAmount, float rightAmount, float duration, float frequency) { }

    public virtual void LateUpdateController() { }

    public virtual bool CombineControllerMappings(IGameController otherController) => false;

    public IReadOnlyList<IKey>? GetKeyHandles(ActionSets actionSet, ZelkCommands command) =>
        _mappings.GetValueOrDefault(command).GetKeysPlusNoneSet(actionSet);

    /// <summary>All keys that give the command, whatever set they belong to.</summary>
    public BasicListEnumerator<IKey> GetKeysForZelkCommand(ZelkCommands command) =>
        new(_mappings.GetValueOrDefault(command).GetKeysPlusNoneSet(ActionSets.None));

    public bool GetKey(ZelkCommands command)
    {
        foreach (var key in GetKeysForZelkCommand(command))
            if (key.IsPressed) return true;
        return false;
    }

    public bool GetKeyDown(ZelkCommands command)
    {
        foreach (var key in GetKeysForZelkCommand(command))
            if (key.IsPressedThisFrame) return true;
        return false;
    }

    /// <summary>
    /// One released key is enough, even while another key of the command is still held, so GetKey
    /// and GetKeyUp can both be true in the same frame.
    /// </summary>
    public bool GetKeyUp(ZelkCommands command)
    {
        foreach (var key in GetKeysForZelkCommand(command))
            if (key.IsReleasedThisFrame) return true;
        return false;
    }

    public float GetKeyDownBefore(ZelkCommands command)
    {
        float? first = null;
        // The largest time belongs to the earliest press: keys pressed 0.004 and 0.012 seconds
        // before give 0.012. The first key found sets the start value, and 0 comes back when no
        // key was pressed in this frame.
        foreach (var key in GetKeysForZelkCommand(command))
            if (key.IsPressedThisFrame) first = Math.Max(first ?? key.PressedBefore, key.PressedBefore);
        return first ?? 0f;
    }

    public float GetKeyUpBefore(ZelkCommands command)
    {
        float? last = null;
        // The smallest time belongs to the latest release: 0.004 and 0.012 give 0.004. Starting
        // from 0 instead of null would make the result 0 every time.
        foreach (var key in GetKeysForZelkCommand(command))
            if (key.IsReleasedThisFrame) last = Math.Min(last ?? key.ReleasedBefore, key.ReleasedBefore);
        return last ?? 0f;
    }

    /// <summary>
    /// The sum is not clamped: two keys at 1 give 2, and values of opposite sign cancel out.
    /// MappingList refuses a key that it already holds, so none is added twice.
    /// </summary>
    public float GetKeyValue(ZelkCommands command)
    {
        var sum = 0f;
        foreach (var key in GetKeysForZelkCommand(command)) sum += key.Value;
        return sum;
    }

    public Vector2 GetJoystick(ZelkCommands command)
    {
        var sum = Vector2.Zero;
        foreach (var key in GetKeysForZelkCommand(command)) sum += key.GetJoystick();
        return sum;
    }

    public Vector2 GetMouseDelta(ZelkCommands command)
    {
        var sum = Vector2.Zero;
        foreach (var key in GetKeysForZelkCommand(command)) sum += key.GetMouseDelta();
        return sum;
    }

    public Vector2 GetMouseAbsolute(ZelkCommands command)
    {
        var sum = Vector2.Zero;
        foreach (var key in GetKeysForZelkCommand(command)) sum += key.GetMouseAbsolute();
        return sum;
    }
}
