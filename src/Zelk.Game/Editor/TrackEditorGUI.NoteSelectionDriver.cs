namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    public sealed class NoteSelectionDriver : ITimeToSelectionDriver
    {
        public TrackEditorGUI? editor;

        public SelectionRanges? Selections => editor?.frameInfo.trackData?.NoteIsSelected;

        public TrackTick GetTickForSelection(int index) => default;

        public int? GetSelectionAtTick(TrackTick tick) => null;

        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange) => default;

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection) => -1;
    }
}
