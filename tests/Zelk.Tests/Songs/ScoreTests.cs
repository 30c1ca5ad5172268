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
        foreach (var song in songs.Where(static song => song.Header.ContainsKey("ratings")))
            new SongFiles(song, _content).Write(new Recording(Path.Combine(delivered, song.Header["guid"] + ".ogg"), song));
        SongLists.Write(songs, _content);
        Paths.Content = delivered;
        var files = Directory.GetFiles(_content, "*.json", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        var changed = files.Select(file => Path.GetRelativePath(_content, file))
            .Where(name => Read(Path.Combine(_content, name)) != Read(Path.Combine(Paths.Content, name))).ToList();
        Assert.Empty(changed);
    }

    [Fact]
    public void A_song_leads_to_no_place_that_is_not_there()
    {
        var song = ScoreReader.Read(Path.Combine(Scores, "first-road.txt"));
        song.Sections[1] = song.Sections[1] with { Place = "nowhere" };
        var sound = new Recording(Path.Combine(Paths.Content, song.Header["guid"] + ".ogg"), song);
        var error = Assert.Throws<FormatException>(() => new Scenery(song).MakeColours(sound));
        Assert.Contains("nowhere", error.Message);
    }

    [Fact]
    public void No_two_songs_end_in_the_same_place()
    {
        var ends = ReadScores().Select(static song => song.Sections[^1].Place).Where(static place => place != null).ToList();
        Assert.NotEmpty(ends);
        Assert.Distinct(ends);
    }

    private static List<Song> ReadScores() => [.. Directory.GetFiles(Scores, "*.txt").Select(static score => ScoreReader.Read(score))];

    /// <summary>With the notes of a chart as they are: packed ones look different on each machine.</summary>
    private static string Read(string file)
    {
        var text = File.ReadAllText(file);
        using var json = JsonDocument.Parse(text);
        if (json.RootElement.GetProperty("type").GetString() != nameof(TrackData)) return text;
        var chart = DataAsset.Create<TrackData>();
        var data = json.RootElement.GetProperty("data");
        ObjectJson.Overwrite(data.GetRawText(), chart);
        return text.Replace(data.GetProperty("notesCompressed").GetString()!, string.Join('\n', chart.Notes));
    }
}
