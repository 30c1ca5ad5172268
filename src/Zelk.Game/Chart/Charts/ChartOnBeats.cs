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
    private readonly TrackData.ClipData[] _placements;
    private readonly ClipInfo.BPMMarker[] _markers;
    private readonly BeatTimeCache _beats = new();

    private ChartOnBeats(TrackData chart, ClipInfo clip, ClipSection[] sections)
    {
        (_chart, _clip, _sections, _placements) = (chart, clip, sections, chart.clipData);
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
        var gainedBeats = FindBeat(_clip.Beats, _clip.bpmMarkers[0]) - FindBeat(_beats, FindSameMarker());
        // Whoever has changed the placements themselves wants them so.
        if (ReferenceEquals(_chart.clipData, _placements)) _chart.clipData = PlaceSameMusic(gainedBeats);
        // It still knows where the music played before.
        _chart.SetDirty();
        _chart.LoadAllNeededData();
        if (_chart.ClipSections is not { Length: > 0 } sections) return;
        _chart.MoveInTime(Move, _sections[0].startingClipBar - sections[0].startingClipBar);
        for (var i = _chart.clipData.Length - 1; i >= 0; i--) _chart.RemoveClipDataIfEmpty(i);
        _chart.SignalChange();

        double Move(double time)
        {
            // Where other parts of the music play than before, all moves with the first one.
            var i = sections.Length == _sections.Length ? FindSection(time) : 0;
            var clipTime = _sections[i].TrackTimeToClipTime(time);
            if (PlaysClip(_sections[i])) clipTime = FindTime(clipTime, gainedBeats);
            return sections[i].ClipTimeToTrackTime(clipTime);
        }
    }

    /// <summary>
    /// Where bars have become longer or shorter, a placement takes as many as hold all that it played. A border across which the
    /// music goes on only moves.
    /// </summary>
    private TrackData.ClipData[] PlaceSameMusic(int gainedBeats)
    {
        const double sameBar = 0.001;
        TrackData.ClipData[] placements = [.. _placements];
        for (var i = 0; i < placements.Length; i++)
        {
            if (!PlaysClip(_sections[i])) continue;
            var start = FindBar(_sections[i].StartClipTimeNoTransition);
            var end = FindBar(_sections[i].EndClipTimeNoTransition);
            placements[i].startBar = GoesOnAfter(i - 1) ? start.RoundToInt() : (start + sameBar).FloorToInt();
            placements[i].endBar = GoesOnAfter(i) ? end.RoundToInt() : (end - sameBar).CeilToInt();
        }
        return placements;

        IndexedPosition FindBar(double oldClipTime) => _clip.GetBarAtTime(FindTime(oldClipTime, gainedBeats));
    }

    private bool GoesOnAfter(int section) =>
        section >= 0 && section + 1 < _sections.Length && _sections[section].clipIndex == _sections[section + 1].clipIndex &&
        _sections[section].endClipBar == _sections[section + 1].startingClipBar;

    /// <summary>Of the same beat in the music as it is timed now.</summary>
    private double FindTime(double oldClipTime, int gainedBeats) =>
        _clip.Beats.GetTimeAtBeat(_beats.GetBeatAtTime(oldClipTime) + gainedBeats);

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
