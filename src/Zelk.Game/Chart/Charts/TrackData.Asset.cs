namespace Zelk.Chart;

public partial class TrackData
{
    public bool HasHandleLoaded { get; set; }

    public IMultiAssetSaveFile? CustomFile { get; set; }

    public bool IsCustom => CustomFile != null;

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
}
