namespace Zelk.Services;

/// <summary>A service that is started, updated every frame and shut down.</summary>
public interface IServiceWithStates : IService
{
    /// <summary>Its start waits until the stored settings can be read.</summary>
    bool RequiresDataStore { get; }

    /// <returns>False when the service cannot work here; it is then shut down and forgotten.</returns>
    bool InitService();

    void UpdateService();

    void ShutdownService();
}
