namespace Zelk.Framework;

/// <summary>A player's own song, with the assets of which it consists.</summary>
public interface IMultiAssetSaveFile : ISaveDataFile
{
    IEnumerable<ISaveableEngineObject> AllEngineObjects { get; }

    /// <summary>What was undone or done again is a change, too.</summary>
    void NeedAutosave();

    void DeleteAutosave();

    /// <summary>The asset under a name, as the given type.</summary>
    ISaveableEngineObject? GetEngineObject(string key, Type type);
}
