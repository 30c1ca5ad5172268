/*
 * Drives a handle from reload to finished track. Reload resets the issues and the state,
 * EnterLoading prepares empty results for the setup, and Loading is repeated until every segment
 * is ready, then builds the main track and one for each other difficulty. EnterLoaded adds the
 * checks needed only for editing. The main track and the spline object outlive reloads, while the
 * tracks for other difficulties are disposed and built again.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    public override void ReloadDataBecauseAssetReferenceChanged()
    {
        using var profiler = ProfilerBlock.Start("PlayableTrackDataHandle.ReloadDataBecauseAssetReferenceChanged");
        ReloadIfPossible();
    }

    protected override void ClearUsedAssetReferencesWhenReloading()
    {
        loadedData?.replaceableKeys?.Clear();
        ClearAllUsedAssetReferences();
    }

    protected override void Reload()
    {
        issues = HandleIssue.None;
        // Going through Unloaded makes the next assignment a real change of state even when the
        // handle was already loading.
        State = HandleState.Unloaded;
        State = HandleState.Loading;
    }

    protected override void EnterLoading()
    {
        // Has to come first, since the old overrides are found through the loadedData that is
        // replaced next.
        DisposeOverrides();
        loadedData = new LoadedData
        {
            spline = spline ??= new SplineTrackData(),
            segments = new LoadedData.Segment[Setup.TrackDataSegments.Count],
            dataOverridesForDifficulties = GetDifficultyOverrides(),
        };
    }

    /// <summary>
    /// Each call starts again at the first segment, so the background carried from song to song is
    /// worked out anew.
    /// </summary>
    protected override void Loading()
    {
        var background = BackgroundSystem.DebugOverrideBackground ?? Setup.BackgroundOverride;
        for (var i = 0; i < Setup.TrackDataSegments.Count; i++)
        {
            var known = usedAssetReferences.Count;
            // The single | runs both sides, so arrived assets are handled even while the segment
            // is not ready.
            if (!LoadSegment(Setup.TrackDataSegments[i], ref loadedData!.segments[i], ref background) | !CheckUsedAssetReferences()) return;
            // What is new has frames of its own: all songs at once would take the processor from who draws.
            if (usedAssetReferences.Count > known && i + 1 < Setup.TrackDataSegments.Count) return;
        }

        data ??= new PlayableTrackData();
        data.AssignNewData(Setup, loadedData!);
        // Iterates by reference so that playableData is written into the array and not into a
        // copy. The main track is assigned before, because each override is built from it.
        foreach (ref var other in loadedData!.dataOverridesForDifficulties.AsSpan())
        {
            if (!other.trackData.IsAlive()) continue;
            other.playableData = new PlayableTrackData(data, other.trackData);
            data.CountInFor(other.playableData);
        }
        State = HandleState.Loaded;
    }

    protected override void EnterLoaded()
    {
        if (!Setup.SetupParameters.editMode) return;
        data!.CheckNotes();
        if (!UndoRedoStack.HasPerformedUndoRedo) return;
        data!.ProcessRedoUndo();
        // Marks the undo or redo as used once it is processed, so a later reload does not process
        // it again.
        UndoRedoStack.UsePerformedUndoRedo();
    }

    protected override void Destroying()
    {
        DisposeOverrides();
        data?.Dispose();
        data = null;
        ReturnSongs();
    }

    private void DisposeOverrides()
    {
        foreach (var other in loadedData?.dataOverridesForDifficulties ?? []) other.playableData?.Dispose();
    }

    /// <summary>An entry for every difficulty that some player plays and the track itself does not.</summary>
    private DataForDifficultyOverride[] GetDifficultyOverrides()
    {
        // If the track is on difficulty A and the players have none, A, B and B, the result is one
        // entry for B.
        var own = Setup.TrackDataSegments.GetFirstElementOrDefault().difficulty;
        var others = new List<DataForDifficultyOverride>();
        foreach (var player in Setup.PlayerOverrides ?? [])
        {
            if (player.difficultyOverride is not { } difficulty || difficulty == own) continue;
            if (!others.Exists(other => other.difficulty == difficulty))
                others.Add(new DataForDifficultyOverride { difficulty = difficulty });
        }
        return [.. others];
    }

    /// <summary>True once nothing that was asked for is still on its way. What has arrived may ask for more.</summary>
    private bool CheckUsedAssetReferences()
    {
        var areDone = true;
        // Goes by index because FirstLoadedAssetReference may append to this list; what it adds is
        // checked in the same pass.
        for (var i = 0; i < usedAssetReferences.Count; i++)
        {
            var used = usedAssetReferences[i];
            if (used.isDoneLoading) continue;
            if (used.AssetReference.HasError())
            {
                // A failed asset counts as done, so it is reported once here and does not hold up
                // the wait.
                used.isDoneLoading = true;
                AddIssue(used.AssetReference);
            }
            else if (used.AssetReference.IsDoneLoading())
            {
                used.isDoneLoading = true;
                FirstLoadedAssetReference(used.AssetReference);
            }
            else
            {
                areDone = false;
            }
        }
        return areDone;
    }
}
