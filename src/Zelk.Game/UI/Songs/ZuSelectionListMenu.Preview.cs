/*
 * Follows the list's target and decides what TrackPreviewCameraHandle plays. UpdateListPosition
 * notes the target song with its closest difficulty and the time of the last change;
 * UpdatePreviewHandle then waits until that pair has stood still before it starts the preview.
 * _previewTrackDataSetup remembers what was started, so each stop starts it once.
 */
namespace Zelk.UI;

/// <summary>Lets the selected song be heard and seen, once the player has stopped at it.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const float SecondsBeforePreview = 0.15f;
    private const float NotesFadeSpeed = 4f;

    [NotStored] private (MetadataHandle? Track, TrackData.DifficultyType Difficulty) _currentTrackMetadata, _previewTrackDataSetup;
    [NotStored] private float _lastChangedMetadataAtTime;

    /// <summary>Under the cursor.</summary>
    public (MetadataHandle? Track, TrackData.DifficultyType Difficulty) CurrentPreviewTrack => _currentTrackMetadata;

    protected override void UpdateListPosition(float deltaTime)
    {
        base.UpdateListPosition(deltaTime);
        var current = ((MetadataHandle?)null, default(TrackData.DifficultyType));
        if (ActiveList.TargetItem is MetadataHandle track)
        {
            var chosen = DifficultySelectMultiOptionHandler.GetCurrentChosenDifficulty();
            var closest = track.GetClosestDifficulty(chosen, default);
            // A song without a usable difficulty keeps the chosen one, so the global difficulty
            // position still has a goal.
            if (closest == TrackData.DifficultyType.Unknown) closest = chosen;
            MetadataHandle.UpdateGlobalDifficultyPosition(deltaTime, TrackData.GetIndexForDifficultyType(closest));
            current = (track, closest);
        }
        // A change of difficulty alone restarts the wait as well.
        if (_currentTrackMetadata != current) (_currentTrackMetadata, _lastChangedMetadataAtTime) = (current, Clock.UnscaledTime);
        UpdatePreviewHandle();
    }

    private void UpdatePreviewHandle()
    {
        var preview = SceneObject.GetOrAdd<TrackPreviewCameraHandle>();
        var (track, difficulty) = _currentTrackMetadata;
        if (ActiveList.TargetItem is not ISelectionTrackItem || !ShouldShowMenu || track.ShouldDisplayAsLocked())
        {
            // Forgotten, so that the same song starts again once it may be heard.
            _previewTrackDataSetup = default;
            preview.PreviewHandle = null;
            return;
        }
        var isShown = _previewTrackDataSetup == _currentTrackMetadata;
        // At speed 4 a full fade takes a quarter of a second. Once the selection differs from what
        // was started, the notes fade out, even during the wait.
        preview.NotesAlpha = MathUtils.MoveTowards(
            preview.NotesAlpha, isShown && preview.IsActivePreview ? 1f : 0f, NotesFadeSpeed * Clock.UnscaledDelta);
        if (isShown) return;
        var seconds = Clock.UnscaledTime - _lastChangedMetadataAtTime;
        if (seconds < SecondsBeforePreview)
        {
            // The first rows of the list take their time, too.
            if (seconds > SecondsBeforePreview / 2f) TrackPreviewHelper.Prepare();
            return;
        }
        if (track == null || difficulty == TrackData.DifficultyType.Unknown) return;
        // Noted before the start, so the next update takes the early return above.
        _previewTrackDataSetup = _currentTrackMetadata;
        preview.Preview(new PlayableTrackDataSetup(track, difficulty, new SetupParameters { previewState = PreviewState.Preview }));
    }
}
