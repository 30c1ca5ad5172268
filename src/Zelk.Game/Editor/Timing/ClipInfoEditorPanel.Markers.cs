/*
 * Turns the markers of the clip into scene objects on the timelines. The Update methods first let
 * the matching Populate method bring the number of objects in line with the number of markers,
 * then set positions. Objects left over wait switched off in a pool and are used again before a
 * new one is made. Tempo and signature markers are placed within the zoomed window, cue points
 * over the whole track.
 */
namespace Zelk.Editor;

/// <summary>Keeps an object on the timelines for every marker of the clip, at its place.</summary>
public sealed partial class ClipInfoEditorPanel
{
    [NotStored] private readonly List<BPMMarkerObject> bpmMarkerObjects = [], pooledBpmMarkerObjects = [];
    [NotStored] private readonly List<TimeSignatureObject> timeSignatureObjects = [], pooledTimeSignatureObjects = [];
    [NotStored] private readonly List<CuePointObject> cuePointObjects = [], pooledCuePointObjects = [];

    /// <summary>Their texts change only with their number, or when it is forced.</summary>
    public void PopulateBPMMarkerObjects(bool forcePopulate)
    {
        var markers = Clip?.bpmMarkers ?? [];
        // MatchCount stands first because it also does the work: a forced call must still match
        // the count before markers are read by object index.
        if (!MatchCount(bpmMarkerObjects, pooledBpmMarkerObjects, bpmMarkerTemplate, bpmMarkerParent, markers.Length) && !forcePopulate) return;
        for (var i = 0; i < bpmMarkerObjects.Count; i++) TakePlace(bpmMarkerObjects[i], i).Populate(markers[i]);
    }

    /// <inheritdoc cref="PopulateBPMMarkerObjects"/>
    public void PopulateTimeSignatureObjects(bool forcePopulate)
    {
        var markers = Clip?.timeSignatureMarkers ?? [];
        if (!MatchCount(timeSignatureObjects, pooledTimeSignatureObjects, timeSignatureTemplate, timeSignatureParent, markers.Length) &&
            !forcePopulate) return;
        for (var i = 0; i < timeSignatureObjects.Count; i++) TakePlace(timeSignatureObjects[i], i).Populate(markers[i]);
    }

    /// <inheritdoc cref="PopulateBPMMarkerObjects"/>
    public void PopulateCuePointObjects(bool forcePopulate)
    {
        var count = Clip?.cuePoints.Count ?? 0;
        if (!MatchCount(cuePointObjects, pooledCuePointObjects, cuePointTemplate, cuePointParent, count) && !forcePopulate) return;
        for (var i = 0; i < cuePointObjects.Count; i++) TakePlace(cuePointObjects[i], i).Populate(Clip!.cuePoints[i]);
    }

    public void UpdateBPMMarkerObjects(double previewStartTime, double previewLength)
    {
        PopulateBPMMarkerObjects(false);
        PlaceInWindow(callbacksBpmMarkerCallbacks, bpmMarkerParent, previewStartTime, previewLength);
    }

    public void UpdateTimeSignatureObjects(double previewStartTime, double previewLength)
    {
        PopulateTimeSignatureObjects(false);
        PlaceInWindow(callbacksTimeSignatureMarker, timeSignatureParent, previewStartTime, previewLength);
    }

    public void UpdateCuePointObjects(double trackLength)
    {
        PopulateCuePointObjects(false);
        // A cue point at 30 s of a 120 s track lies at 200 on a parent 800 wide.
        var width = GetWidth(cuePointParent);
        for (var i = 0; i < cuePointObjects.Count; i++)
            cuePointObjects[i].RectTransform.AnchoredPosition = new Vector2((float)(Clip!.cuePoints[i].time / trackLength * width), 0f);
        SelectCuePoint(CurrentTrack?.CurrentClipCuePointIndex ?? 0, false);
        // With the last cue point gone its page has nothing left to show, so the panel goes back
        // to the song's own page.
        if (cuePointObjects.Count == 0 && IsOpen(cuePointMarkerPanel)) ShowTrackDetails();
    }

    private void PopulateAll()
    {
        PopulateBPMMarkerObjects(true);
        PopulateTimeSignatureObjects(true);
        PopulateCuePointObjects(true);
    }

    /// <summary>The tempo and the signature that hold at the left edge are always seen: their markers wait there.</summary>
    private static void PlaceInWindow(ObjectTypeCallbacks kind, RectTransform? parent, double start, double length)
    {
        var width = GetWidth(parent);
        var isEdgeTaken = false;
        // Relies on markers sorted by time. Going backwards, the first one left of the edge is the
        // one in force there, and it alone is moved to 0. With start 10, length 5 and width 500,
        // markers at 0, 8 and 12 come to -1000, 0 and 200.
        for (var i = kind.objectList.Count - 1; i >= 0; i--)
        {
            var x = (float)((kind.GetTimeForIndex(i) - start) / length * width);
            if (x < 0f && !isEdgeTaken) (x, isEdgeTaken) = (0f, true);
            kind.objectList[i].RectTransform.AnchoredPosition = new Vector2(x, 0f);
        }
    }

    /// <summary>
    /// True means the count has changed and the caller must fill in the objects again. Without a
    /// living template nothing is touched.
    /// </summary>
    private static bool MatchCount<T>(List<T> objects, List<T> pool, T? template, RectTransform? parent, int count) where T : ClipInfoTimelineObject
    {
        if (objects.Count == count || !template.IsAlive()) return false;
        // Taking from the end leaves the remaining objects at their indices.
        while (objects.Count > count)
        {
            objects[^1].SceneObject.SetActive(false);
            pool.Add(objects[^1]);
            objects.RemoveAt(objects.Count - 1);
        }
        while (objects.Count < count)
        {
            // An object from the pool still carries its old index and text; TakePlace and Populate
            // replace them after the return.
            var added = pool.Count > 0 ? pool[0] : SceneObject.Instantiate(template, parent);
            if (pool.Count > 0) pool.RemoveAt(0);
            added.SceneObject.SetActive(true);
            objects.Add(added);
        }
        return true;
    }

    /// <summary>Later markers cover earlier ones.</summary>
    private static T TakePlace<T>(T marker, int index) where T : ClipInfoTimelineObject
    {
        marker.Transform.SiblingIndex = index;
        // Clicks and drags hand this index back to find the marker, so it must equal the place in
        // the list.
        marker.ObjectIndex = index;
        return marker;
    }

    private static float GetWidth(RectTransform? rect) => rect.IsAlive() ? rect.Rect.width : 0f;
}
