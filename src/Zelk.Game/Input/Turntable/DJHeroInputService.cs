namespace Zelk.Input;

/// <summary>Offers a controller for every joystick whose name is that of a turntable.</summary>
public sealed class DJHeroInputService : IInputService, IServiceWithStates
{
    private const int Joysticks = 10;
    private const int ButtonsPerJoystick = 20;

    private readonly List<ControllerTypeWithContollers> controllerTypes = [];
    private ControllerDisconnectDelegate? controllerDisconnectCallback;
    private IReadOnlyList<string> joystickNames = [];

    /// <summary>One kind of turntable, with a controller for every place where one may be plugged in.</summary>
    public sealed record ControllerTypeWithContollers(
        string[] acceptableJoystickNames, List<DJHeroGameController> gameControllers);

    public int Priority => 0;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => true;

    public string InputServiceName => "DJHeroInputService";

    public ControllerConfigurationType ControllerConfigurationType => ControllerConfigurationType.None;

    public bool HasExclusiveControllerInput => false;

    public bool SupportsExternalConfig => false;

    public void OpenControllerConfig() { }

    public void OpenExternalConfig() { }

    public bool InitService()
    {
        foreach (var asset in InputMappingHelper.LoadInbuiltMappings<DJHeroMappingAsset>())
        {
            var controllers = new List<DJHeroGameController>();
            for (var joystick = 1; joystick <= Joysticks; joystick++)
            {
                var controller = (DJHeroGameController)asset.DeserializeToController()!;
                foreach (var key in controller.Keys) MoveToJoystick(key, joystick);
                controllers.Add(controller);
            }
            controllerTypes.Add(new ControllerTypeWithContollers(asset.acceptableJoystickNames, controllers));
        }
        return true;
    }

    public void UpdateService()
    {
        joystickNames = LegacyJoysticks.Current.Names;
        foreach (var type in controllerTypes)
            for (var i = 0; i < type.gameControllers.Count; i++)
                if (IsPluggedIn(type, i))
                    foreach (var key in type.gameControllers[i].Keys) key.Update();
    }

    public void ShutdownService() { }

    public void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var type in controllerTypes)
            for (var i = 0; i < type.gameControllers.Count; i++)
                if (IsPluggedIn(type, i)) controllers.Add(type.gameControllers[i]);
    }

    public void RegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) =>
        controllerDisconnectCallback += callback;

    public void DeRegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) =>
        controllerDisconnectCallback -= callback;

    private bool IsPluggedIn(ControllerTypeWithContollers type, int joystick)
    {
        if (joystick >= joystickNames.Count) return false;
        foreach (var name in type.acceptableJoystickNames)
            if (joystickNames[joystick].Contains(name, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>The bindings speak of the first joystick.</summary>
    private static void MoveToJoystick(DJHeroKey key, int joystick)
    {
        if (key.axis.StartsWith("analog", StringComparison.Ordinal)) key.axis = $"joystick {joystick} {key.axis}";
        if (key.buttonCode is >= KeyCode.Joystick1Button0 and <= KeyCode.Joystick1Button19)
            key.buttonCode += ButtonsPerJoystick * (joystick - 1);
    }
}
