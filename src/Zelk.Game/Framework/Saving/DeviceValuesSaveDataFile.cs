/*
 * Serves integers by key from one container, which the path constructor fills at once through
 * ReadFromDisk. FinishReading ties the entries to this file, so that a later change marks it
 * dirty. CatchUp joins stored text into the values already in use.
 */
namespace Zelk.Framework;

/// <summary>A save file with values that stay on this device.</summary>
public sealed class DeviceValuesSaveDataFile : BaseSaveDataFile, IDeviceValuesProvider
{
    public DataValueInFileContainer<DeviceValueStoredInFile> deviceValuesContainer = new();

    /// <summary>
    /// Without a path and without reading: CatchUp needs an instance that only takes in text.
    /// </summary>
    private DeviceValuesSaveDataFile()
    {
    }

    public DeviceValuesSaveDataFile(string path) : base(path) => ReadFromDisk();

    public IEnumerable<IDeviceValue> AllDeviceValues => deviceValuesContainer.values;

    public IDeviceValue? GetDeviceSpecificValue(string? key) => deviceValuesContainer.GetValue(key, this);

    public bool HasDeviceValueForKey(string? key) => deviceValuesContainer.HasKey(key);

    public override void ResetData()
    {
        deviceValuesContainer.ResetData();
        // A value that already equals its default signals nothing, so the file is marked here in
        // any case.
        MarkDirty();
    }

    protected override bool CatchUp(string json)
    {
        var stored = new DeviceValuesSaveDataFile();
        // Text that can't be read ends it here, before a value in use is touched.
        if (!stored.OverrideFromJson(json)) return false;
        stored.FinishReading();
        deviceValuesContainer.CatchUp(stored.deviceValuesContainer, this);
        MergeUnknown(stored, preferOther: false);
        PlayerServiceManager.Instance?.ClearCache();
        return true;
    }

    protected override bool TryCopyValues()
    {
        deviceValuesContainer = deviceValuesContainer.Copy();
        return true;
    }

    protected override void FinishReading()
    {
        deviceValuesContainer.SetFile(this);
        base.FinishReading();
    }
}
