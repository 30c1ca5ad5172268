/*
 * Runs the composer on its scores and compares what it writes with the delivered content, and
 * checks rules that the scores themselves must keep. Output goes to a temporary folder, which
 * CopyCharts first fills with the delivered charts and Dispose deletes. Read brings a file into a
 * form that can be compared between machines.
 */
using System.Text.Json;
using Composer;
using Composer.Charting;

namespace Zelk.Tests.Songs;

/// <summary>Songs are written by the composer alone: what was changed by hand would be gone after its next run.</summary>
public sealed class ScoreTests : IDisposable
{
    private static readonly string Scores =
        Path.Combine(Paths.Content, "..", "tools", "Composer", "scores");

    private readonly TestHost _host = new();
    private readonly string _content = Directory.CreateTempSubdirectory("zelk-songs-").FullName;

    public void Dispose()
    {
        Directory.Delete(_content, recursive: true);
        _host.Dispose();
    }

    [Fact]
    public void The_composer_would_write_what_is_there()
    {
        var (delivered, songs) = (Paths.Content, ReadScores());
        CopyCharts(delivered);
        // Only songs with ratings have files written for them, while the lists below are made from
        // all scores.
        foreach (var song in songs.Where(static song => song.Header.ContainsKey("ratings")))
            new SongFiles(song, _content).Write(new Recording(Path.Combine(delivered, song.Header["guid"] + ".ogg"), song));
        SongLists.Write(songs, _content);
        // Put back before comparing, so that the names below lead to the delivered files whatever
        // the writing has set.
        Paths.Content = delivered;
        var files = Directory.GetFiles(_content, "*.json", SearchOption.AllDirectories);
        var changed = files.Select(file => Path.GetRelativePath(_content, file))
            .Where(name => Read(Path.Combine(_content, name)) != Read(Path.Combine(Paths.Content, name))).ToList();
        Assert.Empty(changed);
    }

    /// <summary>
    /// Only a released song whose notes have changed gets a higher version, 8 instead of 7. Before
    /// the release, or with the same notes, it stays.
    /// </summary>
    [Theory]
    [InlineData(false, false, 7)]
    [InlineData(false, true, 7)]
    [InlineData(true, false, 7)]
    [InlineData(true, true, 8)]
    public void After_the_release_records_end_when_the_notes_of_a_chart_change(bool isReleased, bool isChanged, int version)
    {
        var delivered = Paths.Content;
        CopyCharts(delivered);
        var song = ScoreReader.Read(Path.Combine(Scores, "first-road.txt"));
        var file = Path.Combine(_content, "t_songs", "FirstRoad", "FirstRoad_Easy.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"compatibilityVersion\": 0", "\"compatibilityVersion\": 3"));
        // Without its first 20 lead notes the song yields other charts than those copied.
        if (isChanged) song.Tracks.Find(static track => track.Name == "lead")!.Notes.RemoveRange(0, 20);
        var files = new SongFiles(song, _content) { IsReleased = isReleased };
        files.Write(new Recording(Path.Combine(delivered, song.Header["guid"] + ".ogg"), song));
        Assert.Equal(version, Assert.Single(files.ReadCharts()).CompatibilityVersion);
    }

    [Fact]
    public void A_song_leads_to_no_place_that_is_not_there()
    {
        var song = ScoreReader.Read(Path.Combine(Scores, "first-road.txt"));
        // The copy differs from the section only in its place. The error must name that place, so
        // that whoever writes the score can find it.
        song.Sections[1] = song.Sections[1] with { Place = "nowhere" };
        var sound = new Recording(Path.Combine(Paths.Content, song.Header["guid"] + ".ogg"), song);
        var error = Assert.Throws<FormatException>(() => new Scenery(song).MakeColours(sound));
        Assert.Contains("nowhere", error.Message);
    }

    [Fact]
    public void No_two_songs_end_in_the_same_place()
    {
        var ends = ReadScores().Select(static song => song.Sections[^1].Place).Where(static place => place != null).ToList();
        // Without this check, scores that name no place at all would pass as distinct.
        Assert.NotEmpty(ends);
        Assert.Distinct(ends);
    }

    /// <summary>
    /// The bar has 16 steps, so the second of two chords begins at step 8. A to A7 brings no new
    /// start, and neither does the D of the eight chords, which comes only at step 14.
    /// </summary>
    [Theory]
    [InlineData("[Gm Am]", "0 8")]
    [InlineData("[Asus4 A]", "0 8")]
    [InlineData("[A A7]", "0")]
    [InlineData("[A A A A A A A D]", "0")]
    public void What_is_held_changes_with_the_chords(string chords, string begins)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_content, "scores")).FullName;
        // The temporary score lies outside the composer's folder, so the shared definitions are
        // linked in beside it.
        Directory.CreateSymbolicLink(Path.Combine(folder, "shared"), Path.Combine(Path.GetFullPath(Scores), "shared"));
        var score = Path.Combine(folder, "held.txt");
        File.WriteAllText(score, $"""
            track pad padwarm
            track sub basssub
            phrase hold X===============
            section verse 1
              chords {chords}
              pad    hold
              sub    hold
            """);
        var song = ScoreReader.Read(score);
        var section = Assert.Single(song.Sections);
        // Time since the section's start divided by the step length gives the step. Notes of one
        // chord share it and count once.
        Assert.All(song.Tracks, track => Assert.Equal(begins,
            string.Join(' ', track.Notes.Select(note => Math.Round((note.Time - section.Start) / section.StepLength)).Distinct())));
    }

    [Fact]
    public void A_song_is_known_by_its_chorus_or_its_drop()
    {
        // A score without a "list" header belongs to the main list.
        var parts = ReadScores().Where(static song => song.Header.GetValueOrDefault("list", "main") == "main" && song.Header.ContainsKey("ratings"))
            .SelectMany(song => new SongFiles(song, Paths.Content).ReadCharts().Select(chart =>
                song.Sections.Find(section => section.StartBar == chart.previewLoopBars.min)!.Kind));
        // Each preview must begin exactly where a section does; one that begins inside a section
        // finds none and fails. Both kinds have to occur among the songs.
        Assert.Equal(["chorus", "drop"], parts.Distinct().Order());
    }

    /// <summary>The composer goes on from the charts that are there.</summary>
    private void CopyCharts(string content)
    {
        foreach (var file in Enum.GetNames<TrackData.DifficultyType>().SelectMany(difficulty =>
            Directory.GetFiles(Path.Combine(content, "t_songs"), $"*_{difficulty}.json", SearchOption.AllDirectories)))
        {
            // The path below the content folder is kept, so the composer finds each chart where it
            // would write it.
            var copy = Path.Combine(_content, Path.GetRelativePath(content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private static List<Song> ReadScores() => [.. Directory.GetFiles(Scores, "*.txt").Select(static score => ScoreReader.Read(score))];

    /// <summary>With the notes of a chart as they are: packed ones look different on each machine.</summary>
    private static string Read(string file)
    {
        var text = File.ReadAllText(file);
        using var json = JsonDocument.Parse(text);
        // Files of other types are compared as plain text, and only charts are unpacked.
        if (json.RootElement.GetProperty("type").GetString() != nameof(TrackData)) return text;
        var chart = DataAsset.Create<TrackData>();
        var data = json.RootElement.GetProperty("data");
        ObjectJson.Overwrite(data.GetRawText(), chart);
        // The packed text gives way to the notes it holds, one on each line, so a difference in
        // packing alone does not count as a change.
        return text.Replace(data.GetProperty("notesCompressed").GetString()!, string.Join('\n', chart.Notes));
    }
}
