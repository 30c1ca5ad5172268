/*
 * Decides what a changed engine object means for a loaded track, by comparing it by reference with
 * the assets of each segment. DidUseObject refreshes paths and colourings in place and answers
 * whether a reload is needed; UsedObjectChanged passes that on and, for some kinds of object, also
 * signals the backgrounds.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    public override bool UsedObjectChanged(EngineObject o)
    {
        if (!DidUseObject(o)) return false;
        if (o is not (SceneObject or SplinePathData)) return true;
        foreach (var segment in loadedData!.segments) segment.background.Alive()?.SignalChange();
        return true;
    }

    /// <summary>
    /// Whether the track has to be loaded anew because this changed. Paths and colourings are brought up to date at once.
    /// </summary>
    protected override bool DidUseObject(EngineObject o)
    {
        if (!o.IsAlive() || loadedData == null) return false;
        foreach (var segment in loadedData.segments)
        {
            if (ReferenceEquals(segment.background, o)) return true;
            if (ReferenceEquals(segment.trackData, o))
            {
                if (segment.trackData!.SplineData is SplinePathDataEmbeded) data?.UpdateSplineData();
                return true;
            }
            // Before the first build there is no track to refresh in place.
            if (data == null) continue;
            if (ReferenceEquals(segment.groundSettingsOverTime, o) || ReferenceEquals(segment.groundSettingsToUse, o))
            {
                data.UpdateGroundSettingsOverTime();
                return false;
            }
            if (ReferenceEquals(segment.splinePath, o))
            {
                data.UpdateSplineData();
                // After an undo or redo a reload is wanted too, because EnterLoaded is where
                // ProcessRedoUndo runs.
                return UndoRedoStack.HasPerformedUndoRedo;
            }
        }
        return false;
    }
}
