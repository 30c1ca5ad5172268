using Brenko.Engine;
using Composer;
using Composer.Charting;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

const string Usage = """
    composer render <score>...   plays scores into content/<guid>.ogg and writes down what sounds when
    composer chart <score>...    writes the songs' charts from the scores
    composer paint <score>...    paints the songs' covers
    composer list <score>...     writes the lists of all songs
    """;

if (args is not ["render" or "chart" or "paint" or "list", .. var scores] || scores.Length == 0)
{
    Console.Error.WriteLine(Usage);
    return 2;
}

var home = Path.GetDirectoryName(Path.GetDirectoryName(Path.GetFullPath(scores[0])))!;
var content = Path.GetFullPath(Path.Combine(home, "..", "..", "content"));
if (args[0] == "list")
{
    SongLists.Write(scores.Select(ScoreReader.Read), content);
    return 0;
}

foreach (var path in scores)
{
    var song = ScoreReader.Read(path);
    var output = Path.Combine(content, song.Header["guid"] + ".ogg");
    switch (args[0])
    {
        case "render":
            Render(song, output, Path.Combine(home, "onsets", Path.GetFileNameWithoutExtension(path) + ".json"));
            break;
        case "chart":
            Chart(song, output, content);
            break;
        default:
            new SongFiles(song, content, 0).WriteCover();
            break;
    }
}
return 0;

static void Render(Song song, string output, string onsets)
{
    var sound = Mixer.Render(song);
    Directory.CreateDirectory(Path.GetDirectoryName(output)!);
    OggFile.Write(output, sound, 0.5f, Noise.Seed(song.Header["guid"]));
    OnsetList.Write(onsets, song);
    Console.WriteLine($"{song.Header["title"]}: {song.End:0.0} s, {Loudness.Measure(sound):0.0} LUFS, "
        + $"{20 * Log10(Loudness.TruePeak(sound)):0.0} dBTP, {new FileInfo(output).Length / 1024} KiB");
}

static void Chart(Song song, string output, string content)
{
    using var sound = new VorbisDecoder(File.ReadAllBytes(output));
    Console.WriteLine(song.Header["title"]);
    new SongFiles(song, content, (double)sound.Frames / sound.SampleRate).Write();
}
