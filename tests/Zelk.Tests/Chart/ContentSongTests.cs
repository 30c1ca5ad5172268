/*
 * Checks the songs that ship with the game: that they load and play, that their charts keep the
 * rules for difficulty, colour and repetition, and that their lyrics and world colours fit
 * together. ContentSongs lists songs, charts and clips; most tests read the notes straight from
 * there. One test instead goes the way of the game, from the track list through the loading
 * systems to a finished play. The constructor sets the tuning and the static source of clip
 * lengths before each test, since building a track relies on them.
 */
using Zelk.Scenes;

namespace Zelk.Tests.Chart;

public sealed class ContentSongTests : IDisposable
{
    private readonly TestHost _host = new();

    public ContentSongTests()
    {
        ChartNotes.UseTuning();
        // Lengths are read from the sound files themselves.
        ClipInfo.ClipLengths = new FileLengths();
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("MainSongs")]
    [InlineData("UtilitySongs")]
    [InlineData("TutorialSongs")]
    public void Every_song_can_be_played(string list)
    {
        var songs = ContentSongs.In(list).ToList();
        Assert.NotEmpty(songs);
        // One song that breaks a rule fails the whole list.
        foreach (var song in songs)
        {
            Assert.NotEqual("", song.title);
            Assert.NotNull(ContentStore.Load<Texture>(song.albumArtReference!.Guid));
            foreach (var chart in ContentSongs.ChartsOf(song))
            {
                ContentSongs.LoadClip(chart);
                // Built in edit mode, with the world's entry left at its default.
                var track = TestSongs.Build(new SetupParameters { editMode = true }, (chart, default));
                Assert.NotEmpty(chart.Notes);
                // The sound must still be running when the last note comes.
                Assert.True(chart.Notes[^1].tick.ToSeconds() < track.SoundEndTime);
                Assert.Empty(new PlayableNoteData(chart.Notes, chart.isTutorial, true).invalidNotes);
            }
        }
    }

    [Fact]
    public void A_song_goes_from_the_list_into_a_play()
    {
        var assets = new AssetLoadingSystem();
        var loading = new TrackLoadingSystem();
        var lists = new TrackListSystem();
        lists.InitSettings(ContentStore.Load<TrackListSystemSettings>("settings", nameof(TrackListSystem)));
        // The list fills over several updates. The wait also covers the empty segment that the
        // list system must have ready.
        _host.StepWhileLoading(() =>
        {
            Update();
            return TrackListSystem.PrimaryTrackList.FilteredCount() > 0 && lists.IsEmptyTrackDataSegmentAvailable;
        });

        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        // A handle from the list has no charts at first; its difficulties can be asked for only
        // after this wait.
        _host.StepWhileLoading(() =>
        {
            Update();
            return song.HasValidTrackData();
        });
        // Of the difficulties the song has, the one closest to the default is taken.
        var play = loading.BorrowHandle(song.GetSetupForDifficulty(song.GetClosestDifficulty(default, default))!);
        play.LoadIfNeeded();
        _host.StepWhileLoading(() =>
        {
            Update();
            return play.Data != null;
        });
        Assert.NotEmpty(play.Data!.NoteData.notes);

        void Update()
        {
            // Assets come first, then the tracks made from them, then the lists that show the
            // tracks, so that a result can pass through in one round.
            assets.Update();
            loading.Update();
            lists.UpdateInitialised();
        }
    }

    [Fact]
    public void Each_difficulty_asks_for_more_than_the_one_before()
    {
        foreach (var song in ContentSongs.In("MainSongs"))
        {
            var charts = ContentSongs.ChartsOf(song).ToList();
            // The loop below compares neighbours, so the charts must come in order of difficulty.
            Assert.Equal(charts.OrderBy(static chart => chart.difficultyType), charts);
            for (var i = 1; i < charts.Count; i++)
            {
                // More than a tenth more notes: after a chart with 200, the next needs at least
                // 221.
                Assert.True(charts[i].NoteCount > charts[i - 1].NoteCount * 1.1, $"{charts[i].Name} is hardly denser");
                Assert.True(charts[i].difficultyRating > charts[i - 1].difficultyRating, charts[i].Name);
                // A harder chart may add kinds of notes but not drop one.
                Assert.True(KindsOf(charts[i]).IsSupersetOf(KindsOf(charts[i - 1])),
                    $"{charts[i].Name} lacks a kind of note");
                // Up to there each brings something new. Then it is the hands that must learn.
                if (charts[i].difficultyType <= TrackData.DifficultyType.Expert)
                    Assert.True(KindsOf(charts[i]).Count > KindsOf(charts[i - 1]).Count, $"{charts[i].Name} brings nothing new");
            }
        }

        // A spin goes one way or the other.
        static HashSet<int> KindsOf(TrackData chart) =>
            [.. chart.Notes.Select(static note => note.IsSpinner ? Note.PositiveSpinCode : note.type)];
    }

    [Theory]
    [InlineData("MainSongs")]
    [InlineData("UtilitySongs")]
    [InlineData("TutorialSongs")]
    public void Every_Easy_chart_shows_both_colours_at_once_and_again_and_again(string list)
    {
        // Both colours must occur within the first eight notes, and no more than eight notes in a
        // row may share one.
        const int First = 8, Longest = 8;
        // Who measures a delay never turns the wheel.
        foreach (var song in ContentSongs.In(list).Where(static song => song.trackType != TrackType.Calibration))
        {
            var chart = ContentSongs.ChartsOf(song).First();
            // Only notes that ask for a colour count; the others would hide a long stretch in one.
            var colours = chart.Notes.Where(static n => n.IsNormalNote || n.IsColoredNoteToHit || n.IsFreestyleSection)
                .Select(static n => n.colorIndex).ToList();
            Assert.Equal(TrackData.DifficultyType.Easy, chart.difficultyType);
            Assert.True(colours.Take(First).Distinct().Count() == 2, $"{chart.Name} begins in one colour");
            // Each window holds nine notes, one more than may be alike: for i = 8 these are notes
            // 0 to 8.
            for (var i = Longest; i < colours.Count; i++)
                Assert.True(colours[(i - Longest)..(i + 1)].Distinct().Count() == 2, $"{chart.Name} stays in one colour");
        }
    }

    [Fact]
    public void A_chorus_that_comes_again_is_played_again_the_same_way_on_Easy()
    {
        // Counts the comparisons, because a song without a second chorus passes without any.
        var repeated = 0;
        foreach (var chart in ContentSongs.In("MainSongs").Select(static song => ContentSongs.ChartsOf(song).First()))
        {
            var clip = ContentSongs.LoadClip(chart);
            // A section ends where the next cue point begins; the added point at the end of time
            // closes the last one.
            var places = clip.cuePoints.Append(new CuePoint("", double.MaxValue)).ToList();
            var choruses = places.Zip(places.Skip(1)).Where(static p => p.First.name == "Chorus")
                .Select(p => NotesIn(chart, clip, p.First.time, p.Second.time)).ToList();
            foreach (var chorus in choruses.Skip(1))
            {
                // The last one may be longer.
                var count = Math.Min(chorus.Count, choruses[0].Count);
                // Position, colour and column must agree, with positions counted from the start of
                // each chorus.
                Assert.Equal(choruses[0].Take(count), chorus.Take(count));
                repeated++;
            }
        }
        // Fails if cue points are renamed or lost and the loop above finds nothing to compare.
        Assert.True(repeated > 5);

        // By sixteenths: where a note is heard to begin differs by some milliseconds.
        static List<(int, byte, sbyte)> NotesIn(TrackData chart, ClipInfo clip, double from, double to) =>
            [.. chart.Notes.Where(n => n.tick.ToSeconds() >= from - 0.02 && n.tick.ToSeconds() < to - 0.02
                && (n.IsNormalNote || n.IsColoredNoteToHit))
                .Select(n => (SixteenthAt(clip, n.tick.ToSeconds()) - SixteenthAt(clip, from), n.colorIndex, n.column))];

        // A beat has four sixteenths: beat 2.26 gives 9.04 and counts as 9, as does 2.24 with
        // 8.96.
        static int SixteenthAt(ClipInfo clip, double time) => (clip.Beats.GetBeatAtTime(time) * new Rational(4)).RoundToInt();
    }

    [Theory]
    [InlineData(TrackData.DifficultyType.Easy, NoteType.Match | NoteType.Tap | NoteType.SpinStart)]
    [InlineData(TrackData.DifficultyType.Normal, NoteType.HoldStart | NoteType.ScratchStart)]
    [InlineData(TrackData.DifficultyType.Hard, NoteType.DrumStart | NoteType.HoldStart | NoteType.SectionContinuationOrEnd)]
    [InlineData(TrackData.DifficultyType.Zu, NoteType.DrumStart | NoteType.DrumEnd)]
    public void Each_lesson_brings_the_notes_that_it_has_prompts_for(TrackData.DifficultyType difficulty, NoteType taught)
    {
        // There is one tutorial song, with one chart for each difficulty asked for here.
        var lesson = ContentSongs.ChartsOf(Assert.Single(ContentSongs.In("TutorialSongs")))
            .Single(chart => chart.difficultyType == difficulty);
        // The kinds of all notes are joined as flags; masking with the taught ones must leave
        // every taught flag set.
        Assert.Equal(taught, taught & lesson.Notes.Aggregate(NoteType.None, static (all, note) => all | note.NoteType));
        // One thing at a time: the others wait for the next part of the song.
        var first = lesson.Notes.TakeWhile(note => note.type == lesson.Notes[0].type || note.IsSectionContinuation);
        // The lesson must open with at least four notes of one kind, not counting continuations as
        // another.
        Assert.True(first.Count() >= 4, "Several new things come at once");
    }

    [Fact]
    public void A_sung_song_shows_its_words_when_they_are_sung()
    {
        // Takes the first song in the list that has lyrics; the line compared below belongs to
        // that song, so a new sung song placed before it breaks the test.
        var clip = ContentSongs.In("MainSongs")
            .Select(static song => ContentSongs.LoadClip(ContentSongs.ChartsOf(song).First()))
            .First(static clip => clip.lyrics != null);
        var syllables = clip.lyrics!.Lines.SelectMany(static line => line.Syllables).ToList();
        Assert.Equal("So hold the light, hold it high", clip.lyrics.Lines[4].Text);
        // A negative index would be a syllable without an event to time it.
        Assert.All(syllables, static syllable => Assert.True(syllable.EventIndex >= 0));
        // Sorting by start leaves the order as it is only if no syllable starts before the one
        // ahead of it.
        Assert.Equal(syllables.OrderBy(static syllable => syllable.TickRange.min.value), syllables);
    }

    [Fact]
    public void The_colours_of_a_song_are_those_of_a_world()
    {
        // Worlds are registered only if no earlier test has done it.
        if (ContentStore.FindBundle("t_worlds") == null) SceneContent.Register();
        foreach (var chart in ContentSongs.In("MainSongs").SelectMany(ContentSongs.ChartsOf))
        {
            Assert.NotNull(ContentStore.Load<Background>(chart.backgroundId.backgroundId!));
            var colours = ContentStore.Load<FacetedGroundSettingsCollection>(chart.groundSettingsToUse!.Guid)!;
            var form = ContentStore.Load<FacetedGroundSettingsOverTime>(chart.groundSettingsOverTime!.Guid)!;
            // The changes over time name their colours, so each name must be in the song's
            // collection and lead to an asset that exists.
            foreach (var change in form.settingsOverTime)
                Assert.Contains(colours.colletion, colour =>
                    colour.name == change.name && ContentStore.Find(colour.groundSettings.id!) != null);
        }
    }

    /// <summary>
    /// Gives the length of a clip from its ogg file, without loading the clip into the game.
    /// </summary>
    private sealed class FileLengths : IClipLengths
    {
        public double GetLength(AudioClipAssetReference clip)
        {
            using var sound = AudioDecoder.Open(File.ReadAllBytes(Path.Combine(Paths.Content, clip.Guid + ".ogg")));
            // The cast comes before the division, so parts of a second are kept: 66150 frames at
            // 44100 a second are 1.5 s.
            return (double)sound.Frames / sound.SampleRate;
        }
    }
}
