namespace Zelk.Framework;

public static class SaveDataFileCommon
{
    static SaveDataFileCommon() => StaticState.OnReset(static () => CurrentDeserialisingSaveDataFile = null);

    /// <summary>
    /// The file from which an asset is being read: references in it that name a player's file mean this one.
    /// </summary>
    public static ISaveDataFile? CurrentDeserialisingSaveDataFile { get; set; }

    /// <summary>Fills an asset with its text from a file.</summary>
    /// <exception cref="FormatException">The text does not fit.</exception>
    public static void Read(string json, DataAsset asset, ISaveDataFile? file)
    {
        var before = CurrentDeserialisingSaveDataFile;
        CurrentDeserialisingSaveDataFile = file;
        try
        {
            if (asset is IAssetFromReference own && file is IMultiAssetSaveFile songFile) own.CustomFile = songFile;
            ObjectJson.Overwrite(json, asset);
        }
        finally
        {
            CurrentDeserialisingSaveDataFile = before;
        }
    }
}
