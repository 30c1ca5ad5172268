namespace Zelk.Chart;

/// <summary>
/// Brings the notes of another chart of the same song onto the timeline of a track, bar by bar of the audio that both
/// play.
/// </summary>
public static class PlayableNoteDataRebuildWithDifferentTrackData
{
    /// <summary>A note on the first beat of a bar may lie a hair before it.</summary>
    private static readonly TrackTick Rounded = new(10);

    public static PlayableNoteData RebuildWithDifferentTrackData(
        PlayableTrackData originalTrack_Data, TrackData replacingTrack_Data)
    {
        using var trackBars = ListPool<int>.GetBorrowBlock();
        foreach (var section in originalTrack_Data.ClipSections)
            foreach (var bar in new IntRange(section.startingClipBar, section.endClipBar)) trackBars.Add(bar);

        using var chartBars = ListPool<int>.GetBorrowBlock();
        using var chartTicks = ListPool<TrackTick>.GetBorrowBlock();
        CollectChartBars(replacingTrack_Data, chartBars.List, chartTicks.List);
        var placeOfBar = new Dictionary<int, int>();
        for (var i = 0; i < chartBars.List.Count; i++) placeOfBar.TryAdd(chartBars.List[i], i);

        var chartNotes = new PlayableNoteData(replacingTrack_Data.Notes, false, false);
        using var moved = ListPool<Note>.GetBorrowBlock();
        var isUsed = new bool[chartNotes.noteCount];
        var length = 1;
        for (var k = 0; k < trackBars.List.Count; k += length)
        {
            length = 1;
            if (!placeOfBar.TryGetValue(trackBars.List[k], out var place)) continue;
            while (place + length < chartBars.List.Count && k + length < trackBars.List.Count &&
                chartBars.List[place + length] == trackBars.List[k + length]) length++;

            var shift = originalTrack_Data.GetTimeAtBar(k).ToTrackTick() - chartTicks.List[place];
            var end = chartTicks.List.GetElementOrValue(place + length, TrackTick.MaxValue - Rounded);
            // The beat on which the song ends belongs to it. Between its parts that is the first of a bar which is not played.
            var isLast = k + length == trackBars.List.Count;
            var span = new TrackTickRange(chartTicks.List[place] - Rounded, isLast ? end + Rounded : end - Rounded);
            if (moved.List.Count > 0) span.min = span.min.Max(moved.List[^1].tick + TrackTick.CloseNoteRange - shift);
            for (var i = 0; i < chartNotes.noteCount; i++)
            {
                if (isUsed[i] || chartNotes.notes[i].tick < span.min || chartNotes.notes[i].tick >= span.max) continue;
                isUsed[i] = true;
                var note = chartNotes.notes[i];
                note.tick += shift;
                moved.Add(note);
            }
        }
        return new PlayableNoteData(moved.List, false, false);
    }

    /// <summary>The bars of the clip in the order in which the chart plays them, and when each starts.</summary>
    private static void CollectChartBars(TrackData trackData, List<int> bars, List<TrackTick> ticks)
    {
        trackData.LoadAllNeededData();
        if (!trackData.GetClipInfoRefForIndex(0).TryGetLoadedAsset(out var clipInfo)) return;
        foreach (var section in trackData.ClipSections ?? [])
        {
            var start = clipInfo.GetTimeAtBar(section.startingClipBar);
            foreach (var bar in new IntRange(section.startingClipBar, section.endClipBar))
            {
                bars.Add(bar);
                ticks.Add((section.StartTrackTimeNoTransition + clipInfo.GetTimeAtBar(bar) - start).ToTrackTick());
            }
        }
    }
}
