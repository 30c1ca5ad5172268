/*
 * Ties a chart to the loading, storing and change signals of its asset. Results worked out from
 * the chart sit in _localCache and its clips are held through _clipInfoScope. SetDirty clears only
 * the cache after an edit, while ResetLoadedData lets go of the clips too.
 */
namespace Zelk.Chart;

public partial class TrackData
{
    private readonly AssetScopeGroup _clipInfoScope = new();

    public bool HasHandleLoaded { get; set; }

    public IMultiAssetSaveFile? CustomFile { get; set; }

    public bool IsCustom => CustomFile != null;

    public void OnHandleLoaded() => _clipInfoScope.OnShouldClearCache += ResetLoadedData;

    /// <summary>
    /// Takes back the subscription made in OnHandleLoaded, so that loading again does not leave
    /// two.
    /// </summary>
    public void OnHandleUnloaded()
    {
        ReleaseClipInfoScope();
        _clipInfoScope.OnShouldClearCache -= ResetLoadedData;
    }

    public void OnBeforeSerialize() => StoreNotes();

    public void OnAfterDeserialize()
    {
        ForgetNotes();
        _localCache.Clear();
        SignalChange();
    }

    public void SignalChange() => AssetHandleHelper.SignalAssetChange(this);

    public void SetDirty()
    {
        _localCache.Clear();
        CustomFile?.MarkDirty();
        // The chart being edited is not signalled here, but its cache count has grown, so
        // SignalChangeIfClearCacheCountChanged can later announce several edits at once.
        if (!ReferenceEquals(PlayerFocus.EditedChart, this)) SignalChange();
    }

    public void ReleaseClipInfoScope() => _clipInfoScope.ChangeReferences();

    public void ResetLoadedData()
    {
        ReleaseClipInfoScope();
        _localCache.Clear();
    }

    /// <summary>Grows whenever what was worked out from the chart became stale; -1 for no chart.</summary>
    public static int GetClearCacheCount(TrackData? trackData) => trackData.Alive()?._localCache.clearCacheCount ?? -1;

    public static bool SignalChangeIfClearCacheCountChanged(TrackData? trackData, int clearCacheCount)
    {
        if (!trackData.IsAlive() || trackData._localCache.clearCacheCount == clearCacheCount) return false;
        trackData.SignalChange();
        return true;
    }
}
