namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    /// <summary>Changes whenever the stored data is another: what was derived from it is then out of date.</summary>
    public static int CurrentGenerationId { get; private set; } = 1;

    /// <summary>Seconds since the beginning of 1970.</summary>
    public static uint CurrentUnixTime => (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>A number that stays on this device; none while nobody keeps any.</summary>
    public IDeviceValue? GetDeviceSpecificValue(string? key) =>
        GetPreferredServiceProvider<ISmallDataService>()?.GetDeviceSpecificValue(key);

    /// <summary>The player's numbers and short texts can be read.</summary>
    public bool DataServiceInitialized => GetPreferredServiceProvider<ISmallDataService>()?.DataServiceInitialized ?? false;

    public IPlayerValue? GetValue(string? key) => GetPreferredServiceProvider<ISmallDataService>()?.GetValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) =>
        GetPreferredServiceProvider<IBigDataService>()?.GetLargeStringOrJson(key);
}
