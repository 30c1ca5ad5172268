/*
 * Keeps a save's values in four containers, by kind, and answers each lookup by key from the
 * matching one. The constructor with a path reads at once: the base class fills the fields from
 * text, then FinishReading ties the containers to this file. CatchUp joins in a file that could
 * only be read later, and TryCopyValues lets a job compose the text while play goes on.
 */
namespace Zelk.Framework;

/// <summary>A save file with values of every kind.</summary>
public class AllTypesSaveDataFile : BaseSaveDataFile,
    IPlayerValuesProvider, IDeviceValuesProvider, IStringValuesProvider, IJsonValuesProvider
{
    // In this order they stand in the file.
    public DataValueInFileContainer<PlayerValueStoredInFile> playerValuesContainer = new();
    public DataValueInFileContainer<DeviceValueStoredInFile> deviceValuesContainer = new();
    public DataValueInFileContainer<PlayerStringValueStoredInFile> stringValuesContainer = new();
    public DataValueInFileContainer<LargeStringOrJsonStoredInFile> largeStringValuesContainer = new();

    /// <summary>A save without a file.</summary>
    protected AllTypesSaveDataFile()
    {
    }

    /// <summary>
    /// Overrides of FinishReading or OnLost in a subclass run from here, before that subclass's own
    /// constructor body.
    /// </summary>
    public AllTypesSaveDataFile(string path) : base(path) => ReadFromDisk();

    public IEnumerable<IPlayerValue> AllPlayerValues => playerValuesContainer.values;

    public IEnumerable<IDeviceValue> AllDeviceValues => deviceValuesContainer.values;

    public IEnumerable<IPlayerStringValue> AllStringValues => stringValuesContainer.values;

    public IEnumerable<ILargeStringOrJson> AllJsonValues => largeStringValuesContainer.values;

    public IPlayerValue? GetValue(string? key) => playerValuesContainer.GetValue(key, this);

    public bool HasPlayerValueForKey(string? key) => playerValuesContainer.HasKey(key);

    public IDeviceValue? GetDeviceSpecificValue(string? key) => deviceValuesContainer.GetValue(key, this);

    public bool HasDeviceValueForKey(string? key) => deviceValuesContainer.HasKey(key);

    public IPlayerStringValue? GetStringValue(string? key) => stringValuesContainer.GetValue(key, this);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => largeStringValuesContainer.GetValue(key, this);

    public bool HasJsonValueForKey(string? key) => largeStringValuesContainer.HasKey(key);

    public override void ResetData()
    {
        playerValuesContainer.ResetData();
        deviceValuesContainer.ResetData();
        stringValuesContainer.ResetData();
        largeStringValuesContainer.ResetData();
        // Last, because it calls the listeners of OnNeedsAutosave at once, and they should find
        // everything reset.
        MarkDirty();
    }

    /// <summary>The player has to know why they begin anew, and where what they had can be found.</summary>
    protected override void OnLost() => PlayerWarnings.Add(Strings.ProgressIsLost, Path.GetDirectoryName(FilePath));

    protected override bool CatchUp(string json)
    {
        // Text is read into a separate object first, so one that does not fit leaves the values in
        // use untouched.
        var stored = new AllTypesSaveDataFile();
        // On false, CatchUpReading counts the file as damaged, and it is set aside before the next
        // write.
        if (!stored.OverrideFromJson(json)) return false;
        stored.FinishReading();
        playerValuesContainer.CatchUp(stored.playerValuesContainer, this);
        deviceValuesContainer.CatchUp(stored.deviceValuesContainer, this);
        stringValuesContainer.CatchUp(stored.stringValuesContainer, this);
        largeStringValuesContainer.CatchUp(stored.largeStringValuesContainer, this);
        // Where both know a member this version does not understand, the one already here stays;
        // those only the file has are added.
        MergeUnknown(stored, preferOther: false);
        PlayerServiceManager.Instance?.ClearCache();
        return true;
    }

    /// <summary>
    /// PrepareText calls this on a memberwise clone, which still shares its containers with the
    /// live save; only the clone's fields get the copies.
    /// </summary>
    protected override bool TryCopyValues()
    {
        (playerValuesContainer, deviceValuesContainer) = (playerValuesContainer.Copy(), deviceValuesContainer.Copy());
        (stringValuesContainer, largeStringValuesContainer) = (stringValuesContainer.Copy(), largeStringValuesContainer.Copy());
        return true;
    }

    protected override void FinishReading()
    {
        // Songs of the player's own are known by another name after every change.
        largeStringValuesContainer.values.RemoveAll(static text =>
            text is { key: { } key, val: null or "" } && key.EndsWith(TrackInfoPlayerStats.KeyEnding, StringComparison.Ordinal));
        playerValuesContainer.SetFile(this);
        deviceValuesContainer.SetFile(this);
        stringValuesContainer.SetFile(this);
        largeStringValuesContainer.SetFile(this);
        // Clears IsDirty, so dropping empty entries causes no write by itself; they leave the file
        // when it is next written.
        base.FinishReading();
    }
}
