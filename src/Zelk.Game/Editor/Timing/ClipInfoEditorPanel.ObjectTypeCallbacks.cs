/*
 * Gives the three kinds of marker one common shape, so that stepping, highlighting, placing and
 * pointer events need no code per kind. The constructor fills one table for each kind with its
 * object list, its selection, its times and its handlers. Other methods pick a table by the type
 * of the object or by the open page, and call through it.
 */
namespace Zelk.Editor;

public sealed partial class ClipInfoEditorPanel
{
    [NotStored] private readonly ObjectTypeCallbacks callbacksBpmMarkerCallbacks, callbacksTimeSignatureMarker, callbacksCuePoint;

    /// <summary>
    /// The tables are built here because field initialisers cannot refer to the instance. The
    /// object lists already exist by then, and the tables share them, so later additions are seen.
    /// </summary>
    public ClipInfoEditorPanel()
    {
        callbacksBpmMarkerCallbacks = new ObjectTypeCallbacks
        {
            objectList = bpmMarkerObjects,
            GetSelectedIndex = () => currentlySelectedBPMMarkerIndex,
            GetTimeForIndex = index => GetBPMMarker(index).clipTime,
            OnObjectClicked = HandleBPMMarkerClicked,
            OnObjectDragBegin = HandleBPMMarkerDragBegin,
            OnObjectDragged = HandleBPMMarkerDragged,
            OnObjectDragEnd = HandleBPMMarkerDragEnd,
        };
        callbacksTimeSignatureMarker = new ObjectTypeCallbacks
        {
            objectList = timeSignatureObjects,
            GetSelectedIndex = () => currentlySelectedTimeSignatureMarkerIndex,
            GetTimeForIndex = index => Clip?.GetTimeForStartOfTimeSignatureMarker(index) ?? 0,
            OnObjectClicked = HandleTimeSignatureMarkerClicked,
            OnObjectDragBegin = HandleTimeSignatureMarkerDragBegin,
            OnObjectDragged = HandleTimeSignatureMarkerDragged,
            OnObjectDragEnd = HandleTimeSignatureMarkerDragEnd,
        };
        // The selected cue point is kept by the track, not by the panel. Without a track the index
        // is -1, which highlights none.
        callbacksCuePoint = new ObjectTypeCallbacks
        {
            objectList = cuePointObjects,
            GetSelectedIndex = () => CurrentTrack?.CurrentClipCuePointIndex ?? -1,
            GetTimeForIndex = index => Clip?.cuePoints.GetElementOrDefault(index).time ?? 0,
            OnObjectClicked = HandleCuePointClicked,
            OnObjectDragBegin = HandleCuePointDragBegin,
            OnObjectDragged = HandleCuePointDragged,
            OnObjectDragEnd = HandleCuePointDragEnd,
        };
    }

    /// <summary>What a kind of marker does when it is clicked, dragged or stepped through.</summary>
    private sealed class ObjectTypeCallbacks
    {
        /// <summary>
        /// The same list that MatchCount fills, seen through the base type of its objects.
        /// </summary>
        public required IReadOnlyList<ClipInfoTimelineObject> objectList;
        public required Func<int> GetSelectedIndex;
        public required Func<int, double> GetTimeForIndex;
        /// <summary>
        /// The number passed is the marker's index in objectList.
        /// </summary>
        public required Action<int> OnObjectClicked, OnObjectDragBegin, OnObjectDragEnd;

        /// <summary>With the movement in pixels.</summary>
        public required Action<int, float> OnObjectDragged;
    }
}
