/*
 * Answers requests for stored numbers and large texts through the service of highest priority that
 * keeps them; while none is registered, values are null and DataServiceInitialized is false.
 */
namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    /// <summary>The player's numbers and short texts can be read.</summary>
    public bool DataServiceInitialized => GetPreferredServiceProvider<ISmallDataService>()?.DataServiceInitialized ?? false;

    public IPlayerValue? GetValue(string? key) => GetPreferredServiceProvider<ISmallDataService>()?.GetValue(key);

    public IDeviceValue? GetDeviceSpecificValue(string? key) =>
        GetPreferredServiceProvider<ISmallDataService>()?.GetDeviceSpecificValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) =>
        GetPreferredServiceProvider<IBigDataService>()?.GetLargeStringOrJson(key);
}
