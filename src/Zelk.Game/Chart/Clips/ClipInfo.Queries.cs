namespace Zelk.Chart;

public partial class ClipInfo
{
    /// <summary>The last tempo marker before the time; -1 up to the first one.</summary>
    public int GetBPMMarkerIndexBeforeTime(double clipTime)
    {
        var index = -1;
        while (index + 1 < bpmMarkers.Length && bpmMarkers[index + 1].clipTime < clipTime) index++;
        return index;
    }

    /// <summary>The last time signature that starts before the time; -1 up to the first one.</summary>
    public int GetTimeSignatureMarkerIndexBeforeTime(double clipTime)
    {
        var tick = GetMarkerTickAtTime(clipTime);
        var index = -1;
        while (index + 1 < timeSignatureMarkers.Length && timeSignatureMarkers[index + 1].startingTick < tick) index++;
        return index;
    }

    public double GetTimeForStartOfTimeSignatureMarker(int index) =>
        Beats.GetTimeAtBeat(TimeSignatureSegments[index].startingBeat.AsIndexedPosition);

    /// <summary>Widens the two beat lengths by those that are heard between the times.</summary>
    public void GetMinAndMaxBeatLengthForClipRange(double start, double end, ref double smallest, ref double largest)
    {
        for (var i = 0; i < bpmMarkers.Length; i++)
        {
            var marker = bpmMarkers[i];
            var hasNext = i + 1 < bpmMarkers.Length;
            var next = hasNext ? bpmMarkers[i + 1] : default;
            if (marker.clipTime >= end || (hasNext && next.clipTime <= start)) continue;

            Widen(marker.beatLength, ref smallest, ref largest);
            if (!hasNext || marker.type != BPMMarkerType.Interpolated || end >= next.clipTime) continue;
            var position = (end - marker.clipTime) / (next.clipTime - marker.clipTime);
            Widen(marker.beatLength + position * (next.beatLength - marker.beatLength), ref smallest, ref largest);
        }

        if (largest > 0 && smallest != float.MaxValue) return;
        smallest = largest = bpmMarkers.Length > 0 ? bpmMarkers[0].beatLength : DefaultBeatLength;
    }

    /// <summary>
    /// Adds the clip's time signatures between two bars to those of a track, at the place where the totals stand, and
    /// moves the totals on.
    /// </summary>
    public void GetTimeSignatureSegmentsForPeriod(
        TimeSignatureSegmentCollection collection, int startBar, int endBar, ref int ticks, ref Rational beats, ref int bars)
    {
        var own = TimeSignatureSegments;
        var startTick = own.GetTickAtBar(new Rational(startBar)).FloorToInt();
        var beat = own.GetBeatAtTick(startTick);
        var endBeat = own.GetBeatAtTick(own.GetTickAtBar(new Rational(endBar)).RoundToInt());
        for (var i = own.GetSignatureAtTick(startTick).segmentIndex; i < own.Count && beat < endBeat; i++)
        {
            var segment = own[i];
            var covered = endBeat - beat;
            if (i + 1 < own.Count && own[i + 1].startingBeat - beat < covered) covered = own[i + 1].startingBeat - beat;

            segment.startingBeat = beats;
            segment.startingTick = ticks;
            segment.startingBar = bars;
            collection.Add(segment);

            var coveredTicks = (covered * segment.TicksPerBeat).RoundToInt();
            beats += covered;
            beat += covered;
            ticks += coveredTicks;
            bars += new Rational(coveredTicks, segment.ticksPerBar).RoundToInt();
        }
    }

    public double QuantizeTime(double time) => QuantizeTime(time, Rational.One);

    /// <summary>The nearest multiple of so large a part of a beat.</summary>
    public double QuantizeTime(double time, Rational quantisation)
    {
        var steps = (Beats.GetBeatAtTime(time) * quantisation).RoundToInt();
        return Beats.GetTimeAtBeat((new Rational(steps) / quantisation).AsIndexedPosition);
    }

    // Markers count ticks from the first tempo marker, everybody else from the first time signature: after an upbeat these
    // are two places.
    private int FirstMarkerTick => timeSignatureMarkers.GetFirstElementOrDefault().startingTick;

    private int GetMarkerTickAtTime(double clipTime) => this.GetTickAtTime(clipTime).RoundToInt() + FirstMarkerTick;

    private double GetTimeForMarkerTick(int tick) => this.GetTimeForTick(tick - FirstMarkerTick);

    private static void Widen(double beatLength, ref double smallest, ref double largest)
    {
        smallest = Math.Min(smallest, beatLength);
        largest = Math.Max(largest, beatLength);
    }
}
