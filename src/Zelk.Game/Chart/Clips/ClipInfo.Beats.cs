/*
 * Turns the markers into the cached beat times and bar segments that the Beats and
 * TimeSignatureSegments getters ask for. Both builders repair their markers first, and a repair
 * clears the whole cache. Bars rest on beats: the first segment starts after the initial beats
 * that BuildBeats counted, so beats are built first.
 */
namespace Zelk.Chart;

public partial class ClipInfo
{
    public bool IsInterpolatedBeatValid(int index) =>
        index >= 0 && index < bpmMarkers.Length - 1 && bpmMarkers[index].type == BPMMarkerType.Interpolated;

    /// <summary>
    /// The lengths of the beats that lead from a gliding marker to the next one and fill the way exactly. Answers the
    /// next marker's time; 0 where no tempo glides.
    /// </summary>
    public double CalculateInterpolatedBeatLengths(int index, List<double> lengths)
    {
        if (!IsInterpolatedBeatValid(index)) return 0;

        var next = bpmMarkers[index + 1];
        var start = bpmMarkers[index].beatLength;
        var end = next.beatLength;
        var span = next.clipTime - bpmMarkers[index].clipTime;
        // Without a positive span and lengths there is nothing to divide, so no beat is added.
        if (!(span > 0 && start > 0 && end > 0)) return next.clipTime;

        // The caller's list may already hold lengths; only those added from here on are stretched.
        var first = lengths.Count;
        var length = start;
        var sum = 0.0;
        while (sum < span)
        {
            // The tempo is taken where the beat would end if it were as long as the one before.
            length = start + (end - start) * (sum + length) / span;
            if (!(length > 0)) break;
            sum += length;
            if (sum <= span) lengths.Add(length);
        }

        // The beat that runs past the next marker is left out and its part before the marker
        // shared among the others. With both lengths 1 and a span of 2.5, the third beat
        // overshoots by 0.5, so the two kept ones grow by 0.25 each to 1.25. If not even one beat
        // fits, a single one fills the span.
        var overshoot = Math.Max(sum - span, 0);
        var added = lengths.Count - first;
        if (added == 0) lengths.Add(overshoot > 0 ? length - overshoot : span);
        else if (overshoot > 0)
            for (var i = first; i < lengths.Count; i++) lengths[i] += (length - overshoot) / added;
        return next.clipTime;
    }

    private void BuildBeats()
    {
        // This clears the caches when it has to repair anything, so it comes before all else.
        ValidateBPMMarkersAndAssign(bpmMarkers);

        var beats = _localCache.beatTimeCache;
        var first = bpmMarkers[0];
        // Whole beats are counted back until the clip's start is covered. A first marker at 1.2
        // with beats of 0.5 gets 3, so the beats begin at -0.3. A marker at or before 0 gets none.
        var initialBeats = Math.Max((first.clipTime / first.beatLength).CeilToInt(), 0);
        beats.Reset(first.clipTime - first.beatLength * initialBeats);
        beats.AddBeats(initialBeats, first.clipTime);
        _localCache.initialBeatsAdded = initialBeats;

        for (var i = 0; i < bpmMarkers.Length; i++)
        {
            if (bpmMarkers[i].type == BPMMarkerType.Interpolated) AddInterpolatedBeats(beats, i);
            else AddFixedBeats(beats, i);
        }
        beats.Finalise();
    }

    private void AddInterpolatedBeats(BeatTimeCache beats, int index)
    {
        using var lengths = ListPool<double>.GetBorrowBlock();
        CalculateInterpolatedBeatLengths(index, lengths.List);
        var time = bpmMarkers[index].clipTime;
        foreach (var length in lengths.List) beats.AddBeats(1, time += length);
    }

    private void AddFixedBeats(BeatTimeCache beats, int index)
    {
        var marker = bpmMarkers[index];
        // Validation has put the next marker on a whole beat, within a small tolerance, so
        // rounding only removes that error. The last marker has no next one to reach and gets one
        // beat.
        var count = index + 1 < bpmMarkers.Length
            ? ((bpmMarkers[index + 1].clipTime - marker.clipTime) / marker.beatLength).RoundToInt()
            : 1;
        beats.AddBeats(count, marker.clipTime + marker.beatLength * count);
    }

    private void BuildTimeSignatureSegments()
    {
        ValidateTimeSignatureMarkersAndAssign(timeSignatureMarkers);
        if (!_localCache.beatTimeCache.IsValid) BuildBeats();

        var segments = _localCache.timeSignatureSegments;
        var first = timeSignatureMarkers[0];
        // The marker's tick counts from the first tempo marker, which lies initialBeatsAdded beats
        // into the cache. With 3 such beats and one beat a tick, a start at tick 1 is beat 4,
        // while the segments' own ticks and bars count from 0 there.
        var beat = new Rational(_localCache.initialBeatsAdded) + first.BeatsPerTick * first.startingTick;
        int tick = 0, bar = 0;
        for (var i = 0; i < timeSignatureMarkers.Length; i++)
        {
            var marker = timeSignatureMarkers[i];
            segments.Add(new TimeSignatureSegment
            {
                ticksPerBar = marker.ticksPerBar,
                beatsPerTick = marker.BeatsPerTick,
                startingBeat = beat,
                startingTick = tick,
                startingBar = bar,
                tickLength = marker.TickLength,
            });
            if (i + 1 == timeSignatureMarkers.Length) break;

            var ticks = timeSignatureMarkers[i + 1].startingTick - marker.startingTick;
            beat += marker.BeatsPerTick * ticks;
            tick += ticks;
            // Validated markers lie whole bars apart: 8 ticks at 4 a bar move the count on by 2.
            bar += new Rational(ticks, marker.ticksPerBar).RoundToInt();
        }
    }
}
