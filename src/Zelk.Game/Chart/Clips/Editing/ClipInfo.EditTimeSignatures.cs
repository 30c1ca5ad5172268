/*
 * Edits the time signature markers of a clip. Replacing and moving work on a pooled copy of the
 * array, let GenerateValidTimeSignatureMarkers repair it and store the result as a new array; the
 * matching query methods run the same steps and drop the copy, so they foresee what the edit would
 * do. Adding asks GetTickTimeSignatureMarkerWouldInsert for a bar line and inserts straight into
 * the array. SetDirty follows each assignment made here.
 */
namespace Zelk.Chart;

public partial class ClipInfo
{
    public bool CheckIfTimeSignatureChangeWillChangeData(TimeSignatureMarker replacement, int index)
    {
        using var markers = BorrowMarkersWith(timeSignatureMarkers, replacement, index);
        var isRepaired = GenerateValidTimeSignatureMarkers(markers.List);
        // A replacement that needs no repair still counts as a change when it differs from the
        // marker stored at that index.
        return isRepaired ||
            !markers.List.GetElementOrDefault(index).Equals(timeSignatureMarkers.GetElementOrDefault(index));
    }

    public void ReplaceTimeSignature(TimeSignatureMarker replacement, int index)
    {
        using var markers = BorrowMarkersWith(timeSignatureMarkers, replacement, index);
        GenerateValidTimeSignatureMarkers(markers.List);
        timeSignatureMarkers = [.. markers.List];
        SetDirty();
    }

    public void RemoveTimeSignatureMarker(int index) =>
        ValidateTimeSignatureMarkersAndAssign(timeSignatureMarkers.RemoveAt(index));

    /// <summary>
    /// Where a marker would go: the nearest bar of the marker before it, which it answers; -1 where there is no place.
    /// </summary>
    public int GetTickTimeSignatureMarkerWouldInsert(double clipTime, out int tick)
    {
        tick = 0;
        var index = GetTimeSignatureMarkerIndexBeforeTime(clipTime);
        if (index < 0) return -1;

        var marker = timeSignatureMarkers[index];
        var ticksIntoMarker = GetMarkerTickAtTime(clipTime) - marker.startingTick;
        // Rounding alone could land on the marker itself, so at least one bar is kept. With 16
        // ticks per bar and a marker at 32, tick 60 gives 64, and tick 36 gives 48 instead of 32.
        tick = marker.startingTick + Math.Max(ticksIntoMarker.RoundedNearest(marker.ticksPerBar), marker.ticksPerBar);
        var isTaken = index + 1 < timeSignatureMarkers.Length && timeSignatureMarkers[index + 1].startingTick == tick;
        return isTaken ? -1 : index;
    }

    public bool WouldAddTimeSignatureMarker(double clipTime) => GetTickTimeSignatureMarkerWouldInsert(clipTime, out _) >= 0;

    /// <summary>The index of the new marker; 0 when none was added.</summary>
    public int AddTimeSignatureMarker(double clipTime)
    {
        var index = GetTickTimeSignatureMarkerWouldInsert(clipTime, out var tick);
        // The index of a new marker is at least 1, so 0 is free to mean none.
        if (index < 0) return 0;
        var marker = timeSignatureMarkers[index];
        marker.startingTick = tick;
        timeSignatureMarkers = timeSignatureMarkers.Insert(index + 1, marker);
        SetDirty();
        return index + 1;
    }

    /// <summary>The marker's tick moved as far as its neighbours allow.</summary>
    public int CalculateNewStartTickFromOffset(int index, double timeOffset)
    {
        var marker = timeSignatureMarkers.GetElementOrDefault(index);
        var earliest = index > 0 ? timeSignatureMarkers[index - 1].startingTick + 1 : int.MinValue;
        // A full bar of this marker has to fit before the next one: with neighbours at 0 and 64
        // and 16 ticks per bar, the range is 1 to 48.
        var latest = (index + 1 < timeSignatureMarkers.Length ? timeSignatureMarkers[index + 1].startingTick : int.MaxValue) -
            marker.ticksPerBar;
        var time = GetTimeForMarkerTick(marker.startingTick) + timeOffset;
        return GetMarkerTickAtTime(time).Clamp(earliest, latest);
    }

    public bool WillMoveTimeSignatureMarker(int index, double timeOffset)
    {
        var tick = timeSignatureMarkers.GetElementOrDefault(index).startingTick;
        if (CalculateNewStartTickFromOffset(index, timeOffset) == tick) return false;
        using var markers = BorrowMovedTimeSignatures(index, timeOffset);
        // The repair may put the marker back where it was, which the first check cannot see.
        return markers.List.GetElementOrDefault(index).startingTick != tick;
    }

    /// <summary>By how many seconds the marker moved.</summary>
    public float MoveTimeSignatureMarker(int index, double timeOffset)
    {
        var oldTick = timeSignatureMarkers.GetElementOrDefault(index).startingTick;
        var oldTime = GetTimeForMarkerTick(oldTick);
        if (CalculateNewStartTickFromOffset(index, timeOffset) == oldTick) return 0f;

        using var markers = BorrowMovedTimeSignatures(index, timeOffset);
        var newTick = markers.List.GetElementOrDefault(index).startingTick;
        if (newTick == oldTick) return 0f;

        // The first marker carries the whole grid, so its new place is measured on the grid as it was.
        var firstTick = FirstMarkerTick;
        timeSignatureMarkers = [.. markers.List];
        // A later marker is measured on the new grid, so nothing cached from the old one may
        // answer the next call.
        if (index != 0) _localCache.Clear();
        // Ticks count from the first marker here: with that one at 8, marker tick 40 is asked for
        // as 32.
        var newTime = this.GetTimeForTick(newTick - firstTick);
        SetDirty();
        return (float)(newTime - oldTime);
    }

    /// <summary>
    /// The caller disposes the block and first copies out what it wants to keep, since the list
    /// then goes back to the pool.
    /// </summary>
    private static ListPool<T>.BorrowBlock BorrowMarkersWith<T>(T[] markers, T replacement, int index)
    {
        var borrowed = ListPool<T>.GetBorrowBlock();
        borrowed.List.AddRange(markers);
        borrowed.List.SetElement(index, replacement);
        return borrowed;
    }

    private ListPool<TimeSignatureMarker>.BorrowBlock BorrowMovedTimeSignatures(int index, double timeOffset)
    {
        var marker = timeSignatureMarkers.GetElementOrDefault(index);
        marker.startingTick = CalculateNewStartTickFromOffset(index, timeOffset);
        var markers = BorrowMarkersWith(timeSignatureMarkers, marker, index);
        GenerateValidTimeSignatureMarkers(markers.List);
        return markers;
    }
}
