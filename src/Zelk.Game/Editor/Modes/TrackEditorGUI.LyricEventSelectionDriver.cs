/*
 * Translates between the cursor, which lives in track time, and indices into the event list, which
 * is ordered by clip time. Queries convert the tick to clip time, search the list by halving, and
 * answer an index or a range of indices. The list therefore has to be sorted whenever a query
 * runs.
 */
namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>Leads from times on the track to the syllables of its first clip, which lie in the time of the clip.</summary>
    public sealed class LyricEventSelectionDriver : ITimeToSelectionDriver
    {
        public static readonly Func<TrackTick, SerializedLyricData.ClipEvent, int> CompareStartTick =
            static (tick, lyricEvent) => tick.CompareTo(lyricEvent.Tick);

        /// <summary>By so much the cursor may miss an event and still mean it.</summary>
        private static readonly TrackTick Near = TrackTick.OneSemisecond * 2;

        /// <summary>
        /// Has to be set before the queries are used. The clip, lyrics and selection are looked up
        /// from it at each access, so nothing goes stale when it changes.
        /// </summary>
        public PlayableTrackData? trackData;

        public ClipInfoAssetReference? clipInfoRef => trackData?.GetIndividualClipInfoRefForIndex(0);

        public ClipInfo? clipInfo => clipInfoRef.TryGetLoadedAsset(out var loaded) ? loaded : null;

        public SerializedLyricData? SerializedLyricData => clipInfo?.lyrics;

        public SelectionRanges? Selections => trackData?.LyricEventIsSelected;

        private List<SerializedLyricData.ClipEvent>? Events => SerializedLyricData?.events;

        /// <summary>
        /// Goes through seconds, in which the track does its conversion; without a track the answer
        /// is zero.
        /// </summary>
        public TrackTick ConvertToClipTick(TrackTick tick) =>
            (trackData?.GetClipTimeForTrackTime(clipInfoRef, tick.ToSeconds()) ?? 0).ToTrackTick();

        public TrackTick GetTickForSelection(int index) =>
            (trackData?.GetTrackTimeForClipTime(clipInfoRef, Events.GetElementOrDefault(index).Tick.ToSeconds()) ?? 0).ToTrackTick();

        /// <summary>The last event up to a time of the clip; -1 before the first.</summary>
        public int GetLastIndexBeforeTick(TrackTick clipTick) => Events.BinarySearchIterative(clipTick, CompareStartTick);

        public int? GetSelectionAtTick(TrackTick tick)
        {
            // Searching a little past the cursor also finds an event just behind it. With the
            // cursor at 9,000 and an event at 10,000, the search runs up to 11,000, and the
            // distance of 1,000 is below Near.
            var index = GetLastIndexBeforeTick(ConvertToClipTick(tick) + Near);
            return index >= 0 && (GetTickForSelection(index) - tick).Abs() < Near ? index : null;
        }

        /// <summary>
        /// The end is exclusive. With events at 0, 50,000 and 100,000 and equal track and clip
        /// times, a range from 50,000 to 100,000 gives 1 to 3, which are the last two events.
        /// </summary>
        public IntRange GetSelectionsForTickRange(TrackTickRange tickRange) => new(
            GetLastIndexBeforeTick(ConvertToClipTick(tickRange.min) - Near) + 1,
            GetLastIndexBeforeTick(ConvertToClipTick(tickRange.max) + Near) + 1);

        public int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection)
        {
            var clipTick = ConvertToClipTick(fromTick);
            // The hundredth of a second steps over an event at the cursor itself, which would
            // otherwise be found again and hold the cursor in place.
            var index = timeMoveDirection < 0
                ? GetLastIndexBeforeTick(clipTick - TrackTick.OneSemisecond)
                : GetLastIndexBeforeTick(clipTick + TrackTick.OneSemisecond) + 1;
            // A step past the last event, or a missing list, gives -1, just like a step before the
            // first.
            return index < Events.GetLengthOrZero() ? index : -1;
        }
    }
}
