namespace Zelk.Services;

/// <summary>
/// The save at the platform. It is read before it is ever written, and whenever another device has written it: two saves that
/// meet become one, and neither is lost.
/// </summary>
public sealed partial class Player_GooglePlay
{
    private const string CloudFilename = "synced_savedata.dat";
    private const double SecondsBetweenAttempts = 30.0, SecondsUntilLossIsTold = 10.0;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private Task? _task;
    private double _nextAttemptAt;
    private double? _tellLossAt;

    /// <summary>Of this player's save, what lay at the platform when it was last seen.</summary>
    private (CloudSaveDataFile File, DateTime ModifiedAt)? _seen;

    private void UpdateDataService()
    {
        // Values that change below a play would confuse it, and the network can wait.
        if (!PlayerServiceManager.CanWriteToDisk || _task is { IsCompleted: false }) return;
        var store = _cloudSaveDataStore!;
        store.LoadDataForCurrentUserIfNeeded();
        _tellLossAt ??= Clock.UnscaledNow + SecondsUntilLossIsTold;
        if (Clock.UnscaledNow > _tellLossAt) store.Current.TellIfLost();
        if (!IsSignedIn || Clock.UnscaledNow < _nextAttemptAt || (store.HasAttemptedToLoadCloudSave && !store.Current.NeedsToUpload)) return;
        if (Web.IsReachable()) _task = Synchronize(store, store.Current);
        else _nextAttemptAt = Clock.UnscaledNow + SecondsBetweenAttempts;
    }

    /// <summary>Takes what is new there, then brings what is new here.</summary>
    private async Task Synchronize(CloudSaveDataStore store, CloudSaveDataFile file)
    {
        var needsToUpload = file.NeedsToUpload;
        file.NeedsToUpload = false;
        try
        {
            var slot = await Games!.OpenSlot(CloudFilename, SaveConflictResolution).WaitAsync(Patience);
            // Somebody else may have signed in meanwhile, or begun to play.
            if (GetUserUID() != file.UserId || !PlayerServiceManager.CanWriteToDisk)
            {
                file.NeedsToUpload |= needsToUpload;
                return;
            }
            if (_seen != (file, slot.ModifiedAt)) needsToUpload |= MergeIn(file, slot);
            if (store.Current == file) store.HasAttemptedToLoadCloudSave = true;
            if (needsToUpload) slot = await Games.Commit(slot, ToSlot(file, $"Zelk Zu {DateTime.Now.ToString(App.PlayerCulture)}")).WaitAsync(Patience);
            _seen = (file, slot.ModifiedAt);
        }
        catch (Exception e)
        {
            // It is not there yet.
            file.NeedsToUpload = true;
            _nextAttemptAt = Clock.UnscaledNow + SecondsBetweenAttempts;
            Log.Warning($"The save could not be shared: {e.GetType().Name}");
        }
    }

    /// <returns>Whether this device knows more than the platform.</returns>
    private static bool MergeIn(CloudSaveDataFile file, SavedSlot slot)
    {
        file.MergeIn(Read(slot.Data.Length > 0 ? slot : slot with { ModifiedAt = DateTime.UtcNow }));
        PlayerServiceManager.Instance?.ClearCache();
        return !file.Bytes.AsSpan().SequenceEqual(slot.Data);
    }

    private static SavedSlot SaveConflictResolution(SavedSlot one, SavedSlot other)
    {
        var merged = Read(one);
        merged.MergeIn(Read(other));
        return ToSlot(merged, $"Zelk Zu save {merged.PlayTime}");
    }

    /// <summary>What can't be read will be written over at the platform: it is kept here, for a person to look at.</summary>
    private static CloudSaveDataFile Read(SavedSlot slot)
    {
        var save = new CloudSaveDataFile(slot.Data, slot.ModifiedAt);
        if (save.IsDamaged) File.WriteAllBytes(FileUtils.GetNextAvailableFileName(FilePath(CloudFilename + ".damaged")), slot.Data);
        return save;
    }

    private static SavedSlot ToSlot(CloudSaveDataFile file, string description) =>
        new(CloudFilename, file.Bytes, DateTime.UtcNow, TimeSpan.FromSeconds(file.PlayTime), description);
}
