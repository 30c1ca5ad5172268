/*
 * Checks what a playable track lays out along its time: cue points, countdown, ground colouring,
 * the passage between songs of endless play, and the swap to another difficulty. Each test builds
 * charts from note strings, assembles a track and reads the finished sections, beats or notes. At
 * 120 beats a minute a beat lasts 0.5 s and a bar 2 s, and a second has 100000 ticks; the expected
 * numbers follow from that.
 */
namespace Zelk.Tests.Chart;

public sealed class TrackOverTimeTests : IDisposable
{
    private readonly TestHost _host = new();

    public TrackOverTimeTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The chart plays 32 s, so B at 33 is dropped. A first place at 2 or 5.9 s is drawn to the
    /// start, but one at 12 s gets an Intro before it, nameless if it has no name itself. C is only
    /// 0.5 ms after B and is left out, and a repeated name gets a number. In edit mode places keep
    /// their times, though an Intro is still added if none is at 0.
    /// </summary>
    [Theory]
    [InlineData("Verse@2 Verse@30", "Verse@0 Verse 2@30")]
    [InlineData("Drop@12", "Intro@0 Drop@12")]
    [InlineData("@12", "@0 @12")]
    [InlineData("A@5.9 B@6 C@6.0005", "A@0 B@6")]
    [InlineData("", "@0")]
    [InlineData("A@31 B@33", "Intro@0 A@31")]
    [InlineData("Verse@2 Verse@4", "Intro@0 Verse@2 Verse 2@4", true)]
    [InlineData("A@0 B@4", "A@0 B@4", true)]
    public void Named_places_of_the_clips_are_those_of_the_track(string clipCuePoints, string trackCuePoints, bool isEdited = false)
    {
        var clip = TestSongs.Clip();
        clip.cuePoints = [.. clipCuePoints.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split('@'))
            .Select(parts => new CuePoint(parts[0], double.Parse(parts[1])))];
        var track = TestSongs.Build(new SetupParameters { editMode = isEdited }, (TestSongs.Chart("0:m", clip), default));
        Assert.Equal(trackCuePoints, string.Join(' ', track.EditorTrackCuePoints.Select(point => $"{point.name}@{point.time}")));
    }

    [Fact]
    public void The_countdown_ends_some_beats_before_the_first_note()
    {
        var track = TestSongs.Build(TestSongs.Chart("4000:m", TestSongs.Clip()));
        // The note is at 4 s and the countdown ends at 2 s, which is four beats of 0.5 s earlier.
        Assert.Equal(2f, track.TrackDataSections[0].countdownFinishTime);
    }

    [Fact]
    public void A_section_takes_on_the_colouring_of_the_next_one()
    {
        var chart = TestSongs.Chart("0:m", TestSongs.Clip(), endBar: 4);
        var collection = new FacetedGroundSettingsCollection();
        var overTime = new FacetedGroundSettingsOverTime
        {
            settingsOverTime = [At(0, 0), At(600000, 300000), At(750000, 0)],
        };
        // The same segment serves twice, so the next section's first setting is the one at tick 0,
        // and differences between the two results come from their position alone.
        var segment = new PlayableTrackDataHandle.LoadedData.Segment
        {
            trackData = chart, groundSettingsToUse = collection, groundSettingsOverTime = overTime,
        };
        var track = new PlayableTrackData();
        track.AssignNewData(
            new PlayableTrackDataSetup([default, default], default),
            new PlayableTrackDataHandle.LoadedData { segments = [segment, segment] });

        // Two beats before the end at 8 s the blend into the next section begins.
        Assert.Equal(["0+0", "600000+100000", "700001+99999"], Describe(track.TrackDataSections[0]));
        // No section follows, so the setting at 750000 stays, now at 1550000. The transition from
        // 1400000 is only cut at the section's end, 1600000.
        Assert.Equal(["800000+0", "1400000+200000", "1550000+0"], Describe(track.TrackDataSections[1]));

        static FacetedGroundSettingsOverTime.NamedSettingAtTime At(long tick, long length) =>
            new() { Tick = new TrackTick(tick), TransitionLength = new TrackTick(length) };

        static IEnumerable<string> Describe(PlayableTrackDataSection section) =>
            section.facetedGroundSettings!.Select(setting => $"{setting.Tick.value}+{setting.TransitionLength.value}");
    }

    [Fact]
    public void Endless_play_hands_over_from_song_to_song()
    {
        var first = TestSongs.Chart("0:m 15000:<", TestSongs.Clip(120), endBar: 8);
        // At 60 beats a minute a bar lasts 4 s, so bar 2, where the segment starts, begins at 8 s,
        // right on the first note.
        var second = TestSongs.Chart("8000:m 16000:m", TestSongs.Clip(60), endBar: 8);
        var track = TestSongs.Build(
            new SetupParameters { playType = PlayType.Endless },
            (first, new TrackDataSegment { startingBar = 0, endBar = 8 }),
            (second, new TrackDataSegment { startingBar = 2, endBar = 4 }));

        // Two bars of lead-in, 16 s of the first song, two bars that glide from 0.5 to 1 s a beat, 8 s of the second one.
        var beats = track.Beats.beatTimes;
        // Beat 40 is the end of the first song: 8 beats of lead-in and 32 of music, or 4 s and 16
        // s. The next eight beats grow by 0.125 s each until they last 1 s, and add up to 7.25 s,
        // which puts beat 48 at 27.25 s.
        var leadIn = Enumerable.Range(40, 8).Select(beat => Math.Round(beats[beat + 1] - beats[beat], 6));
        Assert.Equal([0.625, 0.75, 0.875, 1, 1, 1, 1, 1], leadIn);
        Assert.Equal((20.0, 27.25), (beats[40], beats[48]));

        // The sections meet in the middle of the lead-in, at beat 44.
        Assert.Equal(beats[44].ToTrackTick(), track.TrackDataSections[0].EndTick);
        Assert.Equal(beats[44].ToTrackTick(), track.TrackDataSections[1].StartTick);
        Assert.Equal(beats[48].ToTrackTick(), track.TrackDataSections[1].noteData!.notes[0].tick);

        // A spin that nothing ends is short here, and the old music is heard until the new one has begun.
        Assert.Equal(25000, track.NoteData.SpinnerSections[0].TickRange.Length.value);
        Assert.Equal(new FloatRange(1f, 4f), track.ClipSections[0].transitionClipOut);
        Assert.Equal(new FloatRange(-8f, -2f), track.ClipSections[1].transitionClipIn);
    }

    [Fact]
    public void Another_difficulty_plays_on_the_same_timeline()
    {
        // The track plays bars 2 to 6, the other chart the whole clip, with a beat in every bar.
        var clip = TestSongs.Clip();
        var track = TestSongs.Build(TestSongs.Chart("0:m 4000:m 8000:m", clip, 2, 6));
        var other = TestSongs.Chart("2000:m 6000:d 8000:m 12000:t", clip, 0, 8, TrackData.DifficultyType.Expert);
        var copy = new PlayableTrackData(track, other);

        // Both charts are matched by their place in the clip. The track starts at bar 2, or 4 s,
        // so 6, 8 and 12 s become 2, 4 and 8 s. The note at 2 s would fall before the start and is
        // left out, while the one right at the end stays.
        Assert.Equal([200000, 400000, 800000], copy.NoteData.notes.Select(note => note.tick.value));
        Assert.Equal(TrackData.DifficultyType.Expert, copy.Difficulty);
        Assert.True(copy.TrackDataSections[0].hasBeats);
        // The copy shares the beats with its source but has a spline of its own, and the source
        // keeps its three notes.
        Assert.Same(track.Beats, copy.Beats);
        Assert.NotSame(track.Spline, copy.Spline);
        Assert.Equal(3, track.NoteData.noteCount);
        Assert.Equal(0, new PlayableTrackData(track, TestSongs.Chart("", clip)).NoteData.noteCount);
    }
}
