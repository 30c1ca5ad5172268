/*
 * Stands for one device that is plugged in, be it a gamepad or a hand. Setting Device comes first:
 * it finds the type and the motion controls, which GetMotion and the player rules then read.
 * Setting it to null marks the controller as unplugged. While a player binds a command,
 * GetAllInputThatWasUsed collects the controls in use as candidates. Keys look up their controls
 * through Device as well.
 */
namespace Zelk.Input;

/// <summary>A gamepad.</summary>
public partial class EngineInputSystemController : BaseGameControllerWithKey<
    EngineInputSystemKey, EngineInputSystemService, SerializedControl, EngineInputSystemMappingAsset,
    EngineInputSystemController>
{
    private static readonly ZelkCommands[] bindableCommands =
    [
        ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right, ZelkCommands.TapWheelButton,
        ZelkCommands.MotionGrabWheel, ZelkCommands.MotionReleaseWheel, ZelkCommands.TapDrumButton,
    ];

    /// <summary>Its place among the devices, from 1 on; none for one that is gone.</summary>
    internal int? deviceOrder;

    private InputDevice? _device;
    private QuaternionControl? orientationControl;
    private Vector3Control? accelerationControl, angularVelocityControl;
    /// <summary>
    /// Both this and the answer about glyphs are kept once found, and a new Device doesn't clear
    /// them. A controller therefore belongs to one device for as long as it is used.
    /// </summary>
    private string? _displayName;
    private bool? _providesGlyphInfo;

    public EngineDeviceType DeviceType { get; private set; } = EngineDeviceType.Unknown;

    public InputDevice? Device
    {
        get => _device;
        set
        {
            _device = value;
            DeviceType = value.GetDeviceType();
            // A control that is missing or of another class becomes null, and so do all three when
            // the device is null. GetMotion relies on that.
            angularVelocityControl = value?.Find("angularVelocity") as Vector3Control;
            orientationControl = value?.Find("orientation") as QuaternionControl;
            accelerationControl = value?.Find("acceleration") as Vector3Control;
        }
    }

    public override IReadOnlyList<ZelkCommands> BindableCommands => bindableCommands;

    /// <summary>
    /// The device is checked first, so that no answer is stored before there is one to ask about.
    /// </summary>
    public override bool ProvidesGlyphInfo => _device is not null &&
        (_providesGlyphInfo ??= EngineButtonDisplayMappingAsset.GetDisplayMappingForDevice(_device) is not null);

    protected override IUserInputMapping<
        EngineInputSystemMappingAsset, SerializedControl, EngineInputSystemController, EngineInputSystemKey>
        UserMappings => EngineInputSystem.UserInputMapping.Instance;

    public static EngineInputSystemController CreateControllerForDeviceType(EngineDeviceType type) =>
        type.IsXRHand() ? new EngineInputSystemXRController() : new EngineInputSystemController();

    public override GameControllerType GetControllerType() => GameControllerType.Controller;

    /// <summary>
    /// Hands belong to the first player, whatever id has been set.
    /// </summary>
    public override int GetPlayerId() => DeviceType.IsXRHand() ? 0 : base.GetPlayerId();

    public override bool CanAlwaysControlMenus() => DeviceType.IsXRHand();

    public override bool IsPluggedIn() => _device is not null;

    public override string GetTranslationKeyOrName()
    {
        if (_displayName is not null) return _displayName;
        var name = EngineButtonDisplayMappingAsset.GetDisplayMappingForDevice(_device)?.translationKey;
        if (name.IsNullOrEmpty()) name = _device?.DisplayName ?? "";
        // Devices add their numbers and ports in brackets.
        var bracket = name.IndexOf(" (", StringComparison.Ordinal);
        // "Pad (2)" becomes "Pad". A name that starts with the bracket stays whole, as nothing
        // would be left of it.
        return _displayName = bracket > 0 ? name[..bracket] : name;
    }

    public override MotionData GetMotion()
    {
        // One of the three controls is enough to count as motion; those that are missing are then
        // reported as zero.
        if (angularVelocityControl is null && orientationControl is null && accelerationControl is null) return default;
        var turning = angularVelocityControl?.Value ?? Vector3.Zero;
        // The raw and the final velocity are the same here. Without an orientation control the
        // quaternion is all zero, which isn't the identity: don't rotate by it.
        return new MotionData
        {
            hasMotion = true,
            positionAcceleration = accelerationControl?.Value ?? Vector3.Zero,
            angularVelocityRaw = turning,
            angularVelocity = turning,
            quaternion = orientationControl?.Value ?? default,
        };
    }

    public override void UpdateController() { }

    /// <summary>
    /// Both must be plugged in and their devices must be of exactly the same class.
    /// </summary>
    public override bool CombineControllerMappings(IGameController? otherController) =>
        _device is not null && otherController is EngineInputSystemController { Device: { } other } &&
        other.GetType() == _device.GetType();

    public override void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand)
    {
        if (_device is null) return;
        // Turning the wheel needs a stick, so buttons are offered only for the other commands, and
        // sticks only for these two.
        var isForStick =
            checkingForCommand is ZelkCommands.ControllerWheelDelta or ZelkCommands.ControllerWheelDelta_Alt;
        foreach (var control in _device.Controls)
        {
            if (!(isForStick ? IsStickPushed(control) : IsButtonUsed(control)) || Pauses(control)) continue;
            var path = PathUtil.GetCleanControlPath(control.Path, _device.Path);
            // Most devices have one such button, under any name.
            if (path == "/menu" && control.Name == "select" && _device.Find("start") != null) path = "/select";
            if (path != "") unmappedInput.Add(new SerializedControl { path = path, command = checkingForCommand });
        }
    }

    /// <summary>Nobody plays with a button that pauses, and this one can't be moved.</summary>
    private bool Pauses(InputControl control)
    {
        // Compares the controls that were found rather than paths, since one control can be
        // reached by several.
        foreach (var key in new BasicListEnumerator<IKey>(GetKeyHandles(ActionSets.None, ZelkCommands.Pause)))
            if (key is EngineInputSystemKey button && button.Reads(control)) return true;
        return false;
    }

    /// <summary>
    /// The length counts, not one axis: 0.6 on both gives about 0.85 and is enough.
    /// </summary>
    private static bool IsStickPushed(InputControl control) =>
        control is StickControl stick && stick.Value.Length() >= 0.8f;

    /// <summary>
    /// A button that is held must be past 0.5. One that went down and up again within the frame is
    /// no longer pressed, but WentDown still tells of it. The two patterns form one condition, so
    /// the checks for siblings hold for both.
    /// </summary>
    private static bool IsButtonUsed(InputControl control) =>
        control is ButtonControl { IsPressed: true, Value: > 0.5f } or ButtonControl { IsPressed: false, WentDown: true } &&
        !HasPlainSibling(control, "pressed") && !HasPlainSibling(control, "button");

    /// <summary>Of "trigger" and "triggerPressed", which are one thing, the first is offered.</summary>
    private static bool HasPlainSibling(InputControl control, string ending)
    {
        var plain = control.Name.RemoveEnd(ending);
        // The sibling must be of the same class. If "trigger" is an axis and "triggerPressed" a
        // button, they are two things and the button is still offered.
        return plain != control.Name && control.Parent!.Find(plain) is { } sibling && sibling.GetType() == control.GetType();
    }
}
