/*
 * Fills the data stores, the objects whose public fields hold settings, with stored values.
 * InitDataStores creates one of each concrete store type in the assembly of DataStore, registers
 * the defaults of all, and then binds their fields by name through InitDataStore and Bind. The
 * stores stay in a list, so that ClearCache can bind the same objects again once other data was
 * read.
 */
using System.Reflection;

namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    private readonly List<DataStore> _dataStores = [];
    private readonly Dictionary<string, HashSet<string>> _prefixesAvailableForKeys = [];

    /// <summary>The prefixes under which a setting is kept a second time, such as for a headset.</summary>
    public IReadOnlySet<string>? GetPrefixesForKey(string key) => _prefixesAvailableForKeys.GetValueOrDefault(key);

    /// <summary>
    /// The store gives bare names; its prefix is put in front here just as Bind does for the key,
    /// so that default and value meet. A name registered again takes the newer default.
    /// </summary>
    public void RegisterDataStoreDefaults(DataStore dataStore)
    {
        var (ints, strings) = (new Dictionary<string, int>(), new Dictionary<string, string>());
        dataStore.RegisterDefaultValues(ints, strings);
        foreach (var (name, value) in ints) PlayerValueDefaults.IntDefaults[dataStore.KeyPrefix + name] = value;
        foreach (var (name, value) in strings) PlayerValueDefaults.StringDefaults[dataStore.KeyPrefix + name] = value;
    }

    /// <summary>Gives every public field the stored value of its name.</summary>
    public void InitDataStore(DataStore dataStore)
    {
        // Stores made by InitDataStores are in the list already. Adding one while that method or
        // ClearCache loops over the list would make the loop throw.
        if (!_dataStores.Contains(dataStore)) _dataStores.Add(dataStore);
        // Bind enters only numbers that exist, so an entry from an earlier binding would otherwise
        // outlive its value.
        dataStore.IntValueForBaseName.Clear();
        foreach (var field in dataStore.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            Bind(dataStore, field);
    }

    /// <summary>All defaults before any value: a store may read what another one declares.</summary>
    private void InitDataStores()
    {
        foreach (var type in typeof(DataStore).Assembly.GetTypes())
            if (typeof(DataStore).IsAssignableFrom(type) && !type.IsAbstract)
                _dataStores.Add((DataStore)Activator.CreateInstance(type, nonPublic: true)!);
        foreach (var store in _dataStores) RegisterDataStoreDefaults(store);
        foreach (var store in _dataStores) InitDataStore(store);
        // From now on services with RequiresDataStore are started instead of being put back to
        // wait.
        _hasInitialisedDataStores = true;
    }

    private void Bind(DataStore store, FieldInfo field)
    {
        var key = store.KeyPrefix + field.Name;
        if (typeof(IStringValueWrapper).IsAssignableFrom(field.FieldType))
        {
            // One that exists keeps its listeners.
            var wrapper = (IStringValueWrapper)(field.GetValue(store) ?? Activator.CreateInstance(field.FieldType)!);
            wrapper.PlayerValue = GetStringValue(key);
            field.SetValue(store, wrapper);
        }
        else if (field.FieldType == typeof(IPlayerStringValue)) field.SetValue(store, GetStringValue(key));
        else if (field.FieldType == typeof(IPlayerValue)) BindNumber(GetValue(key));
        else if (field.FieldType == typeof(IDeviceValue)) BindNumber(GetDeviceSpecificValue(key));
        else return;

        // With the prefix "Vr", a field Deadzone has the key "VrDeadzone", and "Vr" is noted under
        // "Deadzone". Binding again changes nothing, as the prefixes are a set.
        if (store.KeyPrefix == "") return;
        if (!_prefixesAvailableForKeys.TryGetValue(field.Name, out var prefixes))
            _prefixesAvailableForKeys.Add(field.Name, prefixes = []);
        prefixes.Add(store.KeyPrefix);

        void BindNumber(IIntValue? value)
        {
            field.SetValue(store, value);
            if (value != null) store.IntValueForBaseName[field.Name] = value;
        }
    }
}
