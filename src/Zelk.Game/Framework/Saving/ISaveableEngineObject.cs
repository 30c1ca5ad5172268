namespace Zelk.Framework;

/// <summary>An asset that is stored in a player's file.</summary>
public interface ISaveableEngineObject : IDataValue
{
    /// <summary>Read from the file when it is first asked for.</summary>
    EngineObject? Value { get; set; }

    Type? ObjectType { get; }

    void MarkDirty();

    /// <summary>Destroys the asset. It is read again when it is asked for again.</summary>
    void Unload();
}
