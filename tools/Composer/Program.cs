/*
 * Runs one of eight commands on the given scores. The commands sounds, list and measure do their
 * whole work and return early, while the others go through the loop that reads one score at a
 * time. Both chart and listen work from a Recording at the path that render writes, so a changed
 * score has to be rendered before them.
 */
using Brenko.Engine;
using Composer;
using Composer.Art;
using Composer.Charting;
using Composer.Effects;
using Composer.Measuring;

// Set before any work and for new threads too, because the onset list and the printed figures
// format numbers in the current culture and need a decimal point.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

const string Usage = """
    composer render <score>...   plays scores into content/<guid>.ogg and writes down what sounds when
    composer chart <score>...    writes the songs' charts from the scores
    composer listen <score>...   measures the record, and how much of each voice is heard in it
    composer measure <score>...  says what the songs' charts ask of hands
    composer show <score>...     prints the songs' charts as text, below what they follow
    composer paint <score>...    paints the songs' covers
    composer list <score>...     writes the lists of all songs
    composer sounds <score>      plays each section into a sound effect
    """;

if (args is not ["render" or "chart" or "paint" or "list" or "listen" or "measure" or "show" or "sounds", .. var scores] || scores.Length == 0)
{
    Console.Error.WriteLine(Usage);
    return 2;
}

// The first score alone decides the folders for all of them: /w/r/p/q/scores/x gives the home
// /w/r/p/q and the content /w/r/content.
var home = Path.GetDirectoryName(Path.GetDirectoryName(Path.GetFullPath(scores[0])))!;
var content = Path.GetFullPath(Path.Combine(home, "..", "..", "content"));
if (args[0] == "sounds")
{
    // Uses only the first score and a content folder one level higher than the songs' own:
    // /w/content in the example above.
    new SoundFiles(scores[0], Path.GetFullPath(Path.Combine(home, "..", "..", "..", "content"))).Write();
    return 0;
}
if (args[0] == "list")
{
    SongLists.Write(scores.Select(static path => ScoreReader.Read(path)), content);
    return 0;
}

if (args[0] == "measure")
{
    var tables = new ChartTables(content);
    foreach (var path in scores)
        tables.Add(ScoreReader.Read(path));
    tables.Print();
    return 0;
}

if (args[0] == "paint")
{
    // These pictures belong to no score, so they are painted once per run, before the loop paints
    // the songs' covers.
    foreach (var (name, paint) in Covers.Others)
        SongFiles.WritePicture(content, name, paint);
}

foreach (var path in scores)
{
    var song = ScoreReader.Read(path);
    // The music of menus has neither charts nor a cover.
    if (args[0] is "chart" or "paint" && !song.Header.ContainsKey("ratings"))
        continue;
    var output = Path.Combine(content, song.Header["guid"] + ".ogg");
    switch (args[0])
    {
        case "render":
            Render(song, output, Path.Combine(home, "onsets", Path.GetFileNameWithoutExtension(path) + ".json"));
            break;
        case "chart":
            Chart(song, output, content);
            break;
        case "show":
            new ChartText(song).Print([.. new SongFiles(song, content).ReadCharts()]);
            break;
        case "listen":
            Listen(song, output);
            break;
        // Only paint gets here, as the other commands have a case or have already returned.
        default:
            new SongFiles(song, content).WriteCover();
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
    // Loudness and peak are taken from the sound before encoding, whereas listen measures the
    // record, so the two can differ slightly. The size needs the file to be written and closed
    // first.
    Console.WriteLine($"{song.Header["title"]}: {song.End:0.0} s, {Loudness.Measure(sound):0.0} LUFS, "
        + $"{20 * Log10(Loudness.TruePeak(sound)):0.0} dBTP, {new FileInfo(output).Length / 1024} KiB");
}

static void Chart(Song song, string output, string content)
{
    Console.WriteLine(song.Header["title"]);
    new SongFiles(song, content).Write(new Recording(output, song));
}

/// <summary>
/// How the record sounds, and what can be heard of each voice: how many of its notes begin where something is heard to begin.
/// </summary>
static void Listen(Song song, string output)
{
    var record = new Recording(output, song);
    var figures = SoundFigures.Of(record.Sound, song);
    Console.WriteLine($"{song.Header["title"]}: {Loudness.Measure(record.Sound):0.0} LUFS, "
        + $"{20 * Log10(Loudness.TruePeak(record.Sound)):0.0} dBTP, range {figures.Range:0.0}, "
        + $"{figures.Bass * 100:0} % below 120 Hz, {figures.Top * 100:0.0} % above 4 kHz, sides {figures.Width:0.00}, tune stands out by {figures.StandsOut:0.0} dB");
    // Each note counts 100 if an onset lies within 10 ms of it, else 0, so the average is a
    // percentage: 3 of 4 notes give 75. Tracks without notes are left out because Average throws
    // on an empty list.
    foreach (var track in song.Tracks.Where(static t => t.Notes.Count > 0))
        Console.WriteLine($"  {track.Name,-8} {track.Notes.Average(n => record.Onsets.DistanceFrom(n.Time) < 0.01 ? 100 : 0):0} %");
    foreach (var section in song.Sections)
        Console.WriteLine($"  {section.Name,-8} {record.FullnessOf(section):0.00} as loud as the loudest part");
}
