namespace Zelk.Input;

/// <summary>
/// Offers the gamepads that are plugged in. Whoever has one keeps it, and a new one goes to the first player without a
/// device: numbers change only in the first menu, where nobody plays.
/// </summary>
public sealed partial class EngineInputSystemService : IInputService, IInputServiceWithControllerReassignment, IServiceWithStates
{
    private bool _controllerListUpToDate;
    private ControllerDisconnectDelegate? _disconnected;

    public List<EngineInputSystemController> Controllers { get; } = [];

    public int Priority => -100;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => true;

    public string InputServiceName => "EngineInputSystem";

    public ControllerConfigurationType ControllerConfigurationType => ControllerConfigurationType.Internal;

    public bool HasExclusiveControllerInput => false;

    public void OpenControllerConfig() { }

    public bool InitService()
    {
        InputDevices.Changed += OnDeviceChange;
        return true;
    }

    public void UpdateService()
    {
        if (_controllerListUpToDate) return;
        _controllerListUpToDate = true;
        foreach (var controller in Controllers) controller.deviceOrder = null;
        var order = 0;
        foreach (var device in InputDevices.All)
            if (device.Enabled && device.GetDeviceType() != EngineDeviceType.Unknown)
                GetOrCreateController(device).deviceOrder = ++order;
        Controllers.RemoveAll(static c => c.deviceOrder is null);
        Controllers.Sort(static (a, b) => a.deviceOrder!.Value.CompareTo(b.deviceOrder!.Value));
        GiveToPlayers();
    }

    public void ShutdownService() => InputDevices.Changed -= OnDeviceChange;

    public void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var controller in Controllers)
            if (controller.IsPluggedIn()) controllers.Add(controller);
    }

    public void RegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) => _disconnected += callback;

    public void DeRegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) => _disconnected -= callback;

    private void OnDeviceChange(InputDevice device, DeviceChange change)
    {
        if (device.GetDeviceType() == EngineDeviceType.Unknown) return;
        var gone = change == DeviceChange.Removed ? Controllers.Find(c => c.Device == device) : null;
        // Who is who may have changed: the next update finds out anew. The others stay who they are, for those who have
        // chosen something for them.
        _controllerListUpToDate = false;
        Controllers.RemoveAll(c =>
        {
            if (c.Device != device) return false;
            c.Device = null;
            return true;
        });
        if (gone is null) return;
        if (gone.GetPlayerId() != Nobody) _lostDevices[gone.GetPlayerId()] = device;
        _disconnected?.Invoke(gone);
    }

    private EngineInputSystemController GetOrCreateController(InputDevice device)
    {
        foreach (var known in Controllers)
            if (known.Device == device) return known;
        var mapping = EngineInputSystem.UserInputMapping.Instance.GetMappingForDevice(device);
        var controller = mapping?.DeserializeToController() as EngineInputSystemController ??
            EngineInputSystemController.CreateControllerForDeviceType(device.GetDeviceType());
        controller.Device = device;
        controller.InitialPlayerId = null;
        Controllers.Add(controller);
        return controller;
    }
}
