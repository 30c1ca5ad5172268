namespace Zelk.Framework;

/// <summary>One value of a save file, under its key.</summary>
public abstract class DataValueStoredInFile : IDataValue
{
    public string key = "";

    private ISaveDataFile? _file;

    string? IDataValue.Key => key;

    /// <summary>It reads what it would read if nobody had ever set it.</summary>
    public abstract bool IsDefault { get; }

    /// <summary>By the player, since it was read.</summary>
    public bool HasChanged { get; private set; }

    public abstract void ResetData();

    /// <summary>Takes the value of another save's entry.</summary>
    public abstract void CopyFrom(DataValueStoredInFile other);

    public DataValueStoredInFile Copy() => (DataValueStoredInFile)MemberwiseClone();

    public virtual void SetFile(ISaveDataFile file) => (_file, HasChanged) = (file, false);

    protected void SignalChange()
    {
        HasChanged |= !ISaveDataFile.DisableMakeDirty;
        _file?.MarkDirty();
    }
}
