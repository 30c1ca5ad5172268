/*
 * Gives the services for devices their shared defaults, so that a subclass has to supply only its
 * start, its update and the list of its controllers. When a device goes, the subclass calls
 * ReportDisconnected, which hands the controller to whoever has registered a callback.
 */
namespace Zelk.Input;

/// <summary>What the services for all kinds of devices have in common. Bindings are stored, so each waits for that.</summary>
public abstract class InputService : IInputService, IServiceWithStates
{
    private ControllerDisconnectDelegate? _disconnected;

    public virtual int Priority => 0;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => true;

    public virtual string InputServiceName => GetType().Name;

    public virtual ControllerConfigurationType ControllerConfigurationType => ControllerConfigurationType.Internal;

    public bool HasExclusiveControllerInput => false;

    public bool SupportsExternalConfig => false;

    public void OpenControllerConfig() { }

    public void OpenExternalConfig() { }

    public abstract bool InitService();

    public abstract void UpdateService();

    public virtual void ShutdownService() { }

    public abstract void GetAllGameControllers(List<IGameController> controllers);

    /// <summary>
    /// The borrowed list goes back to its pool when the method ends, so nothing may hold on to it.
    /// Controllers that can't be mapped are passed over.
    /// </summary>
    public virtual void RebuildAllKeysIfNeeded()
    {
        using var borrowed = ListPool<IGameController>.GetBorrowBlock();
        GetAllGameControllers(borrowed.List);
        foreach (var controller in borrowed.List) (controller as IMappableGameController)?.RebuildKeysIfNeeded();
    }

    public void RegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) => _disconnected += callback;

    public void DeRegisterControllerDisconnectCallback(ControllerDisconnectDelegate? callback) => _disconnected -= callback;

    /// <summary>
    /// Without a registered callback this does nothing.
    /// </summary>
    protected void ReportDisconnected(IGameController controller) => _disconnected?.Invoke(controller);
}
