/*
 * Stands in as account provider and value store when no other service of higher priority does so.
 * Values live in one MemorySave per instance, to which the lookups are passed on, while account
 * calls do nothing. Starting always succeeds and needs no stored settings; opening pages and the
 * user id come from EngineBaseProvider.
 */
namespace Zelk.Services;

/// <summary>Keeps stored values until the program ends, where nobody else keeps them.</summary>
public sealed class MemoryProvider : EngineBaseProvider, IProvider, ISmallDataService, IBigDataService, IWebService
{
    private readonly MemorySave _values = new();

    /// <summary>Everybody else comes first.</summary>
    public int Priority => int.MinValue + 1;

    /// <summary>
    /// Null until GetServiceName first asks, which then fills in "MemoryProvider".
    /// </summary>
    public string? _serviceName { get; set; }

    /// <summary>
    /// It must not wait for stored values, since it may be the one that supplies them.
    /// </summary>
    public bool RequiresDataStore => false;

    /// <summary>
    /// Nothing has to be loaded, so values can be read as soon as the object exists.
    /// </summary>
    public bool DataServiceInitialized => true;

    /// <summary>
    /// GetPreferredSignedInServiceProvider therefore passes it over, though its priority lies just
    /// above the int.MinValue excluded there.
    /// </summary>
    public bool IsSignedIn => false;

    public IEnumerable<IPlayerValue> AllPlayerValues => _values.AllPlayerValues;

    public IEnumerable<IDeviceValue> AllDeviceValues => _values.AllDeviceValues;

    public IEnumerable<IPlayerStringValue> AllStringValues => _values.AllStringValues;

    public IEnumerable<ILargeStringOrJson> AllJsonValues => _values.AllJsonValues;

    public bool InitService() => true;

    public void UpdateService()
    {
    }

    public void ShutdownService()
    {
    }

    /// <summary>The values stay: there is nothing to return to.</summary>
    public void ResetData()
    {
    }

    public IPlayerValue? GetValue(string? key) => _values.GetValue(key);

    public bool HasPlayerValueForKey(string? key) => _values.HasPlayerValueForKey(key);

    public IDeviceValue? GetDeviceSpecificValue(string? key) => _values.GetDeviceSpecificValue(key);

    public bool HasDeviceValueForKey(string? key) => _values.HasDeviceValueForKey(key);

    public IPlayerStringValue? GetStringValue(string? key) => _values.GetStringValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => _values.GetLargeStringOrJson(key);

    public bool HasJsonValueForKey(string? key) => _values.HasJsonValueForKey(key);

    public void Login(Action<PSMLoginResult>? callback)
    {
    }

    public void Logout()
    {
    }

    public void SetDisplayName(string? displayName)
    {
    }

    public string? GetDisplayName() => null;

    /// <summary>
    /// Adds nothing of its own: keeping and finding values is inherited.
    /// </summary>
    private sealed class MemorySave : AllTypesSaveDataFile;
}
