namespace Zelk.Input;

/// <summary>
/// Offers the gamepads that are plugged in. Whoever has one keeps it, and a new one goes to the first player without a
/// device: numbers change only in the first menu, where nobody plays.
/// </summary>
public sealed partial class EngineInputSystemService : InputService, IInputServiceWithControllerReassignment
{
    private bool _controllerListUpToDate;

    public List<EngineInputSystemController> Controllers { get; } = [];

    public override int Priority => -100;

    public override string InputServiceName => "EngineInputSystem";

    public override bool InitService()
    {
        InputDevices.Changed += OnDeviceChange;
        return true;
    }

    public override void UpdateService()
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

    public override void ShutdownService() => InputDevices.Changed -= OnDeviceChange;

    public override void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var controller in Controllers)
            if (controller.IsPluggedIn()) controllers.Add(controller);
    }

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
        ReportDisconnected(gone);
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
