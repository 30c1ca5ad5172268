namespace Zelk.Services;

public static class IServiceExtensions
{
    /// <summary>Labels the service, and is the key under which achievements know their ids on it.</summary>
    public static string GetServiceName(this IService? service)
    {
        if (service == null) return "";
        if (service._serviceName.IsNullOrEmpty()) service._serviceName = service.GetType().Name;
        return service._serviceName!;
    }
}
