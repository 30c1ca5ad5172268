/*
 * Sends each request for a stored value to one of two places: numbers, texts and JSON of the
 * player go to the current save of the cloud store, values of the device to a local file.
 * InitDataService sets up both and has to run before device values are used. Until there is a
 * current save, lookups of player values give null, lists are empty and tests for a key say false.
 */
namespace Zelk.Services;

/// <summary>The player's values lie in the save that is shared, those of the device in a file of their own.</summary>
public sealed partial class Player_GooglePlay : ISmallDataService, IBigDataService
{
    public bool DataServiceInitialized => _dataSynced != null;

    public IEnumerable<IPlayerValue> AllPlayerValues => _dataSynced?.AllPlayerValues ?? [];

    public IEnumerable<IDeviceValue> AllDeviceValues => _dataOffline.AllDeviceValues;

    public IEnumerable<IPlayerStringValue> AllStringValues => _dataSynced?.AllStringValues ?? [];

    public IEnumerable<ILargeStringOrJson> AllJsonValues => _dataSynced?.AllJsonValues ?? [];

    /// <summary>
    /// Asked of the store each time and not kept in a field, because the current save can change
    /// while the service runs.
    /// </summary>
    private CloudSaveDataFile? _dataSynced => _cloudSaveDataStore?.Current;

    public void ResetData()
    {
        _dataOffline.ResetData();
        _dataSynced?.ResetData();
    }

    public IPlayerValue? GetValue(string? key) => _dataSynced?.GetValue(key);

    public bool HasPlayerValueForKey(string? key) => _dataSynced?.HasPlayerValueForKey(key) ?? false;

    public IDeviceValue? GetDeviceSpecificValue(string? key) => _dataOffline.GetDeviceSpecificValue(key);

    public bool HasDeviceValueForKey(string? key) => _dataOffline.HasDeviceValueForKey(key);

    public IPlayerStringValue? GetStringValue(string? key) => _dataSynced?.GetStringValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => _dataSynced?.GetLargeStringOrJson(key);

    public bool HasJsonValueForKey(string? key) => _dataSynced?.HasJsonValueForKey(key) ?? false;

    private static string FilePath(string name) => Path.Combine(Paths.Data, name);

    private void InitDataService()
    {
        _dataOffline = new DeviceValuesSaveDataFile(FilePath(Player_Offline.DeviceFile));
        // Comes before the store is made, so that the copied file is already in place when the
        // store looks for saves.
        TakeOverLocalSave();
        _cloudSaveDataStore = new CloudSaveDataStore(this, Paths.Data);
    }

    /// <summary>Whoever has played before there was a service goes on with what they had.</summary>
    private static void TakeOverLocalSave()
    {
        // The copy is made only while the target does not exist, so a later start does not write
        // old progress over newer. The local file itself is left as it was.
        var (local, anonymous) = (FilePath(Player_Offline.SaveFile), FilePath(CloudFilename));
        try
        {
            // Half of it would stand for the good one, should the game end meanwhile.
            if (File.Exists(local) && !File.Exists(anonymous)) SafeFile.Write(anonymous, SafeFile.Read(local, SafeFile.ReadPatience));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A failed copy is logged and the start goes on without the old progress.
            Log.Exception(e, "taking over the save of this device");
        }
    }

    /// <summary>
    /// Updates call this without force, and only while writing is allowed; the shutdown calls it
    /// with force. The player's save is passed over if there is none.
    /// </summary>
    public void WriteToDiskIfDirty(bool force)
    {
        _dataOffline.WriteToDiskIfDirty(force);
        _dataSynced?.WriteToDiskIfDirty(force);
    }
}
