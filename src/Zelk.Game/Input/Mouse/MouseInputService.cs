namespace Zelk.Input;

public sealed class MouseInputService : IInputService, IServiceWithStates
{
    private static readonly List<MouseGameController> emptyMouse = [];

    private readonly List<MouseGameController> singleMouse = [];
    private ControllerDisconnectDelegate? controllerDisconnectCallback;

    public int Priority => 0;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => true;

    public string InputServiceName => "MouseInputService";

    public ControllerConfigurationType ControllerConfigurationType => ControllerConfigurationType.Internal;

    public bool HasExclusiveControllerInput => false;

    public bool SupportsExternalConfig => false;

    /// <summary>None while the mouse plays a finger.</summary>
    public List<MouseGameController> MouseGameControllers =>
        DebugOptions.SimulateTouchesWithMouse ? emptyMouse : singleMouse;

    public void OpenControllerConfig() { }

    public bool InitService()
    {
        var mappings = MouseUserInputMapping.Instance;
        var asset = mappings.UserMappingAssets.GetElementOrDefault(0) ?? mappings.InbuiltMappingAssets.GetElementOrDefault(0);
        if (asset?.DeserializeToController() is MouseGameController mouse) singleMouse.Add(mouse);
        return true;
    }

    public void UpdateService()
    {
        foreach (var mouse in MouseGameControllers) mouse.UpdateController();
    }

    public void ShutdownService() { }

    public void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var mouse in MouseGameControllers)
            if (mouse.IsPluggedIn()) controllers.Add(mouse);
    }

    public void RegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) =>
        controllerDisconnectCallback += callback;

    public void DeRegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) =>
        controllerDisconnectCallback -= callback;
}
