/*
 * Keeps a list of the enabled handles that have a track and passes the wish of the last one to
 * TrackPreviewHelper. Every change goes through UpdatePreview, which enters or removes this
 * handle, stores the track and then announces whoever is last. When the last one leaves, the one
 * before it gets its preview back.
 */
namespace Zelk.UI;

/// <summary>Asks for a preview as long as it is enabled. Of several that do, the one that was enabled last gets it.</summary>
public sealed class TrackPreviewCameraHandle : Behaviour
{
    private static readonly List<TrackPreviewCameraHandle> s_activeHandles = [];
    private static int s_listAddCount;

    /// <summary>How clearly the notes are seen.</summary>
    public float NotesAlpha = 1f;

    /// <summary>
    /// Mirrors the membership in the list, so a handle is entered once and a new track does not
    /// change its place.
    /// </summary>
    [NotStored] private bool _isInList;
    [NotStored] private int _addedOrder;
    [NotStored] private PlayableTrackDataHandle? _previewHandle;

    static TrackPreviewCameraHandle() => StaticState.OnReset(static () =>
    {
        s_activeHandles.Clear();
        s_listAddCount = 0;
    });

    public PlayableTrackDataHandle? PreviewHandle { get => _previewHandle; set => UpdatePreview(value); }

    public bool IsActivePreview => _previewHandle != null && _previewHandle == TrackPreviewHelper.ActivePreviewHandle;

    /// <summary>
    /// A track set while disabled is stored but not announced until OnEnable. The track has to be
    /// stored before the last handle is read, as that may be this one.
    /// </summary>
    public void UpdatePreview(PlayableTrackDataHandle? value)
    {
        SetInList(value != null && IsActiveAndEnabled);
        TrackLoadingSystem.Instance?.ChangeHandle(ref _previewHandle, value);
        var last = s_activeHandles.GetLastElementOrDefault();
        // With an empty list the former handle stays, so a preview that fades out keeps its
        // NotesAlpha.
        if (last != null) TrackPreviewHelper.LastActiveCameraHandle = last;
        TrackPreviewHelper.WantedPreviewHandle = last?._previewHandle;
    }

    public void SetFromMetadataAndDifficulty(
        SetupParameters setupParameters, MetadataHandle? metadataHandle, TrackData.DifficultyType selectedDifficulty)
    {
        var change = PlayableTrackDataHandle.CheckForRequiredChange(metadataHandle, selectedDifficulty, setupParameters, _previewHandle, null);
        if (change == HandleChange.NoHandle) UpdatePreview(null);
        // Any other result leaves the present track as it is.
        if (change == HandleChange.Replace) Preview(new PlayableTrackDataSetup(metadataHandle, selectedDifficulty, setupParameters));
    }

    public void Preview(PlayableTrackDataSetup setup)
    {
        if (TrackLoadingSystem.Instance is not { } loading) return;
        var handle = loading.BorrowHandle(setup);
        UpdatePreview(handle);
        // Given back only after UpdatePreview has stored it, so that the track is held throughout.
        loading.ReturnHandle(handle);
    }

    protected override void OnEnable() => UpdatePreview(_previewHandle);

    protected override void OnDisable() => UpdatePreview(null);

    private void SetInList(bool isIn)
    {
        if (!Utils.UpdateValue(ref _isInList, isIn)) return;
        if (isIn)
        {
            _addedOrder = ++s_listAddCount;
            s_activeHandles.Add(this);
            return;
        }
        s_activeHandles.Remove(this);
        s_activeHandles.Sort(static (a, b) => a._addedOrder.CompareTo(b._addedOrder));
    }
}
