/*
 * Checks how a lyrics string and its timed events become lines, syllables and phrases. The first
 * tests read SerializedLyricData directly; the last one gives a clip lyrics, plays part of it
 * twice in a chart and looks at the phrases of the built track. Events writes times in ms and
 * turns them into ticks, 100 to the ms, while Times turns them back.
 */
namespace Zelk.Tests.Chart;

public class LyricTests
{
    /// <summary>
    /// A hyphen at the end of a word joins it to the next, "=" does the same but leaves a hyphen to
    /// be seen, and "@" starts a new line as a line break does. Lines without words are dropped and
    /// double spaces shrink to one.
    /// </summary>
    [Theory]
    [InlineData("Hel- lo wor= ld@second", "Hello wor-ld: Hel|lo|wor-|ld; second: second")]
    [InlineData("one  two\nthree", "one two\nthree: one|two|three")]
    [InlineData("@@ @x", "x: x")]
    [InlineData("", "")]
    public void Words_become_lines_of_syllables(string text, string lines)
    {
        var lyrics = new SerializedLyricData { fullLyricsString = text };
        Assert.Equal(lines, string.Join("; ", lyrics.Lines.Select(line =>
            $"{line.Text}: {string.Join('|', line.Syllables.Select(s => line.Text[s.TextRange.min..s.TextRange.max]))}")));
    }

    [Fact]
    public void Words_without_a_time_follow_at_an_even_pace()
    {
        var lyrics = new SerializedLyricData { fullLyricsString = "a b c", events = Events("1000+ 1400. 2000+") };
        // The number in front is the index of the event, ends included, so b has 2. Without an end
        // of its own b lasts 50 ms; c has no event, hence -1.
        Assert.Equal(["0 1000..1400", "2 2000..2050", "-1 2800..2900"], Times(lyrics));

        lyrics = new SerializedLyricData { fullLyricsString = "a b", events = Events("1000+ 1020+") };
        // The next syllable cuts the usual 50 ms short: a gets only 20.
        Assert.Equal(["0 1000..1020", "1 1020..1070"], Times(lyrics));
    }

    [Fact]
    public void A_track_sings_what_its_clips_play()
    {
        using var host = new TestHost();
        ChartNotes.UseTuning();
        var clip = TestSongs.Clip();
        clip.lyrics = new SerializedLyricData
        {
            fullLyricsString = "one two three@four",
            events = Events("1000+ 2500+ 3000+ 4500+"),
        };

        // Bar 1 is from 2 to 4 s; it plays twice.
        var chart = TestSongs.Chart("0:m", clip, 1, 2);
        chart.clipData = [chart.clipData[0], chart.clipData[0]];
        chart.SetDirty();
        chart.LoadAllNeededData();
        var track = TestSongs.Build(chart);
        var lyrics = track.TrackDataSections[0].lyricData!;

        Assert.Equal(["two three", "two three"], lyrics.Phrases.Select(phrase => phrase.Text));
        // "two" comes at 2500 ms in the clip, 500 ms into the bar, so at tick 50000. "three"
        // starts at 1000 ms and lasts 50, which gives 105000. The second time round all is 200000
        // ticks later.
        Assert.Equal((50000, 105000), (lyrics.Phrases[0].TickRange.min.value, lyrics.Phrases[0].TickRange.max.value));
        Assert.Equal(250000, lyrics.Phrases[1].TickRange.min.value);
        // A phrase is found until the next one starts: at 200000 the first is long over but still
        // the answer. Before the first there is -1.
        Assert.Equal((-1, 0, 1), (Find(0), Find(200000), Find(250000)));
        Assert.Equal(new IntRange(0, 2), lyrics.GetPhrasesForTickRange(new(new(100000), new(260000))));
        // Character 5 is in "three" and is found though the hint is out of range; character 3 is
        // the space, which belongs to no syllable.
        Assert.Equal(1, lyrics.Phrases[0].GetSyllableForCharacterIndex(5, hint: 9));
        Assert.Equal(-1, lyrics.Phrases[0].GetSyllableForCharacterIndex(3, hint: 0));

        var preview = TestSongs.Build(new SetupParameters { previewState = PreviewState.Preview }, (chart, default));
        Assert.Null(preview.TrackDataSections[0].lyricData);

        int Find(long tick) => lyrics.FindPhraseAtTime(new TrackTick(tick));
    }

    /// <summary>
    /// The last character of an entry tells its kind: "+" starts a syllable, anything else ends
    /// one. "1400." is an end at tick 140000.
    /// </summary>
    private static List<SerializedLyricData.ClipEvent> Events(string text) => [.. text.Split(' ').Select(e =>
        new SerializedLyricData.ClipEvent
        {
            t = int.Parse(e[..^1]) * 100,
            type = e[^1] == '+' ? SerializedLyricData.ClipEvent.EventType.Syllable : SerializedLyricData.ClipEvent.EventType.SyllableEnd,
        })];

    private static IEnumerable<string> Times(SerializedLyricData lyrics) => lyrics.Lines[0].Syllables.Select(s =>
        $"{s.EventIndex} {s.TickRange.min.ToMilliseconds()}..{s.TickRange.max.ToMilliseconds()}");
}
