namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    public sealed class LyricEventSelectionDriver : ITimeToSelectionDriver
    {
        public PlayableTrackData? trackData;

        public SelectionRanges? Selections => trackData?.LyricEventIsSelected;

        public TrackTick GetTickForSelection(int index) => default;

        public int? GetSelectionAtTick(TrackTick tick) => null;

        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange) => default;

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection) => -1;
    }
}
