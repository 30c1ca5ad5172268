/*
 * Answers every lookup by way of GetLastBefore, which gives -1 when there is no note data, with
 * the tick shifted by Near to set the tolerance.
 */
namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>Notes by their time. A note that lies a moment away from the cursor counts as being there.</summary>
    public sealed class NoteSelectionDriver : ITimeToSelectionDriver
    {
        private static readonly TrackTick Near = TrackTick.OneSemisecond;

        public TrackEditorGUI? editor;

        public SelectionRanges? Selections => editor?.frameInfo.trackData?.NoteIsSelected;

        private PlayableNoteData? noteData => editor?.frameInfo.noteData;

        public TrackTick GetTickForSelection(int index) => noteData?.GetNote(index).tick ?? TrackTick.Zero;

        public int? GetSelectionAtTick(TrackTick tick)
        {
            // This may find a note far behind the cursor, so the distance is checked next.
            var index = GetLastBefore(tick + Near);
            return index >= 0 && (noteData!.GetNote(index).tick - tick).Abs() < Near ? index : null;
        }

        /// <summary>
        /// Each bound is one past the last note before it: if notes 4 to 6 match, the result is (3
        /// + 1, 6 + 1).
        /// </summary>
        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange) =>
            new(GetLastBefore(tickRange.min - Near) + 1, GetLastBefore(tickRange.max + Near) + 1);

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection)
        {
            var index = timeMoveDirection < 0 ? GetLastBefore(fromTick - Near) : GetLastBefore(fromTick + Near) + 1;
            // Without note data the comparison with null is false, which also gives -1.
            return index < noteData?.noteCount ? index : -1;
        }

        private int GetLastBefore(TrackTick tick) => noteData?.GetLastNoteIndexBeforeTick(tick) ?? -1;
    }
}
