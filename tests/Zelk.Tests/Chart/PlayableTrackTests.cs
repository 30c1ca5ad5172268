/*
 * Checks how charts, clips and segments are put together into a playable track with notes, beats,
 * speeds and sections. TestSongs.Build takes charts, alone or paired with a segment, and the tests
 * read the result in ticks, where one second is 100000 ticks and chart text counts in
 * milliseconds. The usual clip runs at 120 beats a minute with four beats a bar, so a bar lasts
 * two seconds. Tuning values are set in the constructor because building a track needs them.
 */
namespace Zelk.Tests.Chart;

public sealed class PlayableTrackTests : IDisposable
{
    private readonly TestHost _host = new();

    public PlayableTrackTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_whole_chart_keeps_its_times()
    {
        var track = TestSongs.Build(TestSongs.Chart("0:d 500:tr2 4000:m", TestSongs.Clip(), endBar: 4));

        var section = Assert.Single(track.TrackDataSections);
        Assert.Equal([0, 50000, 400000], section.noteData!.notes.Select(note => note.tick.value));
        // Four bars of two seconds end at 800000 ticks, well after the last note at 400000.
        Assert.Equal((0, 800000), (section.StartTick.value, section.EndTick.value));
        // The first colour comes from 500:tr2, not from the d note before it.
        Assert.Equal((2, 1), (section.InitialColorColumn, section.InitialColorIndex));
        Assert.True(section.hasBeats);
        Assert.Same(track.NoteData, section.noteData);
        Assert.Equal(8.0, track.SoundEndTime);
        // The end of IntRange is exclusive: 17 beats from 0 to 8.0, with the closing beat of the
        // last bar included.
        Assert.Equal(new IntRange(0, 17).ToArray(beat => beat * 0.5), track.Beats.beatTimes);
        Assert.Equal([true, false, false, false, true], new IntRange(0, 5).ToArray(track.IsStrongTick));
        Assert.Equal("Hard", track.Name);
    }

    [Fact]
    public void A_segment_plays_its_bars_and_the_notes_in_them()
    {
        // Two bars from bar 2 on: 4 to 8 s.
        var chart = TestSongs.Chart("3999:t 4000:t 4000.05:m 5000:m 9000:m", TestSongs.Clip());
        var segment = new TrackDataSegment { startingBar = 2, endBar = 4 };
        // Times count from the segment's start, so 4000.05 becomes tick 5. The note at 3999 is
        // dropped, while 9000 stays at 500000, behind the segment's end at 400000.
        Assert.Equal([0, 5, 100000, 500000], NoteTicks(TestSongs.Build(default, (chart, segment)), 0));

        segment.excludeStartingNotes = true;
        // Excluding the starting notes takes the one at tick 0 and also the one 5 ticks later, so
        // it works with a tolerance.
        Assert.Equal([100000, 500000], NoteTicks(TestSongs.Build(default, (chart, segment)), 0));
    }

    [Fact]
    public void At_another_tempo_notes_keep_their_beats()
    {
        var chart = TestSongs.Chart("0:m 500:m 750:m", TestSongs.Clip(), endBar: 2);
        // The scale multiplies times: a beat shrinks from 0.5 to 0.4 seconds, and the note at 0.75
        // moves to 0.6, which is still beat 1.5. Speed is divided by the same 0.8, so the distance
        // between notes stays the same.
        var track = TestSongs.Build(default, (chart, new TrackDataSegment { bpmScaleOverride = 0.8 }));
        Assert.Equal([0, 40000, 60000], NoteTicks(track, 0));
        Assert.Equal(0.4, track.Beats.beatTimes[1], 9);
        Assert.Equal(GameplayVariables.Instance.defaultTrackSpeed / 0.8f, track.TrackSpeeds[0].speed, 5);
    }

    [Fact]
    public void Charts_follow_each_other()
    {
        var first = TestSongs.Chart("0:m", TestSongs.Clip(), endBar: 2);
        var second = TestSongs.Chart("1000:t", TestSongs.Clip(60), endBar: 2, difficulty: TrackData.DifficultyType.Easy);
        var track = TestSongs.Build(first, second);

        // The first chart takes two bars of 2 seconds, the second two bars of 4 seconds at 60
        // beats a minute. Its note lies at 400000 + 100000, and the section ends at 400000 +
        // 800000.
        Assert.Equal([500000], NoteTicks(track, 1));
        Assert.Equal((400000, 1200000), (track.TrackDataSections[1].StartTick.value, track.TrackDataSections[1].EndTick.value));
        // A section owns its start tick but not its end tick; ticks outside the track go to the
        // first or last section.
        Assert.Equal([0, 0, 1, 1], new[] { -1L, 399999, 400000, 9999999 }.Select(
            tick => track.GetTrackDataSectionIndexForTick(new TrackTick(tick))));
        Assert.Equal("Hard_Easy", track.Name);
        Assert.Equal((0, 1), (track.BackgroundsAtTime[0].startSection, track.BackgroundsAtTime[0].endSection));
        // Bars are counted through the whole track, not anew in each section.
        Assert.Equal((2, 4), (track.ClipSections[1].startingTrackBar, track.ClipSections[1].endTrackBar));
    }

    /// <summary>A bar has two seconds.</summary>
    [Theory]
    [InlineData(0, 4, "0 4 8")]
    [InlineData(0, 3, "0 4")]
    [InlineData(2, 4, "0 4")]
    [InlineData(2, 8, "0 4 8")]
    public void Whoever_plays_another_chart_has_its_notes_in_the_bars_that_are_played(int startBar, int endBar, string seconds)
    {
        var clip = TestSongs.Clip();
        // Notes of the other chart are cut to the played window and shifted to its start. Bars 2
        // to 4 are seconds 4 to 8, so the notes at 4 and 8 become 0 and 4. A note right on the end
        // counts, one after it does not.
        var track = TestSongs.Build(TestSongs.Chart("1000:t", clip, startBar, endBar));
        var notes = PlayableNoteDataRebuildWithDifferentTrackData.RebuildWithDifferentTrackData(
            track, TestSongs.Chart("0:m 4000:t 8000:m 12000:m", clip, endBar: 8)).notes;
        Assert.Equal(seconds, string.Join(' ', notes.Select(static note => note.tick.ToSeconds())));
    }

    [Fact]
    public void Building_again_keeps_the_notes_object()
    {
        var chart = TestSongs.Chart("0:m 500:t", TestSongs.Clip());
        var track = TestSongs.Build(chart);
        // The beats are copied first, since a list that is refilled in place would only be
        // compared with itself.
        var (notes, beats, cacheIndex) = (track.NoteData, track.Beats.beatTimes.ToArray(), track.CacheIndex);
        track.AssignNewData(track.Setup!, new PlayableTrackDataHandle.LoadedData
        {
            segments = [new PlayableTrackDataHandle.LoadedData.Segment { trackData = chart }],
        });
        Assert.Same(notes, track.NoteData);
        Assert.Equal(beats, track.Beats.beatTimes);
        // CacheIndex goes up with each build, which is how a holder of the same objects can see
        // that their content is new.
        Assert.Equal(cacheIndex + 1, track.CacheIndex);
        // The old section is replaced, not added to.
        Assert.Single(track.TrackDataSections);
    }

    private static IEnumerable<long> NoteTicks(PlayableTrackData track, int section) =>
        track.GetNoteData(section)!.notes.Select(note => note.tick.value);
}
