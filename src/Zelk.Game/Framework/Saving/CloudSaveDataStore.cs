using System.Security.Cryptography;
using System.Text;

namespace Zelk.Framework;

/// <summary>Picks the save of whoever is signed in, and hands on what was played before the first sign-in.</summary>
public sealed class CloudSaveDataStore
{
    private const string CloudSaveSlotPrefsKey = "CloudSaveSlot";
    private const string CloudSaveFile = "synced_savedata";

    private readonly Dictionary<string, CloudSaveDataFile> _saveFileForSlot = [];
    private readonly IProvider _provider;
    private readonly string _folder;

    public CloudSaveDataStore(IProvider provider, string folder)
    {
        (_provider, _folder) = (provider, folder);
        LoadDataForCurrentUserIfNeeded();
    }

    public CloudSaveDataFile Current { get; private set; } = null!;

    /// <summary>The server was asked for this player's save. Another player has to be asked for again.</summary>
    public bool HasAttemptedToLoadCloudSave { get; set; }

    /// <summary>Who was signed in last, so that a start without a network finds the right save.</summary>
    private static string CachedUserId
    {
        get => Preferences.GetString(CloudSaveSlotPrefsKey);
        set => Preferences.Set(CloudSaveSlotPrefsKey, value);
    }

    public CloudSaveDataFile GetSaveForUserId(string userId)
    {
        if (_saveFileForSlot.TryGetValue(userId, out var known)) return known;
        var name = userId == "" ? CloudSaveFile : $"{CloudSaveFile}_{GetFileNameFor(userId)}";
        var file = new CloudSaveDataFile(userId, Path.Combine(_folder, name + ".dat"));
        _saveFileForSlot.Add(userId, file);
        return file;
    }

    /// <summary>Once a frame: another player may have signed in.</summary>
    public void LoadDataForCurrentUserIfNeeded()
    {
        var userId = _provider.GetUserUID() is { Length: > 0 } signedIn ? signedIn : CachedUserId;
        if (Current?.UserId == userId) return;
        // Nobody would write the last changes of the player who leaves.
        Current?.WriteToDiskIfDirty(force: true);
        Current = GetSaveForUserId(userId);
        if (userId != "" && CachedUserId == "")
        {
            Current.MergeIn(GetSaveForUserId(""));
            Current.WriteToDiskIfDirty(force: false);
        }
        CachedUserId = userId;
        HasAttemptedToLoadCloudSave = false;
        PlayerServiceManager.Instance?.ClearCache();
    }

    /// <summary>Names of files come into logs, and ids of players must not. Besides, two ids never share a file.</summary>
    private static string GetFileNameFor(string userId) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(userId)))[..24];
}
