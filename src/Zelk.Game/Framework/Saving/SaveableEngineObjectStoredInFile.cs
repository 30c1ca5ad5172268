namespace Zelk.Framework;

/// <summary>
/// A whole asset in a player's file. Its text lies among the file's large texts, so this entry only says which one and
/// what it is. A text that can't be read stays as it is until somebody sets another asset.
/// </summary>
public sealed class SaveableEngineObjectStoredInFile : ISaveableEngineObject, IStoredCallbacks
{
    public string key = "";
    public string jsonKey = "";
    public string fullType = "";

    private static readonly Dictionary<string, Type> SavableTypeLookup = [];

    private ILargeStringOrJson? _payload;
    private ISaveDataFile? _file;
    private DataAsset? _object;
    private bool _hasLoaded, _isUnreadable;

    static SaveableEngineObjectStoredInFile() => StaticState.OnReset(SavableTypeLookup.Clear);

    /// <summary>For the reader.</summary>
    public SaveableEngineObjectStoredInFile()
    {
    }

    public SaveableEngineObjectStoredInFile(string key, Type type, ISaveDataFile file, IJsonValuesProvider texts)
    {
        this.key = key;
        fullType = StoredTypes.NameOf(type) ?? type.Name;
        jsonKey = $"SO_{fullType}_{key}";
        SetFile(file, texts);
    }

    string? IDataValue.Key => key;

    public Type? ObjectType => SavableTypeLookup.GetValueOrDefault(fullType);

    public string? StoredText => _payload?.Value;

    /// <summary>None for a text that can't be read: whoever changed what stands in for it would lose the change.</summary>
    public EngineObject? Value
    {
        get
        {
            LoadIfNeeded();
            return _isUnreadable ? null : _object;
        }
        set
        {
            (_hasLoaded, _isUnreadable) = (true, false);
            _object = value as DataAsset;
            _payload!.Value = _object == null ? "" : ObjectJson.ToJson(_object);
            MarkDirty();
        }
    }

    /// <summary>Only what was registered is ever made from a file.</summary>
    public static void RegisterSavableEngineObjectType(Type type) =>
        SavableTypeLookup[StoredTypes.NameOf(type)!] = type;

    public void SetFile(ISaveDataFile file, IJsonValuesProvider texts)
    {
        _file = file;
        if (jsonKey.IsNullOrEmpty()) jsonKey = $"SO_{fullType}_{key}";
        _payload = texts.GetLargeStringOrJson(jsonKey);
        _hasLoaded = false;
    }

    /// <summary>Its text is another one now, and somebody holds the asset.</summary>
    public void ReadAgainIfUsed()
    {
        if (_object.IsAlive()) LoadIfNeeded();
    }

    public bool Holds(EngineObject asset) => _hasLoaded && ReferenceEquals(_object, asset);

    public void MarkDirty() => _file?.MarkDirty();

    public void ResetData() => Value = null;

    /// <summary>What has changed in the asset since the file was written is kept as text.</summary>
    public void Unload()
    {
        if (_file is { IsDirty: true }) OnBeforeSerialize();
        _hasLoaded = false;
        EngineObject.DestroyNow(_object);
        _object = null;
    }

    /// <summary>Its text is written after it: here the text gets what has changed in the asset.</summary>
    public void OnBeforeSerialize()
    {
        if (_hasLoaded && !_isUnreadable && _object.IsAlive()) _payload!.Value = ObjectJson.ToJson(_object);
    }

    public void OnAfterDeserialize() => _hasLoaded = false;

    private void LoadIfNeeded()
    {
        if (_hasLoaded) return;
        (_hasLoaded, _isUnreadable) = (true, false);
        var json = _payload?.Value;
        if (json.IsNullOrEmpty() || json == "null") return;
        _isUnreadable = ObjectType == null || !TryRead(json, ObjectType);
    }

    private bool TryRead(string json, Type type)
    {
        try
        {
            SaveDataFileCommon.Read(json, _object ??= DataAsset.Create(type, key), _file);
            return true;
        }
        catch (FormatException e)
        {
            Log.Warning($"{key} in {_file?.FileNameNoExtension} is damaged: {e.Message}");
            return false;
        }
    }
}
