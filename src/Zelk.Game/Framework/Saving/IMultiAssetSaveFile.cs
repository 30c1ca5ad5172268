namespace Zelk.Framework;

/// <summary>A player's own song, with the assets of which it consists.</summary>
public interface IMultiAssetSaveFile : ISaveDataFile
{
    IEnumerable<ISaveableEngineObject> AllEngineObjects { get; }

    /// <summary>It was changed in a way that only its next writing will tell.</summary>
    void NeedAutosave();

    void DeleteAutosave();

    bool Rename(string newNameWithoutExtension);

    /// <summary>The asset under a name, as the given type.</summary>
    ISaveableEngineObject? GetEngineObject(string key, Type type);
}
