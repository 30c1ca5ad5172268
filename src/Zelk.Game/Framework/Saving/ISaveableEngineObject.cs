namespace Zelk.Framework;

/// <summary>An asset that is stored in a player's file.</summary>
public interface ISaveableEngineObject : IDataValue
{
    /// <summary>Read from the file when it is first asked for.</summary>
    EngineObject? Value { get; set; }

    Type? ObjectType { get; }

    /// <summary>The asset as it stands in the file.</summary>
    string? StoredText { get; }

    /// <summary>Whether this is the asset that was read from here. It reads nothing.</summary>
    bool Holds(EngineObject asset);

    void MarkDirty();

    /// <summary>Destroys the asset. It is read again when it is asked for again.</summary>
    void Unload();
}
