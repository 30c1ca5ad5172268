namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    public sealed class TrackTurnSelectionDriver : ITimeToSelectionDriver
    {
        public PlayableTrackData? trackData;

        /// <summary>Of the chart under the cursor.</summary>
        public ISplinePathData? splineData;

        public SelectionRanges? Selections => trackData?.TrackTurnIsSelected;

        public TrackTick GetTickForSelection(int index) => default;

        public int? GetSelectionAtTick(TrackTick tick) => null;

        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange) => default;

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection) => -1;
    }
}
