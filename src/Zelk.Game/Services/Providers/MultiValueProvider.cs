/*
 * Joins several stores of small values into one, so that callers read and write a key without
 * knowing who keeps it. A lookup by key asks the services once, wraps their answers in a Number or
 * a Text and remembers that object, so later lookups return the same one. Reads and writes then go
 * straight from the wrapper to the services' own value objects. Starting, updating, resetting and
 * shutting down do nothing here and are not passed on to the services.
 */
namespace Zelk.Services;

/// <summary>
/// Stored values where several services keep them, or none: the first service is read, all are written. Without any, a
/// value reads its default and keeps nothing.
/// </summary>
internal sealed class MultiValueProvider(IReadOnlyList<ISmallDataService> services)
    : EngineBaseProvider, ISmallDataService
{
    /// <summary>
    /// Kept apart, because the same key can name a player's value and a device's value, and each
    /// needs its own wrapper over different sources.
    /// </summary>
    private readonly Dictionary<string, Number> _playerValues = [], _deviceValues = [];
    private readonly Dictionary<string, Text> _stringValues = [];

    public int Priority => 0;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => false;

    public bool DataServiceInitialized => true;

    /// <summary>
    /// The keys are gathered when the property is read, the wrappers are looked up or made while
    /// the result is walked through.
    /// </summary>
    public IEnumerable<IPlayerValue> AllPlayerValues =>
        KeysOf(static service => service.AllPlayerValues).Select(key => GetValue(key)!);

    public IEnumerable<IDeviceValue> AllDeviceValues =>
        KeysOf(static service => service.AllDeviceValues).Select(key => GetDeviceSpecificValue(key)!);

    public IEnumerable<IPlayerStringValue> AllStringValues =>
        KeysOf(static service => service.AllStringValues).Select(key => GetStringValue(key)!);

    public bool InitService() => true;

    public void UpdateService()
    {
    }

    public void ShutdownService()
    {
    }

    public void ResetData()
    {
    }

    public IPlayerValue? GetValue(string? key) =>
        GetOrAdd(_playerValues, key, static (service, key) => service.GetValue(key));

    public IDeviceValue? GetDeviceSpecificValue(string? key) =>
        GetOrAdd(_deviceValues, key, static (service, key) => service.GetDeviceSpecificValue(key));

    public IPlayerStringValue? GetStringValue(string? key)
    {
        if (key.IsNullOrEmpty()) return null;
        if (_stringValues.TryGetValue(key, out var value)) return value;
        // Text shares no type with Number, hence the same steps as in GetOrAdd written out for
        // strings.
        var all = services.Select(service => service.GetStringValue(key)).OfType<IPlayerStringValue>().ToArray();
        _stringValues.Add(key, value = new Text(key, all));
        return value;
    }

    /// <summary>
    /// Looks at the services themselves and makes no wrapper. GetValue is no substitute for this
    /// test: it returns an object for every key that is not empty, even if no service holds one.
    /// </summary>
    public bool HasPlayerValueForKey(string? key) => services.Any(service => service.HasPlayerValueForKey(key));

    public bool HasDeviceValueForKey(string? key) => services.Any(service => service.HasDeviceValueForKey(key));

    private Number? GetOrAdd(
        Dictionary<string, Number> known, string? key, Func<ISmallDataService, string, IIntValue?> get)
    {
        if (key.IsNullOrEmpty()) return null;
        if (known.TryGetValue(key, out var value)) return value;
        // Services that answer null are dropped, so the first in the array is the first that gave
        // a value, not always the first service. If A answers null and B does not, B alone is read
        // and written for this key from then on.
        var all = services.Select(service => get(service, key)).OfType<IIntValue>().ToArray();
        known.Add(key, value = new Number(key, all));
        return value;
    }

    // Asked for all at once: what asks for a value may add one.
    private string[] KeysOf(Func<ISmallDataService, IEnumerable<IDataValue>> valuesOf) =>
        [.. services.SelectMany(valuesOf).Select(static value => value.Key).OfType<string>().Distinct()];

    private sealed class Number(string key, IIntValue[] all) : IPlayerValue, IDeviceValue
    {
        public string Key => key;

        public int Value
        {
            get => all.Length > 0 ? all[0].Value : PlayerValueDefaults.GetDefaultInt(key);
            set
            {
                foreach (var one in all) one.Value = value;
            }
        }

        public void ResetData() => Value = PlayerValueDefaults.GetDefaultInt(key);
    }

    private sealed class Text(string key, IPlayerStringValue[] all) : IPlayerStringValue
    {
        public string Key => key;

        public string? Value
        {
            // The default also steps in when the first source holds null. The other sources are
            // not consulted, even if they hold a text.
            get => (all.Length > 0 ? all[0].Value : null) ?? PlayerValueDefaults.GetDefaultString(key);
            set
            {
                foreach (var one in all) one.Value = value;
            }
        }

        /// <summary>
        /// Goes through the setter, so each source gets the default written as a value; their own
        /// ResetData is not called.
        /// </summary>
        public void ResetData() => Value = PlayerValueDefaults.GetDefaultString(key);
    }
}
