/*
 * Keeps values for tests as text in a static dictionary, so that a service made later finds what
 * an earlier one wrote. Lookups by key go through Get, which hands out one Entry per key and
 * service; the entries hold no value themselves but read and write Shared. Because Shared is
 * static, a test that needs an empty start must clear or replace it.
 */
using Zelk.Services;

namespace Zelk.Tests.Input;

/// <summary>Stored values that live in a dictionary which outlives the service.</summary>
internal sealed class StoredValues : ISmallDataService, IBigDataService
{
    private readonly Dictionary<string, Entry> _entries = [];

    public static Dictionary<string, string?> Shared { get; set; } = [];

    public int Priority => 0;
    public string? _serviceName { get; set; }
    public bool RequiresDataStore => false;
    public bool DataServiceInitialized => true;
    public IEnumerable<IPlayerValue> AllPlayerValues => _entries.Values;
    public IEnumerable<IDeviceValue> AllDeviceValues => _entries.Values;
    public IEnumerable<IPlayerStringValue> AllStringValues => [];
    public IEnumerable<ILargeStringOrJson> AllJsonValues => _entries.Values;

    public bool InitService() => true;

    public void UpdateService() { }

    public void ShutdownService() { }

    public string? GetSaveDataPath() => null;

    public void ResetData() => Shared.Clear();

    public IPlayerValue? GetValue(string? key) => Get(key);

    /// <summary>
    /// Looks in Shared and not in _entries, so a value that was merely asked for does not count as
    /// stored.
    /// </summary>
    public bool HasPlayerValueForKey(string? key) => Shared.ContainsKey(key!);

    public IDeviceValue? GetDeviceSpecificValue(string? key) => Get(key);

    public bool HasDeviceValueForKey(string? key) => Shared.ContainsKey(key!);

    public IPlayerStringValue? GetStringValue(string? key) => null;

    public bool HasJsonValueForKey(string? key) => Shared.ContainsKey(key!);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => Get(key);

    private Entry Get(string? key)
    {
        if (!_entries.TryGetValue(key!, out var entry)) _entries.Add(key!, entry = new Entry(key!));
        return entry;
    }

    private sealed class Entry(string key) : IPlayerValue, IDeviceValue, ILargeStringOrJson
    {
        public string Key => key;

        int IIntValue.Value
        {
            // A key that is missing or holds null reads as the default; other text must be a whole
            // number, or int.Parse throws.
            get => Shared.GetValueOrDefault(key) is { } text ? int.Parse(text) : PlayerValueDefaults.GetDefaultInt(key);
            set => Shared[key] = value.ToString();
        }

        string? IStringValue.Value
        {
            get => Shared.GetValueOrDefault(key);
            set => Shared[key] = value;
        }

        public void ResetData() => Shared.Remove(key);
    }
}
