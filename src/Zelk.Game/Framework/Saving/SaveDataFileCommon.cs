namespace Zelk.Framework;

public static class SaveDataFileCommon
{
    static SaveDataFileCommon() => StaticState.OnReset(static () => CurrentDeserialisingSaveDataFile = null);

    /// <summary>
    /// The file from which an asset is being read: references in it that name a player's file mean this one.
    /// </summary>
    public static ISaveDataFile? CurrentDeserialisingSaveDataFile { get; set; }
}
