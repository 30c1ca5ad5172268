namespace Zelk.Chart;

/// <summary>Markers are repaired, never rejected: whatever a file holds, there are beats and bars to play by.</summary>
public partial class ClipInfo
{
    private const double DefaultBeatLength = 1.0;
    private const double ShortestBeatLength = 0.12;
    private const double LongestBeatLength = 2.0;
    private const double BeatTolerance = 0.001;

    /// <summary>In a bar or in a whole note. No music divides finer, and damaged numbers would ask for endless beats.</summary>
    private const int MostTicks = 1024;

    /// <summary>No note lies further from the start of a clip. A damaged time beyond it would ask for endless beats.</summary>
    public const double LatestTime = int.MaxValue / (double)Note.TicksPerSecond;

    /// <summary>
    /// Sorts the markers, keeps their tempo between 30 and 500 beats a minute, and moves each one to a beat of the fixed
    /// marker before it. True when anything changed.
    /// </summary>
    public static bool GenerateValidBPMMarkers(List<BPMMarker> markers)
    {
        var changed = false;
        if (markers.Count == 0)
        {
            markers.Add(new BPMMarker(DefaultBeatLength, 0));
            changed = true;
        }
        changed |= ClampTimes(markers);
        changed |= SortUnlessAscending(markers, BPMMarker.Sort);

        for (var i = 0; i < markers.Count; i++)
        {
            var marker = markers[i];
            marker.beatLength = marker.beatLength > 0
                ? marker.beatLength.Clamp(ShortestBeatLength, LongestBeatLength)
                : DefaultBeatLength;
            if (i > 0) marker.clipTime = PlaceAfter(markers[i - 1], marker.clipTime);
            changed |= marker.beatLength != markers[i].beatLength || marker.clipTime != markers[i].clipTime;
            markers[i] = marker;
        }

        var last = markers[^1];
        if (last.type != BPMMarkerType.Interpolated) return changed;
        markers.Add(new BPMMarker(last.beatLength, last.clipTime + last.beatLength));
        return true;
    }

    /// <summary>Sorts the markers and moves each one to a bar of the one before it. True when anything changed.</summary>
    public static bool GenerateValidTimeSignatureMarkers(List<TimeSignatureMarker> markers)
    {
        var changed = false;
        if (markers.Count == 0)
        {
            markers.Add(new TimeSignatureMarker(0, 4, 4));
            changed = true;
        }
        changed |= SortUnlessAscending(markers, TimeSignatureMarker.Sort);

        for (var i = 0; i < markers.Count; i++)
        {
            var marker = markers[i];
            marker.ticksPerBar = marker.ticksPerBar.Clamp(1, MostTicks);
            marker.tickDivisor = marker.tickDivisor.Clamp(1, MostTicks);
            changed |= !marker.Equals(markers[i]);
            markers[i] = marker;
            if (i + 1 == markers.Count) break;

            var next = markers[i + 1];
            var ticks = (long)next.startingTick - marker.startingTick;
            if (ticks >= marker.ticksPerBar && ticks % marker.ticksPerBar == 0) continue;
            var bars = Math.Max(((double)ticks / marker.ticksPerBar).RoundToLong(), 1);
            next.startingTick = (marker.startingTick + (double)marker.ticksPerBar * bars).RoundToInt();
            markers[i + 1] = next;
            changed = true;
        }
        return changed;
    }

    public void ValidateBPMMarkersAndAssign(IReadOnlyList<BPMMarker> markers)
    {
        using var valid = ListPool<BPMMarker>.GetBorrowBlock();
        valid.List.AddRange(markers);
        GenerateValidBPMMarkers(valid.List);
        ReplaceCurrentBPMMarkers(valid.List);
    }

    public void ValidateTimeSignatureMarkersAndAssign(IReadOnlyList<TimeSignatureMarker> markers)
    {
        using var valid = ListPool<TimeSignatureMarker>.GetBorrowBlock();
        valid.List.AddRange(markers);
        GenerateValidTimeSignatureMarkers(valid.List);
        ReplaceCurrentTimeSignatureMarkers(valid.List);
    }

    public void ReplaceCurrentBPMMarkers(List<BPMMarker> markers)
    {
        if (markers.EqualsList(bpmMarkers)) return;
        bpmMarkers = [.. markers];
        SetDirty();
    }

    public void ReplaceCurrentTimeSignatureMarkers(List<TimeSignatureMarker> markers)
    {
        if (markers.EqualsList(timeSignatureMarkers)) return;
        timeSignatureMarkers = [.. markers];
        SetDirty();
    }

    private static bool ClampTimes(List<BPMMarker> markers)
    {
        var changed = false;
        for (var i = 0; i < markers.Count; i++)
        {
            var marker = markers[i];
            marker.clipTime = marker.clipTime.Clamp(-LatestTime, LatestTime);
            changed |= marker.clipTime != markers[i].clipTime;
            markers[i] = marker;
        }
        return changed;
    }

    /// <summary>On a beat of a fixed marker; after a gliding one anywhere, as long as time does not run back.</summary>
    private static double PlaceAfter(BPMMarker before, double time)
    {
        if (before.type != BPMMarkerType.Fixed) return time > before.clipTime ? time : before.clipTime + before.beatLength;
        var beats = (time - before.clipTime) / before.beatLength;
        var wholeBeats = Math.Max(Math.Round(beats), 1.0);
        return Math.Abs(beats - wholeBeats) > BeatTolerance ? before.clipTime + before.beatLength * wholeBeats : time;
    }

    private static bool SortUnlessAscending<T>(List<T> markers, Comparison<T> compare)
    {
        for (var i = 1; i < markers.Count; i++)
        {
            if (compare(markers[i - 1], markers[i]) < 0) continue;
            markers.StableSort(compare);
            return true;
        }
        return false;
    }
}
