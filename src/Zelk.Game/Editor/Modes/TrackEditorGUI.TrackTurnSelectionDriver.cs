/*
 * Finds the turns that belong to a time, a range of times or a direction, as indices into the
 * turns of splineData; trackData lends the selection that goes with them. FindTrackTurnAtCursor
 * sets splineData before it asks. Searches by start need the order that SortTrackTurns keeps, and
 * without a path nothing is found.
 */
namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>Leads from times to the turns of a path.</summary>
    public sealed class TrackTurnSelectionDriver : ITimeToSelectionDriver
    {
        /// <summary>Seconds by which the cursor may miss a turn and still mean it.</summary>
        private const float Near = 0.05f;

        public PlayableTrackData? trackData;

        /// <summary>Of the chart under the cursor.</summary>
        public ISplinePathData? splineData;

        public List<TrackTurn>? trackTurns => splineData?.TrackTurns;

        public SelectionRanges? Selections => trackData?.TrackTurnIsSelected;

        public TrackTick GetTickForSelection(int index) => trackTurns.GetElementOrDefault(index).startTime.ToTrackTick();

        /// <summary>The last turn that has begun by then; -1 before the first.</summary>
        public int GetTrackTurnBeforeTick(TrackTick tick)
        {
            var time = tick.ToSecondsFloat();
            // Stops at the first turn that starts later: with starts at 1, 3 and 5 s, 3 s gives
            // index 1.
            var index = -1;
            while (index + 1 < trackTurns.GetLengthOrZero() && trackTurns![index + 1].startTime <= time) index++;
            return index;
        }

        public int? GetSelectionAtTick(TrackTick tick)
        {
            var time = tick.ToSecondsFloat();
            int? nearest = null;
            var smallest = Near;
            for (var i = 0; i < trackTurns.GetLengthOrZero(); i++)
            {
                var distance = trackTurns![i].TimeRange.DistanceToValue(time);
                // After the first find only a strictly closer turn wins, so of two equally near
                // ones the earlier stays.
                if (nearest == null ? distance > smallest : distance >= smallest) continue;
                (nearest, smallest) = (i, distance);
            }
            return nearest;
        }

        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange)
        {
            // A step earlier, so that a turn starting at min is not taken for the one before it.
            // That one counts only if it reaches to within Near of min.
            var first = GetTrackTurnBeforeTick(tickRange.min - TrackTick.OneSemisecond);
            var distance = trackTurns.GetElementOrDefault(first).TimeRange.DistanceToValue(tickRange.min.ToSecondsFloat());
            if (first < 0 || distance >= Near) first++;
            return new IntRange(first, GetTrackTurnBeforeTick(tickRange.max + TrackTick.OneSemisecond) + 1);
        }

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection)
        {
            // Stepping off fromTick keeps a turn that starts right there from being found again:
            // with starts at 1, 3 and 5 s, 3 s leads back to 0 and on to 2.
            var index = timeMoveDirection < 0
                ? GetTrackTurnBeforeTick(fromTick - TrackTick.OneSemisecond)
                : GetTrackTurnBeforeTick(fromTick + TrackTick.OneSemisecond) + 1;
            return index < trackTurns.GetLengthOrZero() ? index : -1;
        }
    }
}
