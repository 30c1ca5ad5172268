namespace Zelk.Chart;

public partial class TrackInfo
{
    public bool HasHandleLoaded { get; set; }

    public IMultiAssetSaveFile? CustomFile { get; set; }

    public bool IsCustom => CustomFile != null;

    /// <summary>
    /// A player's song lies in a file of its name from the next save on. False, and nothing changed, when no file can be called so.
    /// </summary>
    public bool Rename(string newTitle)
    {
        if (CustomFile != null && !BaseSaveDataFile.CanBeName(newTitle)) return false;
        title = newTitle;
        return true;
    }

    public void OnHandleLoaded()
    {
    }

    public void OnHandleUnloaded()
    {
    }

    public void OnBeforeSerialize()
    {
    }

    public void OnAfterDeserialize() => SignalChange();

    public void SignalChange() => AssetHandleHelper.SignalAssetChange(this);

    public void SetDirty()
    {
        CustomFile?.MarkDirty();
        SignalChange();
    }
}
