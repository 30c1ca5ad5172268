namespace Zelk.Chart;

/// <summary>
/// Knows on which beat of the music everything in a chart lies, and takes it back there once the music was timed anew or the
/// chart begins at another bar. Beats are counted from the first tempo marker.
/// </summary>
public sealed class ChartOnBeats
{
    private readonly TrackData _chart;
    private readonly ClipInfo _clip;
    private readonly ClipSection[] _sections;
    private readonly ClipInfo.BPMMarker[] _markers;
    private readonly BeatTimeCache _beats = new();

    private ChartOnBeats(TrackData chart, ClipInfo clip, ClipSection[] sections)
    {
        (_chart, _clip, _sections) = (chart, clip, sections);
        _beats.beatTimes.AddRange(clip.Beats.beatTimes);
        _markers = [.. clip.bpmMarkers];
    }

    /// <summary>None for a chart whose music is not known yet.</summary>
    public static ChartOnBeats? Remember(TrackData chart, ClipInfo clip)
    {
        chart.LoadAllNeededData();
        return chart.ClipSections is { Length: > 0 } sections ? new ChartOnBeats(chart, clip, sections) : null;
    }

    public void Restore()
    {
        // It still knows where the music played before.
        _chart.SetDirty();
        _chart.LoadAllNeededData();
        if (_chart.ClipSections is not { Length: > 0 } sections) return;
        var gainedBeats = FindBeat(_clip.Beats, _clip.bpmMarkers[0]) - FindBeat(_beats, FindSameMarker());
        _chart.MoveInTime(Move, _sections[0].startingClipBar - sections[0].startingClipBar);
        _chart.SignalChange();

        double Move(double time)
        {
            // Where other parts of the music play than before, all moves with the first one.
            var i = sections.Length == _sections.Length ? FindSection(time) : 0;
            var clipTime = _sections[i].TrackTimeToClipTime(time);
            if (PlaysClip(_sections[i])) clipTime = _clip.Beats.GetTimeAtBeat(_beats.GetBeatAtTime(clipTime) + gainedBeats);
            return sections[i].ClipTimeToTrackTime(clipTime);
        }
    }

    private bool PlaysClip(ClipSection section) =>
        ReferenceEquals(_chart.GetClipInfoRefForIndex(section.clipIndex).GetLoadedAsset(), _clip);

    private static int FindBeat(BeatTimeCache beats, ClipInfo.BPMMarker marker) => beats.GetBeatAtTime(marker.clipTime).RoundToInt();

    /// <summary>The marker that is the first one now: another one, if the first was removed.</summary>
    private ClipInfo.BPMMarker FindSameMarker()
    {
        var time = _clip.bpmMarkers[0].clipTime;
        var index = Array.FindIndex(_markers, marker => marker.clipTime == time);
        return _markers[Math.Max(index, 0)];
    }

    private int FindSection(double time)
    {
        const double sameTime = 0.0001;
        var index = _sections.Length - 1;
        while (index > 0 && _sections[index].StartTrackTimeNoTransition > time + sameTime) index--;
        return index;
    }
}
