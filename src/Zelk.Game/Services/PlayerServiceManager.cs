using System.Runtime.CompilerServices;

namespace Zelk.Services;

/// <summary>
/// The one way to everything that depends on the platform or on the player: providers of accounts and stored values,
/// and the services that supply game controllers. Who can answer and has the highest priority, answers.
/// </summary>
public sealed partial class PlayerServiceManager : GameSystemNoSetting
{
    private readonly List<IService> registeredServices = [];
    private readonly List<IServiceWithStates> servicesToInit = [];
    private readonly Dictionary<Type, IService?> preferredServiceProvider = [];
    private readonly Dictionary<Type, IService?> firstServiceLookup = [];
    private Dictionary<Type, object>? allServiceProvidersLookup;
    private bool _hasInitialisedDataStores, _hasStartedServices;

    static PlayerServiceManager() => StaticState.OnReset(static () =>
    {
        Instance = null;
        CurrentActionSetFunc = null;
        OnSaveDataCacheCleared = null;
        emptyGameControllersList.Clear();
    });

    public PlayerServiceManager() => Instance = this;

    public static PlayerServiceManager? Instance { get; private set; }

    public override bool IsInitialized => base.IsInitialized && _hasStartedServices;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    /// <summary>First the stored values, then the services that read them: in the next frame, if both together would take long.</summary>
    public override void UpdateInitialising()
    {
        if (!HasAppliedSettings || _hasStartedServices) return;
        if (!_hasInitialisedDataStores)
        {
            InitDataStores();
            if (Game.Instance is { IsFrameHalfUsed: true }) return;
        }
        InitRemainingServices();
    }

    public override void UpdateInitialised() => UpdateServices();

    public override void Shutdown() => ShutdownServices();

    protected override void Init_Internal()
    {
        var services = new List<Type>();
        Game.Instance.Alive()?.GetServices(services);
        InitFirstServices(services);
    }

    /// <summary>
    /// Registers one of each type and puts all in order: highest priority first, of equal ones the latest.
    /// </summary>
    private void RegisterServices(IReadOnlyList<Type> serviceTypes)
    {
        foreach (var type in serviceTypes) RegisterService(type);
        var ascending = registeredServices.OrderBy(static s => s.Priority).ToArray();
        registeredServices.Clear();
        registeredServices.AddRange(ascending.Reverse());
        InvalidateProviders();
    }

    /// <summary>
    /// False when there is one of this type, or when it is no service that can be made without arguments.
    /// </summary>
    public bool RegisterService(Type serviceType)
    {
        foreach (var known in registeredServices)
            if (known.GetType() == serviceType) return false;
        if (!typeof(IService).IsAssignableFrom(serviceType) || serviceType.IsAbstract ||
            serviceType.GetConstructor(Type.EmptyTypes) is null) return false;
        var service = (IService)Activator.CreateInstance(serviceType)!;
        registeredServices.Add(service);
        if (service is IServiceWithStates withStates) servicesToInit.Add(withStates);
        InvalidateProviders();
        return true;
    }

    public bool DeregisterService(IService service)
    {
        if (!registeredServices.Contains(service)) return false;
        // One that was never started is not shut down.
        if (service is IServiceWithStates withStates && !servicesToInit.Remove(withStates))
            withStates.ShutdownService();
        registeredServices.Remove(service);
        InvalidateProviders();
        return true;
    }

    /// <summary>
    /// All that are a <typeparamref name="T"/>, highest priority first. The list is the manager's own.
    /// </summary>
    public List<T> GetProviders<T>() where T : class
    {
        allServiceProvidersLookup ??= [];
        if (allServiceProvidersLookup.TryGetValue(typeof(T), out var known)) return Unsafe.As<List<T>>(known);
        var providers = registeredServices.OrderByDescending(static s => s.Priority).OfType<T>().ToList();
        allServiceProvidersLookup.Add(typeof(T), providers);
        return providers;
    }

    public void GetProviders<T>(List<T>? copyTo) where T : class => copyTo?.AddRange(GetProviders<T>());

    public T? GetPreferredServiceProvider<T>() where T : class
    {
        if (preferredServiceProvider.TryGetValue(typeof(T), out var known)) return known as T;
        IService? best = null;
        foreach (var provider in GetProviders<T>())
            if (provider is IService service && service.Priority > (best?.Priority ?? int.MinValue)) best = service;
        preferredServiceProvider.Add(typeof(T), best);
        return best as T;
    }

    /// <summary>The answer is kept for good, also when there is none yet.</summary>
    public IService? GetFirstServiceOfType(Type type)
    {
        if (firstServiceLookup.TryGetValue(type, out var known)) return known;
        IService? found = null;
        foreach (var service in registeredServices)
            if (type.IsInstanceOfType(service))
            {
                found = service;
                break;
            }
        firstServiceLookup.Add(type, found);
        return found;
    }

    public T? GetFirstServiceOfType<T>() where T : class => GetFirstServiceOfType(typeof(T)) as T;

    /// <summary>Starts the services that can start, and then, with the stored values there, the others.</summary>
    public void InitServices(IReadOnlyList<Type> serviceTypes)
    {
        InitFirstServices(serviceTypes);
        InitDataStores();
        InitRemainingServices();
    }

    private void InitFirstServices(IReadOnlyList<Type> serviceTypes)
    {
        (_hasInitialisedDataStores, _hasStartedServices) = (false, false);
        RegisterServices(serviceTypes);
        InitNewlyRegisteredServicesServices();
    }

    private void InitRemainingServices()
    {
        _hasStartedServices = true;
        InitNewlyRegisteredServicesServices();
        LatestExecutionOrder.OnLateUpdate += LateUpdateControllers;
    }

    public void UpdateServices()
    {
        InitNewlyRegisteredServicesServices();
        TellOfOtherData();
        foreach (var service in GetProviders<IServiceWithStates>()) service.UpdateService();
        UpdateInput();
    }

    public void ShutdownServices()
    {
        LatestExecutionOrder.OnLateUpdate -= LateUpdateControllers;
        foreach (var service in registeredServices.ToArray()) DeregisterService(service);
    }

    /// <summary>Lowest priority first. Those that read stored values wait until these are there.</summary>
    private void InitNewlyRegisteredServicesServices()
    {
        if (servicesToInit.Count == 0) return;
        var pending = servicesToInit.OrderBy(static s => s.Priority).ToArray();
        servicesToInit.Clear();
        foreach (var service in pending)
            if (!_hasInitialisedDataStores && service.RequiresDataStore) servicesToInit.Add(service);
            else if (!service.InitService()) DeregisterService(service);
    }

    private void InvalidateProviders()
    {
        allServiceProvidersLookup = null;
        _activeSmallDataService = null;
        preferredServiceProvider.Clear();
    }
}
