namespace Zelk.Framework;

/// <summary>
/// One song of a player's own: its description, its charts and the timing of its music, each read when somebody asks for
/// it. They refer to each other by their names in the file, so the file can be copied to wherever songs lie.
/// </summary>
public sealed class MultiAssetSaveFile : BaseSaveDataFile, IMultiAssetSaveFile, IJsonValuesProvider
{
    // In this order they stand in the file, and an asset gives its text before that is written.
    public EngineObjectValuesInFileContainer engineObjectValuesContainer = new();
    public DataValueInFileContainer<LargeStringOrJsonStoredInFile> largeStringValuesContainer = new();

    private List<SaveableEngineObjectStoredInFile> _knownAssets = [];
    private bool _isClosed;

    /// <param name="create">Begins an empty file in place of one that may be there.</param>
    public MultiAssetSaveFile(string path, bool create) : base(path)
    {
        if (create) Delete(deleteBackup: true);
        else ReadFromDisk();
    }

    /// <summary>One of very many, most of which nobody asks for anything: it is read when somebody does.</summary>
    /// <param name="fileHash">Of the text that lies there.</param>
    public MultiAssetSaveFile(string path, int fileHash) : base(path, fileHash) => _isClosed = true;

    public IEnumerable<ISaveableEngineObject> AllEngineObjects => Assets.values;

    public IEnumerable<ILargeStringOrJson> AllJsonValues => Texts.values;

    /// <summary>Players save their songs themselves.</summary>
    protected override bool TakesUnfinished => false;

    private EngineObjectValuesInFileContainer Assets
    {
        get
        {
            Open();
            return engineObjectValuesContainer;
        }
    }

    private DataValueInFileContainer<LargeStringOrJsonStoredInFile> Texts
    {
        get
        {
            Open();
            return largeStringValuesContainer;
        }
    }

    /// <summary>The number by which a text in a player's file is known. May be asked on any thread.</summary>
    public static int GetFileHash(ReadOnlySpan<char> text) => GetHash(text);

    public bool HasEngineObjectValueForKey(string key) => Assets.HasKey(key);

    public bool HasJsonValueForKey(string? key) => Texts.HasKey(key);

    public ISaveableEngineObject? GetEngineObject(string key, Type type) => Assets.GetValue(key, type, this, this);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => Texts.GetValue(key, this);

    /// <summary>None when the name stands for an asset of another kind.</summary>
    public T? GetAsset<T>(string assetName) where T : DataAsset => GetEngineObject(assetName, typeof(T))?.Value as T;

    public void SetAsset<T>(string assetName, T asset) where T : DataAsset
    {
        if (GetEngineObject(assetName, typeof(T)) is not { } stored) return;
        if (asset is IAssetFromReference own) own.CustomFile = this;
        stored.Value = asset;
    }

    public override void ResetData()
    {
        foreach (var asset in Assets.values) asset.ResetData();
        Texts.ResetData();
    }

    /// <summary>What is written must have been read.</summary>
    public override void MarkDirty()
    {
        Open();
        base.MarkDirty();
    }

    public override bool WriteToDiskIfDirty(bool force)
    {
        if (force && IsDirty) RenewAutosave();
        var isWritten = base.WriteToDiskIfDirty(force);
        if (isWritten && force) DeleteAutosave();
        return isWritten;
    }

    /// <summary>
    /// Whoever uses an asset of this file keeps it when the file is read again: it then says what the file says.
    /// </summary>
    protected override void FinishReading()
    {
        _isClosed = false;
        largeStringValuesContainer.SetFile(this);
        engineObjectValuesContainer.SetFile(this, this, _knownAssets);
        _knownAssets = engineObjectValuesContainer.values;
        base.FinishReading();
        foreach (var asset in _knownAssets) asset.ReadAgainIfUsed();
    }

    private void Open()
    {
        if (!_isClosed) return;
        _isClosed = false;
        ReadFromDisk();
    }
}
