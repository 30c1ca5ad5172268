/*
 * Checks that charts survive being stored as JSON in each of three note forms, that the compressed
 * text and the note hash stay stable, and that damaged text harms nothing but its own chart.
 * CreateChart and Read go through ObjectJson, and writing a chart is also what fills its stored
 * fields, so some tests call ToJson only for that effect. The damage tests share one path: Try
 * reads clip and chart with TryRead, Play builds and saves them, and the memory taken is limited.
 * Compressed text is Base64 of a 32 byte header, with the length of the unpacked records at byte
 * 12, followed by Brotli data.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Zelk.Tests.Chart;

public sealed class StoredChartTests : IDisposable
{
    /// <summary>
    /// Ten notes with varied kinds, columns, sides and lengths. The second lies 0.01 milliseconds
    /// after the first, which is a single tick, so lost precision would show.
    /// </summary>
    private const string EveryKind = "0:m 0.01:t-3 500:d 900:e~2 1000:hr2~5 1500:.~2 2000:< 2500:> 3000:s 3500:mr4";

    /// <summary>
    /// Pieces of raw JSON that are put in place of a number: the limits of int, values beyond them,
    /// a tiny fraction, null and a quoted text.
    /// </summary>
    private static readonly string[] Extremes =
        ["0", "-1", "2147483647", "-2147483648", "1000000", "1e300", "-1e300", "0.0000001", "255", "null", "\"NaN\""];

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(TrackData.NoteSerializationFormat.Original)]
    [InlineData(TrackData.NoteSerializationFormat.BinaryNotes)]
    [InlineData(TrackData.NoteSerializationFormat.BrotliCompressed)]
    public void Notes_come_back_from_every_stored_form(TrackData.NoteSerializationFormat format)
    {
        var chart = CreateChart(EveryKind, format);
        var json = ObjectJson.ToJson(chart);
        var copy = Read(json);
        Assert.Equal(ChartNotes.Parse(EveryKind), copy.Notes);
        // Saving what was read has to give the same text again, or merely opening a chart would
        // change it.
        Assert.Equal(json, ObjectJson.ToJson(copy));

        // Only one form holds the notes.
        var empty = new[] { "\"notes\":[]", "\"binaryNotes\":[]", "\"notesCompressed\":\"\"" }.Count(json.Contains);
        // The two unused fields have to be empty, so old notes cannot stay behind in another form.
        Assert.Equal(2, empty);
    }

    [Fact]
    public void A_chart_without_notes_is_whole()
    {
        var warnings = new List<string>();
        // The event is shared by everything that logs, so the collector is taken off again right
        // after the read.
        Log.Written += Collect;
        Assert.Empty(Read(ObjectJson.ToJson(CreateChart("", TrackData.NoteSerializationFormat.BrotliCompressed))).Notes);
        Log.Written -= Collect;
        Assert.Empty(warnings);

        void Collect(LogLevel level, string text) => warnings.Add(text);
    }

    [Fact]
    public void The_compressed_form_never_changes()
    {
        // Leaderboards know a player's chart by a hash of this text.
        var notes = string.Join(' ', Enumerable.Range(0, 3000).Select(i => $"{i * 60}:{"mtd"[i % 3]}{(i % 5 < 2 ? "r" : "")}{i % 4}"));
        var chart = CreateChart(notes, TrackData.NoteSerializationFormat.BrotliCompressed);
        ObjectJson.ToJson(chart);
        Assert.InRange(chart.notesCompressed.Length, 1, 3000 * 8);
        // If this hash changes, the record layout or the compression changed, and charts would no
        // longer be found under their known hash. The expected value is not to be adapted to new
        // output.
        Assert.Equal("817F241BFDA343DC91243503C9AD6858", Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(chart.notesCompressed))));
    }

    /// <summary>
    /// Compressed notes win over plain ones when both are there. The key must be written without a
    /// space before the bracket, while white space inside the notes is left out of the hash.
    /// Characters are cut to their low byte: U+0161 becomes 0x61, an "a". Text without the opening
    /// brace or the closing bracket has no hash.
    /// </summary>
    [Theory]
    [InlineData("{\"notes\":[abcdefg],\"binaryNotes\":[],\"notesCompressed\":\"\"}", "abcdefg")]
    [InlineData("{\"notes\": [\n a b\u00a0c ]}", null)]
    [InlineData("{\"notes\":[\n a b\u00a0c ]}", "abc")]
    [InlineData("{\"notes\":[abc],\"notesCompressed\":\"12345\"}", "12345")]
    [InlineData("{\"notes\":[],\"binaryNotes\":[{1}]}", "tes\":[{1}")]
    [InlineData("{\"notes\":[\u0161]}", "a")]
    [InlineData("\"notes\":[abc]", null)]
    [InlineData("{\"notes\":[abc", null)]
    public void The_notes_of_a_stored_chart_have_a_hash(string json, string? hashed) => Assert.Equal(
        hashed == null ? null : Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(hashed))), NoteHash.Compute(json));

    [Fact]
    public void An_empty_chart_and_a_foreign_header_can_be_read()
    {
        var chart = CreateChart("", TrackData.NoteSerializationFormat.BrotliCompressed);
        Assert.Empty(Read(ObjectJson.ToJson(chart)).Notes);

        chart = CreateChart(EveryKind, TrackData.NoteSerializationFormat.BrotliCompressed);
        ObjectJson.ToJson(chart);
        var blob = Convert.FromBase64String(chart.notesCompressed);
        // The first 12 bytes are not checked on reading. The fill stops there because the length
        // follows at byte 12.
        blob.AsSpan(0, 12).Fill(0x77);
        Assert.Equal(10, new TrackData { notesCompressed = Convert.ToBase64String(blob) }.NoteCount);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(79)]
    [InlineData(int.MaxValue)]
    public void A_wrong_length_gives_an_empty_chart_that_keeps_its_text(int length)
    {
        var chart = CreateChart(EveryKind, TrackData.NoteSerializationFormat.BrotliCompressed);
        ObjectJson.ToJson(chart);
        var blob = Convert.FromBase64String(chart.notesCompressed);
        // The length no longer fits the records, be it negative, odd or far too large to reserve
        // memory for.
        BinaryPrimitives.WriteInt32LittleEndian(blob.AsSpan(12), length);

        var damaged = new TrackData { notesCompressed = Convert.ToBase64String(blob) };
        Assert.Empty(damaged.Notes);
        ObjectJson.ToJson(damaged);
        // Saving writes the unreadable text back unchanged instead of replacing it with an empty
        // chart, so the data is not lost.
        Assert.Equal(Convert.ToBase64String(blob), damaged.notesCompressed);
    }

    [Fact]
    public void Another_compressor_changes_no_chart_that_nobody_edited()
    {
        var chart = CreateChart(EveryKind, TrackData.NoteSerializationFormat.BrotliCompressed);
        ObjectJson.ToJson(chart);
        var ours = Convert.FromBase64String(chart.notesCompressed);
        var records = new byte[BinaryPrimitives.ReadInt32LittleEndian(ours.AsSpan(12))];
        // The same records are unpacked and packed again at the lowest quality, which gives a
        // valid chart with different bytes. The header can be copied because the unpacked length
        // is the same.
        Assert.True(BrotliDecoder.TryDecompress(ours.AsSpan(32), records, out _));
        var theirs = new byte[1000];
        Assert.True(BrotliEncoder.TryCompress(records, theirs.AsSpan(32), out var length, quality: 0, window: 22));
        ours.AsSpan(0, 32).CopyTo(theirs);
        var text = Convert.ToBase64String(theirs, 0, 32 + length);
        // Without a real difference the rest of the test would prove nothing.
        Assert.NotEqual(chart.notesCompressed, text);

        var stored = Read(ObjectJson.ToJson(chart).Replace(chart.notesCompressed, text));
        ObjectJson.ToJson(stored);
        // An unedited chart keeps the text it was read from, so its hash stays the same although
        // this compressor would write it differently.
        Assert.Equal(text, stored.notesCompressed);
        // An edit has to drop the kept text, or the old notes would be saved.
        stored.SetNotes(ChartNotes.Parse("100:m"));
        Assert.Single(Read(ObjectJson.ToJson(stored)).Notes);
    }

    [Fact]
    public void An_extreme_number_in_any_field_costs_only_its_chart()
    {
        ChartNotes.UseTuning();
        var clip = TestSongs.Clip();
        // Several tempo and time signature markers, one of them interpolated, give the extremes
        // more fields and more paths to hit.
        clip.bpmMarkers = [new(0.5, 1.3), new(0.4, 4, ClipInfo.BPMMarkerType.Interpolated), new(0.6, 20)];
        clip.timeSignatureMarkers = [new(3, 4, 4), new(19, 6, 8)];
        var clipJson = ObjectJson.ToJson(clip);
        // The start bar moves from 0 to 3, so the damage also meets charts that begin between or
        // after markers.
        for (var bar = 0; bar < 4; bar++)
        {
            var chartJson = ObjectJson.ToJson(TestSongs.Chart(EveryKind, clip, bar));
            foreach (var extreme in Extremes)
            {
                // Only one side is damaged at a time; the other stays whole, so that the bad value
                // gets as far as the build.
                foreach (var damaged in InEveryField(clipJson, extreme)) Try(damaged, chartJson);
                foreach (var damaged in InEveryField(chartJson, extreme)) Try(clipJson, damaged);
            }
        }
    }

    [Theory]
    [InlineData(int.MaxValue, 4)]
    [InlineData(4, int.MaxValue)]
    [InlineData(int.MaxValue, int.MaxValue)]
    [InlineData(1021, 1019)]
    public void A_damaged_time_signature_asks_for_no_endless_beats(int ticksPerBar, int tickDivisor)
    {
        ChartNotes.UseTuning();
        // Three first beats, three first ticks and eight bar ranges make 72 tracks for each
        // signature, some of them starting before or long after the marker.
        foreach (var firstBeat in new[] { 0, 0.2, 1.3 })
            foreach (var firstTick in new[] { 0, 2, 3 })
                foreach (var (startBar, endBar) in new[] { (0, 1), (0, 16), (1, 2), (1, 16), (2, 9), (3, 40), (0, 65), (-1, 8) })
                {
                    var clip = TestSongs.Clip();
                    clip.bpmMarkers = [new(0.5, firstBeat)];
                    clip.timeSignatureMarkers = [new(firstTick, ticksPerBar, tickDivisor)];
                    var track = TestSongs.Build(TestSongs.Chart("100:m", clip, startBar, endBar));
                    // The limit is 524288 beats. An empty list is allowed; what counts is that the
                    // number of beats does not grow with the damaged values.
                    Assert.InRange(track.Beats.beatTimes.Count, 0, 1 << 19);
                }
    }

    /// <summary>
    /// Gives one text for each number that directly follows a colon, with just that number
    /// replaced. In {"a":1,"b":[2]} only the 1 is hit, since the 2 follows a bracket.
    /// </summary>
    private static IEnumerable<string> InEveryField(string json, string extreme) =>
        Regex.Matches(json, @"(?<=:)-?\d+(\.\d+)?").Select(number => json[..number.Index] + extreme + json[(number.Index + number.Length)..]);

    private static void Try(string clipJson, string chartJson)
    {
        // Counts what this thread allocates, including what is collected again meanwhile, so a
        // short but huge allocation is noticed too.
        var before = GC.GetAllocatedBytesForCurrentThread();
        // A chart is only built when both texts can be read; if the clip fails, the chart is not
        // even tried.
        if (TryRead<ClipInfo>(clipJson) is { } readClip && TryRead<TrackData>(chartJson) is { } readChart)
            Play(readChart, readClip);
        var taken = GC.GetAllocatedBytesForCurrentThread() - before;
        // The shift binds before the comparison: the limit is 64 MB for reading, building and
        // saving together.
        Assert.True(taken < 64 << 20, $"{taken >> 20} MB for {clipJson}\n{chartJson}");
    }

    [Fact]
    public void Notes_that_hardly_moved_are_no_change()
    {
        var chart = CreateChart("100:m 200:t", default);
        // Making the chart may have set the date, so it is cleared to show whether the next call
        // sets it.
        chart.lastEditedOnDate = "";
        // 0.09 milliseconds are 9 ticks, which counts as unmoved: the date stays empty and the old
        // tick 10000 is kept.
        chart.SetNotes(ChartNotes.Parse("100.09:m 200:t"));
        Assert.Equal("", chart.lastEditedOnDate);
        Assert.Equal(10000, chart.GetNote(0).tick.value);

        // 10 ticks are a change: the new tick is taken over and the date is set.
        chart.SetNotes(ChartNotes.Parse("100.1:m 200:t"));
        Assert.Equal(15, chart.lastEditedOnDate.Length);
        Assert.Equal(10010, chart.GetNote(0).tick.value);
    }

    [Fact]
    public void Damaged_charts_and_clips_cost_only_themselves()
    {
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(7);
        ChartNotes.UseTuning();
        var clip = TestSongs.Clip();
        clip.bpmMarkers = [new(0.5, 0), new(0.4, 4, ClipInfo.BPMMarkerType.Interpolated), new(0.6, 20)];
        clip.timeSignatureMarkers = [new(0, 4, 4), new(16, 6, 8)];
        for (var i = 0; i < 1000; i++)
        {
            var chart = TestSongs.Chart(EveryKind, clip);
            // The form changes in steps of 3 and the damaged side in steps of 4, so over the
            // rounds each form meets both a damaged clip and a damaged chart.
            chart.SetSerializationFormat((TrackData.NoteSerializationFormat)(i % 3));
            var clipJson = ObjectJson.ToJson(clip);
            var chartJson = ObjectJson.ToJson(chart);
            if (i % 4 == 0) clipJson = Damage(clipJson, random);
            else chartJson = Damage(chartJson, random);

            Try(clipJson, chartJson);
        }
    }

    /// <summary>A text that does not fit is told, and changes nothing.</summary>
    private static T? TryRead<T>(string json) where T : DataAsset, new()
    {
        var asset = new T();
        // The empty asset's text is kept to show that a failed read left nothing half written.
        var untouched = ObjectJson.ToJson(asset);
        try
        {
            ObjectJson.Overwrite(json, asset);
            return asset;
        }
        catch (FormatException)
        {
            Assert.Equal(untouched, ObjectJson.ToJson(asset));
            return null;
        }
    }

    /// <summary>Builds what can be read and saves it again.</summary>
    private static void Play(TrackData chart, ClipInfo clip)
    {
        // Puts the given clip in place of whatever reference the chart's text held.
        chart.clipInfoAssetReferences = [TestSongs.Refer<ClipInfoAssetReference>(clip)];
        chart.LoadAllNeededData();
        // A chart that does not load must say so with HasError; otherwise a caller would wait for
        // it without end.
        if (chart.IsAllDataLoaded) TestSongs.Build(chart);
        else Assert.True(chart.HasError);
        ObjectJson.ToJson(chart);
    }

    /// <summary>Wrong characters, values beyond all measure, or an end that is missing.</summary>
    private static string Damage(string json, Random random)
    {
        var text = new StringBuilder(json);
        // One to five changes follow each other, so the numbers are searched again each time: the
        // text and its positions have moved.
        for (var n = random.Next(1, 6); n > 0; n--)
        {
            var numbers = Regex.Matches(text.ToString(), @"-?\d+(\.\d+)?");
            // Two times in three a number is replaced by an extreme; otherwise, or when no number
            // is left, one character becomes a random printable one.
            if (numbers.Count > 0 && random.Next(3) > 0)
            {
                var number = numbers[random.Next(numbers.Count)];
                text.Remove(number.Index, number.Length).Insert(number.Index, Extremes[random.Next(Extremes.Length)]);
            }
            else
            {
                text[random.Next(text.Length)] = (char)random.Next(' ', 127);
            }
        }
        // One text in eight is cut off at a random place, possibly down to nothing.
        return text.ToString(0, random.Next(8) == 0 ? random.Next(text.Length) : text.Length);
    }

    private static TrackData CreateChart(string notes, TrackData.NoteSerializationFormat format)
    {
        var chart = new TrackData();
        chart.SetSerializationFormat(format);
        chart.SetNotes(ChartNotes.Parse(notes));
        return chart;
    }

    private static TrackData Read(string json)
    {
        var chart = new TrackData();
        ObjectJson.Overwrite(json, chart);
        return chart;
    }
}
