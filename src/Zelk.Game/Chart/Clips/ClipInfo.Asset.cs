/*
 * Ties the clip's timing to loading and saving: new data from a file and edits both clear the
 * cached beats and bars, which the next read then rebuilds, and both signal the change.
 */
namespace Zelk.Chart;

public partial class ClipInfo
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

    public void OnAfterDeserialize()
    {
        _localCache.Clear();
        SignalChange();
    }

    public void SignalChange() => AssetHandleHelper.SignalAssetChange(this);

    public void SetDirty()
    {
        _localCache.Clear();
        lyrics?.ForgetLines();
        CustomFile?.MarkDirty();
        SignalChange();
    }
}
