using System.Text.Json;

namespace Zelk.Chart;

/// <summary>
/// Changes of the tempo map. Every one goes through the same repair as loading, so that a stored clip is always sound;
/// each comes with a question whether it would do anything.
/// </summary>
public partial class ClipInfo
{
    private const double MarkerGap = 0.002f;
    private const double SameMarkerTime = 0.001;
    private const double EvenBeats = 0.01f;

    public bool CheckIfBPMChangeWillChangeData(BPMMarker replacement, int index)
    {
        using var markers = BorrowMarkersWith(bpmMarkers, replacement, index);
        var isRepaired = GenerateValidBPMMarkers(markers.List);
        return isRepaired || !markers.List.GetElementOrDefault(index).Equals(bpmMarkers.GetElementOrDefault(index));
    }

    public void ReplaceBPMMarker(BPMMarker replacement, int index)
    {
        using var markers = BorrowMarkersWith(bpmMarkers, replacement, index);
        ValidateBPMMarkersAndAssign(markers.List);
    }

    public void RemoveBPMMarker(int index) => ValidateBPMMarkersAndAssign(bpmMarkers.RemoveAt(index));

    public void SetBPMMarkerInterpolation(int index, BPMMarkerType type)
    {
        bpmMarkers.GetElementRef(index).type = type;
        SetDirty();
    }

    /// <summary>
    /// Where a marker would go: the nearest beat of the marker before it, which it answers; -1 where there is no place.
    /// </summary>
    public int GetTimeBPMMarkerWouldInsert(double clipTime, out double time)
    {
        time = 0;
        var index = GetBPMMarkerIndexBeforeTime(clipTime);
        if (index < 0) return -1;

        var marker = bpmMarkers[index];
        var beats = Math.Max(Math.Round((clipTime - marker.clipTime) / marker.beatLength), 1.0);
        time = marker.clipTime + marker.beatLength * beats;
        var isTaken = index + 1 < bpmMarkers.Length && Math.Abs(bpmMarkers[index + 1].clipTime - time) <= SameMarkerTime;
        return isTaken ? -1 : index;
    }

    public bool WouldAddBPMMarker(double clipTime) => GetTimeBPMMarkerWouldInsert(clipTime, out _) >= 0;

    /// <summary>The index of the new marker; 0 when none was added.</summary>
    public int AddBPMMarker(double clipTime)
    {
        var index = GetTimeBPMMarkerWouldInsert(clipTime, out var time);
        if (index < 0) return 0;
        bpmMarkers = bpmMarkers.Insert(index + 1, new BPMMarker(bpmMarkers[index].beatLength, time));
        SetDirty();
        return index + 1;
    }

    /// <summary>The marker's time moved as far as its neighbours allow.</summary>
    public double CalculateNewClipTimeFromOffset(int index, double offset)
    {
        var marker = bpmMarkers.GetElementOrDefault(index);
        var earliest = index > 0 ? bpmMarkers[index - 1].clipTime + MarkerGap : -double.MaxValue;
        var latest = index + 1 < bpmMarkers.Length
            ? bpmMarkers[index + 1].clipTime - marker.beatLength - MarkerGap
            : double.MaxValue;
        return (marker.clipTime + offset).Clamp(earliest, latest);
    }

    public bool WillMoveBPMMarker(int index, double offset)
    {
        var time = bpmMarkers.GetElementOrDefault(index).clipTime;
        return !IsSameTime(CalculateNewClipTimeFromOffset(index, offset), time) && !IsSameTime(GetTimeAfterMove(index, offset), time);
    }

    /// <summary>By how many seconds the marker moved.</summary>
    public double MoveBPMMarker(int index, double offset)
    {
        var oldTime = bpmMarkers.GetElementOrDefault(index).clipTime;
        using var markers = BorrowMovedMarkers(index, offset);
        var newTime = markers.List.GetElementOrDefault(index).clipTime;
        if (IsSameTime(newTime, oldTime)) return 0;
        ReplaceCurrentBPMMarkers(markers.List);
        return newTime - oldTime;
    }

    /// <summary>Makes the tempo map out of beats: a marker for each run of evenly spaced ones.</summary>
    public void SetBPMMarkersFromBeats(IReadOnlyList<double> beatTimes)
    {
        if (beatTimes.Count < 2) return;
        using var markers = ListPool<BPMMarker>.GetBorrowBlock();
        for (var start = 0; start < beatTimes.Count - 1;)
        {
            var end = start + 1;
            while (end + 1 < beatTimes.Count && IsEven(beatTimes, start, end + 1)) end++;
            markers.Add(new BPMMarker((beatTimes[end] - beatTimes[start]) / (end - start), beatTimes[start]));
            start = end;
        }
        ReplaceCurrentBPMMarkers(markers.List);
    }

    /// <summary>Takes beats from the clipboard, a list of seconds from the first marker.</summary>
    public void PasteBpmMarkersFromClipboardTimeArray()
    {
        if (TryReadTimes(Clipboard.Text) is not { Count: > 1 } times) return;
        var start = bpmMarkers.GetFirstElementOrDefault().clipTime;
        SetBPMMarkersFromBeats(times.ConvertAll(time => time + start));
    }

    private static bool IsEven(IReadOnlyList<double> beatTimes, int start, int end)
    {
        var average = (beatTimes[end] - beatTimes[start]) / (end - start);
        return Math.Abs(beatTimes[end] - beatTimes[end - 1] - average) <= EvenBeats;
    }

    private static List<double>? TryReadTimes(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize<List<double>>(text);
        }
        catch (JsonException)
        {
            // Somebody copied something else.
            return null;
        }
    }

    private ListPool<BPMMarker>.BorrowBlock BorrowMovedMarkers(int index, double offset)
    {
        var marker = bpmMarkers.GetElementOrDefault(index);
        marker.clipTime = CalculateNewClipTimeFromOffset(index, offset);
        var markers = BorrowMarkersWith(bpmMarkers, marker, index);
        GenerateValidBPMMarkers(markers.List);
        return markers;
    }

    private double GetTimeAfterMove(int index, double offset)
    {
        using var markers = BorrowMovedMarkers(index, offset);
        return markers.List.GetElementOrDefault(index).clipTime;
    }
}
