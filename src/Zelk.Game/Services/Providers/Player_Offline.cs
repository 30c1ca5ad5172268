/*
 * Serves the player's data, identity and sign-in from this computer alone. InitService creates the
 * two files, one for the player's values and one for the device's, and has to run before anything
 * is read or written, as both fields are null until then. Lookups go straight to the file that
 * holds the value. Changes reach the disk through WriteToDiskIfDirty, which UpdateService calls
 * while writing is allowed and ShutdownService calls once more by force.
 */
namespace Zelk.Services;

/// <summary>Keeps everything that belongs to the player on this device.</summary>
public sealed partial class Player_Offline : EngineBaseProvider,
    IProvider, ISmallDataService, IBigDataService, IWebService, ILeaderboardsService
{
    public const string SaveFile = "offline_save_data.sav", DeviceFile = "offline_device_data.sav";

    private const string CustomIdKey = "localPlayerCustomID";

    /// <summary>
    /// Null stands for no chosen name: Logout sets it back to that, and GetDisplayName then falls
    /// through to the account's name.
    /// </summary>
    private string? _displayName;
    private AllTypesSaveDataFile _bigDataFile = null!;
    private DeviceValuesSaveDataFile _deviceDataFile = null!;

    public int Priority => 0;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => false;

    public bool DataServiceInitialized => true;

    /// <summary>Who sits at the computer is the player.</summary>
    public bool IsSignedIn => true;

    public IEnumerable<IPlayerValue> AllPlayerValues => _bigDataFile.AllPlayerValues;

    public IEnumerable<IDeviceValue> AllDeviceValues => _deviceDataFile.AllDeviceValues;

    public IEnumerable<IPlayerStringValue> AllStringValues => _bigDataFile.AllStringValues;

    public IEnumerable<ILargeStringOrJson> AllJsonValues => _bigDataFile.AllJsonValues;

    public bool InitService()
    {
        _bigDataFile = new AllTypesSaveDataFile(FilePath(SaveFile));
        _deviceDataFile = new DeviceValuesSaveDataFile(FilePath(DeviceFile));
        return true;
    }

    public void UpdateService()
    {
        // Runs on every update, even while nothing may be written, so it has to bear being called
        // again and again.
        _achievements.InitAchievements();
        // While writing is not allowed, changes wait in memory for a later update or for the
        // shutdown.
        if (PlayerServiceManager.CanWriteToDisk) WriteToDiskIfDirty(force: false);
    }

    /// <summary>
    /// Does not ask CanWriteToDisk, because no later update would pick up what is still waiting.
    /// </summary>
    public void ShutdownService() => WriteToDiskIfDirty(force: true);

    public void WriteToDiskIfDirty(bool force)
    {
        _bigDataFile.WriteToDiskIfDirty(force);
        _deviceDataFile.WriteToDiskIfDirty(force);
        foreach (var board in _leaderboards.Values) board.WriteToDiskIfDirty(force);
    }

    /// <summary>
    /// Covers the two files only; the boards in _leaderboards and the display name stay as they
    /// are.
    /// </summary>
    public void ResetData()
    {
        _bigDataFile.ResetData();
        _deviceDataFile.ResetData();
    }

    public IPlayerValue? GetValue(string? key) => _bigDataFile.GetValue(key);

    public bool HasPlayerValueForKey(string? key) => _bigDataFile.HasPlayerValueForKey(key);

    public IDeviceValue? GetDeviceSpecificValue(string? key) => _deviceDataFile.GetDeviceSpecificValue(key);

    public bool HasDeviceValueForKey(string? key) => _deviceDataFile.HasDeviceValueForKey(key);

    public IPlayerStringValue? GetStringValue(string? key) => _bigDataFile.GetStringValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => _bigDataFile.GetLargeStringOrJson(key);

    public bool HasJsonValueForKey(string? key) => _bigDataFile.HasJsonValueForKey(key);

    /// <summary>
    /// Succeeds at once and calls back before it returns, so callers must be ready for the answer
    /// inside their own call.
    /// </summary>
    public void Login(Action<PSMLoginResult>? callback) => callback?.Invoke(new(true, GetUserUID(), GetDisplayName(), ""));

    public void Logout() => _displayName = null;

    public void SetDisplayName(string? displayName) => _displayName = displayName;

    /// <summary>Without another one it is that of the computer's account.</summary>
    public string? GetDisplayName() => _displayName ?? Environment.UserName;

    /// <summary>Goes with the player's save, unlike the device's id.</summary>
    public string GetCustomPlayerId()
    {
        // Relies on getting an entry for this key even when no id has been stored yet.
        var id = GetStringValue(CustomIdKey)!;
        // The first call makes the id and puts it into the stored value, so later calls return the
        // same one.
        if (id.Value.IsNullOrEmpty()) id.Value = Guid.NewGuid().ToString();
        return id.Value!;
    }

    private string FilePath(string fileName) => Path.Combine(GetSaveDataPath()!, fileName);
}
