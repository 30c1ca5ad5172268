using System.Text;

namespace Zelk.Framework;

/// <summary>A player's save that also lies on a server. Where two versions meet, neither is lost.</summary>
public sealed class CloudSaveDataFile : AllTypesSaveDataFile
{
    private const string PlayTimeKey = "Stat.Time.InGame";

    /// <summary>A save as it came from the server.</summary>
    public CloudSaveDataFile(ReadOnlySpan<byte> data, DateTime savedAt)
    {
        Timestamp = savedAt.ToFileTimeUtc();
        if (!data.IsEmpty && OverrideFromJson(Encoding.UTF8.GetString(data))) FinishReading();
    }

    /// <summary>The copy on this device.</summary>
    /// <param name="userId">Empty for a player who never signed in.</param>
    public CloudSaveDataFile(string userId, string path) : base(path)
    {
        UserId = userId;
        if (File.Exists(path)) Timestamp = File.GetLastWriteTimeUtc(path).ToFileTimeUtc();
    }

    public string UserId { get; } = "";

    /// <summary>When it was saved; 0 when nobody knows.</summary>
    public long Timestamp { get; private set; }

    /// <summary>The server does not have these values yet.</summary>
    public bool NeedsToUpload { get; set; }

    /// <summary>In seconds.</summary>
    public int PlayTime => HasPlayerValueForKey(PlayTimeKey) ? GetValue(PlayTimeKey)!.Value : 0;

    public byte[] Bytes => Encoding.UTF8.GetBytes(ToText());

    public override bool WriteToDiskIfDirty(bool force)
    {
        if (!base.WriteToDiskIfDirty(force)) return false;
        Timestamp = DateTime.UtcNow.ToFileTimeUtc();
        return NeedsToUpload = true;
    }

    /// <summary>
    /// Values that were set beat those that were not, then the newer save counts. A device's own stay.
    /// </summary>
    public void MergeIn(CloudSaveDataFile other)
    {
        var preferOther = Timestamp < other.Timestamp;
        playerValuesContainer.MergeIn(other.playerValuesContainer, preferOther, this);
        stringValuesContainer.MergeIn(other.stringValuesContainer, preferOther, this);
        largeStringValuesContainer.MergeIn(other.largeStringValuesContainer, preferOther, this);
    }
}
