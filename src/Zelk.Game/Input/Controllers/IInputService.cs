namespace Zelk.Input;

/// <summary>Provides the controllers of one kind of device.</summary>
public interface IInputService
{
    /// <summary>While it has controllers, no others should be used.</summary>
    bool HasExclusiveControllerInput { get; }

    string InputServiceName { get; }

    ControllerConfigurationType ControllerConfigurationType { get; }

    void OpenControllerConfig();

    /// <summary>Adds those that can be used now, in an order of its own.</summary>
    void GetAllGameControllers(List<IGameController> controllers);

    void RegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback);

    void DeRegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback);

    /// <summary>All its controllers take up what has changed in the bindings that they share.</summary>
    void RebuildAllKeysIfNeeded();
}
