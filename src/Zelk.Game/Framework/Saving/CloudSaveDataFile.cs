using System.Text;

namespace Zelk.Framework;

/// <summary>A player's save that also lies on a server. Where two versions meet, neither is lost.</summary>
public sealed class CloudSaveDataFile : AllTypesSaveDataFile
{
    private const string PlayTimeKey = "Stat.Time.InGame", SavedAtKey = "SavedAt";
    private const string LevelKey = nameof(PlayerSettingsData.DisplayLevel), UnseenKey = nameof(PlayerSettingsData.UnseenUnlocks);

    private bool _isMerging, _hasChanged, _isLost;
    private long _storedTimestamp = -1;

    /// <summary>A save as it came from the server.</summary>
    public CloudSaveDataFile(ReadOnlySpan<byte> data, DateTime savedAt)
    {
        IsDamaged = !data.IsEmpty && !OverrideFromJson(Encoding.UTF8.GetString(data));
        if (!data.IsEmpty && !IsDamaged) FinishReading();
        Timestamp = SavedAt ?? savedAt.ToFileTimeUtc();
    }

    /// <summary>The copy on this device.</summary>
    /// <param name="userId">Empty for a player who never signed in.</param>
    public CloudSaveDataFile(string userId, string path) : base(path)
    {
        UserId = userId;
        if (File.Exists(path)) Timestamp = SavedAt ?? File.GetLastWriteTimeUtc(path).ToFileTimeUtc();
    }

    public string UserId { get; } = "";

    /// <summary>What came from the server can't be read.</summary>
    public bool IsDamaged { get; }

    /// <summary>
    /// When the player last changed something in it; 0 until it has met their save on the server: on a new device everything is new.
    /// </summary>
    public long Timestamp { get; private set; }

    /// <summary>The server does not have these values yet.</summary>
    public bool NeedsToUpload { get; set; }

    /// <summary>In seconds.</summary>
    public int PlayTime => HasPlayerValueForKey(PlayTimeKey) ? GetValue(PlayTimeKey)!.Value : 0;

    public byte[] Bytes
    {
        get
        {
            StoreTimestamp();
            return Encoding.UTF8.GetBytes(ToText());
        }
    }

    /// <summary>Goes with the values: neither the time of a file nor that of an upload says whose are newer.</summary>
    private long? SavedAt =>
        stringValuesContainer.HasKey(SavedAtKey) && long.TryParse(GetStringValue(SavedAtKey)!.Value, out var time) ? time : null;

    public override void MarkDirty()
    {
        base.MarkDirty();
        // Players change only what lies on their device.
        _hasChanged |= FilePath != "" && !_isMerging && !ISaveDataFile.DisableMakeDirty;
    }

    public override bool WriteToDiskIfDirty(bool force)
    {
        if (IsDirty) StoreTimestamp();
        return base.WriteToDiskIfDirty(force) && (NeedsToUpload = true);
    }

    /// <summary>The server may have kept what can't be read here. Whoever gets nothing from there is told.</summary>
    public void TellIfLost()
    {
        if (_isLost) base.OnLost();
        _isLost = false;
    }

    /// <summary>
    /// What the player has reached is joined. Settings that were set beat those that were not, then the newer save counts, or on a
    /// new device the one that was played longer. A device's own stay.
    /// </summary>
    public void MergeIn(CloudSaveDataFile other)
    {
        StoreTimestamp();
        var isNewHere = Timestamp == 0;
        var preferOther = isNewHere ? PlayTime <= other.PlayTime : Timestamp < other.Timestamp;
        _isMerging = true;
        // Rewards that nobody has looked at yet come with their level.
        var unseen = GetLevel() < other.GetLevel() ? other.GetUnseen() : GetLevel() > other.GetLevel() ? GetUnseen() : null;
        playerValuesContainer.MergeIn(other.playerValuesContainer, preferOther, this);
        stringValuesContainer.MergeIn(other.stringValuesContainer, preferOther, this);
        largeStringValuesContainer.MergeIn(other.largeStringValuesContainer, preferOther, this);
        if (unseen != null) GetStringValue(UnseenKey)!.Value = unseen;
        MergeUnknown(other, preferOther);
        if (other.FilePath == "") MeetServer(other.Timestamp, isNewer: !preferOther);
        _isMerging = false;
        _isLost = (_isLost || other._isLost || (isNewHere && other.IsDamaged)) && !other.IsDataReady;
        // The other one's came with its values.
        _storedTimestamp = -1;
    }

    protected override void OnLost() => _isLost = true;

    private int GetLevel() => HasPlayerValueForKey(LevelKey) ? GetValue(LevelKey)!.Value : 0;

    private string GetUnseen() => stringValuesContainer.HasKey(UnseenKey) ? GetStringValue(UnseenKey)!.Value ?? "" : "";

    private void MeetServer(long timestamp, bool isNewer)
    {
        if (Timestamp == 0)
        {
            MarkDirty();
            if (isNewer) Timestamp = DateTime.UtcNow.ToFileTimeUtc();
        }
        Timestamp = Math.Max(Timestamp, timestamp);
    }

    private void StoreTimestamp()
    {
        if (_hasChanged && Timestamp > 0) Timestamp = DateTime.UtcNow.ToFileTimeUtc();
        _hasChanged = false;
        if (!Utils.UpdateValue(ref _storedTimestamp, Timestamp)) return;
        using var quietly = ISaveDataFile.DisableMakeDirty.SetValue(true);
        GetStringValue(SavedAtKey)!.Value = $"{Timestamp}";
    }
}
