/*
 * Turns a song and its finished sound into the JSON files under t_songs, and stops at a chart with
 * notes that could not be played. Write leads: it sets two shared static values, makes the clip,
 * then one path for the charts, a chart for each rated difficulty, and last the description that
 * lists them. The files refer to one another by guids hashed from their names, so none must be
 * loaded to be named. Charts written earlier are read back from the same place, and a finished
 * song keeps their notes.
 */
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Brenko.Engine;
using Composer.Art;
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.UI;
using static Zelk.Chart.TrackData;

namespace Composer.Charting;

/// <summary>Writes what the game loads of a song: its description, its timing and its charts.</summary>
public sealed class SongFiles(Song song, string content)
{
    /// <summary>
    /// Folder, file names and guids are all built on this: the title "night ride" gives
    /// "NightRide", and another title gives other files and other guids.
    /// </summary>
    private readonly string _name = NameOf(song);
    /// <summary>
    /// Ask IsChosen before anything else of it: without a "world" in the header it has no words to
    /// look up.
    /// </summary>
    private readonly Scenery _scenery = new(song);

    /// <summary>
    /// To become true with the first release. From then on players keep records, and old ones of a chart whose notes have
    /// changed are no longer compared with new ones.
    /// </summary>
    public bool IsReleased { get; init; } = false;

    /// <summary>Unique, and never changed after a release: what players have reached hangs on it.</summary>
    public static string NameOf(Song song) =>
        string.Concat(song.Header["title"].Split(' ').Select(static word =>
            char.ToUpperInvariant(word[0]) + word[1..]));

    /// <summary>"charts finished": their notes stay as they are, whatever the rules become.</summary>
    private bool IsFinished => song.Header.GetValueOrDefault("charts") == "finished";

    /// <summary>By difficulty; 0 where there is no chart.</summary>
    public static int[] RatingsOf(Song song) =>
        [.. song.Header["ratings"].Split(' ').Select(static r => r == "-" ? 0 : int.Parse(r))];

    /// <summary>As they were written last.</summary>
    public IEnumerable<TrackData> ReadCharts() =>
        Enumerable.Range(0, RatingsOf(song).Length).Select(i => Read(GetDifficultyTypeForIndex(i))).OfType<TrackData>();

    public void Write(Recording sound)
    {
        // Static, so it holds for whatever asks next, until another song is written.
        ClipInfo.ClipLengths = new Known(sound.Length);
        // Must come before Ride.Make, which reads the track speeds and the camera from this
        // instance.
        GameplayVariables.SetInstance(ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!);
        var clip = MakeClip();
        if (_scenery.IsChosen)
        {
            Save(_name + "_Colours", _scenery.MakeColours(sound));
            Save(_name + "_Form", _scenery.MakeForm(sound, clip.GetTimeAtBar(clip.LastBarInClip)));
        }
        var ratings = RatingsOf(song);
        var difficulties = new List<TrackDataAssetReference>();
        // Made once, outside the loop: the ride is already tamed for the speeds of all rated
        // difficulties, so the charts can share it.
        var path = Ride.Make(song, sound);
        for (var i = 0; i < ratings.Length; i++)
        {
            // The index still counts: ratings "- 3" leave out the first difficulty and write only
            // the second.
            if (ratings[i] == 0)
                continue;
            var type = GetDifficultyTypeForIndex(i);
            Save($"{_name}_{type}", MakeChart(i, type, ratings[i], clip, path, sound));
            difficulties.Add(new TrackDataAssetReference { m_guid = Guid($"{_name}_{type}") });
        }
        Save(_name + "_Clip", clip);
        Save(_name, MakeInfo(difficulties));
    }

    public void WriteCover() => WritePicture(content, $"{_name}/{_name}_Art", Covers.For(song.Header["title"]));

    public static void WritePicture(string content, string file, Func<Vector2, Vector3> paint)
    {
        // The picture lies in the song's folder, but its guid is hashed from the last part of the
        // name alone. That is how MakeInfo finds it as the name with "_Art".
        var path = Path.Combine(content, "t_songs", file + ".png");
        Cover.Write(path, paint);
        File.WriteAllText(path + ".json", $"{{ \"guid\": \"{Guid(Path.GetFileName(file))}\" }}\n");
    }

    /// <summary>
    /// The header's "order" is also the track's id, and SongLists gives the same number to the
    /// endless segments, so the two must stay alike.
    /// </summary>
    private TrackInfo MakeInfo(List<TrackDataAssetReference> difficulties) => new()
    {
        trackOrder = int.Parse(song.Header["order"]),
        trackId = int.Parse(song.Header["order"]),
        trackType = Enum.Parse<TrackType>(song.Header.GetValueOrDefault("type", "Song")),
        albumArtReference = new Texture2DAssetReference { m_guid = Guid(_name + "_Art") },
        backgroundColoring = _scenery.IsChosen ? _scenery.Colouring : default,
        objectReplacements = _scenery.IsChosen ? _scenery.Landmark : [],
        title = song.Header["title"],
        artistName = song.Header["artist"],
        charter = song.Header.GetValueOrDefault("charter", "Zelk Zu"),
        description = song.Header.GetValueOrDefault("about", ""),
        difficulties = [.. difficulties],
        endlessModeClipBarRanges =
            [.. song.EndlessPieces.Select(static s =>
                new TrackInfo.EndlessClipBarRange { clipBarRange = (s.StartBar, s.StartBar + s.Bars) })],
    };

    private ClipInfo MakeClip()
    {
        // The sound's guid comes from the header and is not hashed from a name. Sections that
        // start before 6 seconds get no cue point, and a tempo marker stands only where the beat
        // length changes.
        var clip = new ClipInfo
        {
            clipAssetReference = new AudioClipAssetReference { m_guid = song.Header["guid"] },
            cuePoints = [.. song.Sections.Where(static s => s.Start >= 6).Select(static s =>
                new CuePoint(PlaceOf(s), s.Start))],
            bpmMarkers = [.. Changes(static s => s.BeatLength).Select(static s =>
                new ClipInfo.BPMMarker(s.BeatLength, s.Start))],
            timeSignatureMarkers = [.. MakeTimeSignatures()],
            lyrics = MakeLyrics(),
        };
        return clip;
    }

    /// <summary>As players read it: "chorus2" is another Chorus, and the game counts them.</summary>
    private static string PlaceOf(Section section) =>
        char.ToUpperInvariant(section.Name[0]) + section.Kind[1..];

    /// <summary>The words of the first voice that sings, each where its note is.</summary>
    private SerializedLyricData? MakeLyrics()
    {
        // Only one voice is taken, and of it only the notes with a word. Where no track has any,
        // the result is null and the clip goes without lyrics.
        var sung = song.Tracks.Find(static t => t.Notes.Exists(static n => n.Word != null))?.Notes.FindAll(static n =>
            n.Word != null);
        if (sung == null)
            return null;
        var lyrics = new SerializedLyricData { fullLyricsString = string.Join(' ', sung.Select(static n => n.Word)) };
        foreach (var note in sung)
        {
            // Two events for each word: a note at 2.0 that lasts 0.5 begins its syllable at 2.0
            // and ends it at 2.5.
            Add(note.Time, SerializedLyricData.ClipEvent.EventType.Syllable);
            Add(note.Time + note.Length, SerializedLyricData.ClipEvent.EventType.SyllableEnd);
        }
        return lyrics;

        void Add(double time, SerializedLyricData.ClipEvent.EventType type) =>
            lyrics.events.Add(new SerializedLyricData.ClipEvent { Tick = time.ToTrackTick(), type = type });
    }

    private IEnumerable<ClipInfo.TimeSignatureMarker> MakeTimeSignatures()
    {
        var tick = 0;
        Section? last = null;
        foreach (var s in song.Sections)
        {
            // Beats of six steps are counted in eighths: a bar of 12 steps becomes 6/8. Otherwise
            // four steps make a quarter, and 16 steps become 4/4.
            var (perBar, divisor) = s.BeatSteps == 6 ? ((int)s.BarSteps / 2, 8) : ((int)s.BarSteps / 4, 4);
            if (last == null || (last.BarSteps, last.BeatSteps) != (s.BarSteps, s.BeatSteps))
            {
                yield return new ClipInfo.TimeSignatureMarker(tick, perBar, divisor)
                {
                    beatLengthType = divisor == 8 ? ClipInfo.BeatLengthType.Crotchet : default,
                    beatLengthDotted = divisor == 8 ? ClipInfo.BeatLengthDotted.Dotted : default,
                };
            }
            // Sections without a marker of their own count too, or the next marker would come too
            // early: 8 bars of 4/4 move it by 32.
            tick += perBar * s.Bars;
            last = s;
        }
    }

    /// <summary>
    /// Compares each section only with the one right before it, so a value that returns is reported
    /// again: A, A, B, A yields the first, third and fourth.
    /// </summary>
    private IEnumerable<Section> Changes<T>(Func<Section, T> of)
    {
        for (var i = 0; i < song.Sections.Count; i++)
        {
            if (i == 0 || !Equals(of(song.Sections[i]), of(song.Sections[i - 1])))
                yield return song.Sections[i];
        }
    }

    private TrackData MakeChart(int level, DifficultyType type, int rating, ClipInfo clip, SplinePathDataEmbeded path,
        Recording sound)
    {
        // The part to preview: the first chorus, else the first drop, else the second section. A
        // song with neither therefore needs at least two sections.
        var best = song.Sections.Find(static s => s.Kind == "chorus") ?? song.Sections.Find(static s => s.Kind == "drop")
            ?? song.Sections[1];
        // The preview takes at most 8 bars: a chorus of 12 bars from bar 16 loops from 16 to 24. A
        // "tutorial" header needs a key for each level up to the highest that is charted, as the
        // level picks the word.
        var chart = new TrackData
        {
            difficultyType = type,
            difficultyRating = rating,
            isTutorial = song.Header.ContainsKey("tutorial"),
            tutorialTitleTranslation = song.Header.TryGetValue("tutorial", out var keys)
                ? new TranslationReference(keys.Split(' ')[level]) : null,
            // Who measures a delay hears the beat before the first note.
            previewLoopBars = (
                song.Header.GetValueOrDefault("type") == "Calibration" ? 0 : best.StartBar, best.StartBar + Min(8, best.Bars)),
            clipInfoAssetReferences = [new ClipInfoAssetReference { m_guid = Guid(_name + "_Clip") }],
            clipData = [new ClipData { startBar = 0, endBar = clip.LastBarInClip }],
            splinePath = path,
        };
        if (_scenery.IsChosen)
        {
            chart.backgroundId = _scenery.World;
            chart.groundSettingsToUse =
                new FacetedGroundSettingsCollectionAssetReference { m_guid = Guid(_name + "_Colours") };
            chart.groundSettingsOverTime =
                new FacetedGroundSettingsOverTimeAssetReference { m_guid = Guid(_name + "_Form") };
        }
        // Has to be read now, as Write saves the new chart over this same file afterwards.
        var older = Read(type);
        // Old notes stay only if the song is finished and a chart was found; a difficulty added to
        // a finished song still gets new ones.
        chart.SetNotes(older != null && IsFinished ? older.Notes : new Charter(song, sound, level).Write());
        if (older != null)
            chart.Replace(older, IsReleased);
        chart.lastEditedOnDate = "";
        chart.SetSerializationFormat(NoteSerializationFormat.BrotliCompressed);
        // Throws before Write can save this chart, so its older file stays. What was saved earlier
        // in the same run is already replaced.
        Check(chart);
        return chart;
    }

    /// <summary>What could not be played is never written.</summary>
    private void Check(TrackData chart)
    {
        GlobalReferences.SetInstance(new GlobalReferences());
        var notes = new PlayableNoteData(chart.Notes, chart.isTutorial, true);
        // Throws at the first invalid note, so one run reports one problem.
        foreach (var index in notes.invalidNotes)
            throw new FormatException($"{_name} {chart.difficultyType}: {notes.invalidNoteInfos[index]![0].GetDescription(index, notes)}");
        Console.WriteLine($"  {chart.difficultyType,-7} {chart.NoteCount,5} notes, {chart.NoteCount / song.End:0.00} a second, "
            + string.Join(" ", chart.Notes.GroupBy(static n => n.NoteType).OrderBy(static g =>
                g.Key).Select(static g => $"{g.Key} {g.Count()}")));
    }

    /// <summary>
    /// Null means that there is no earlier chart: ReadCharts leaves it out, and MakeChart writes
    /// new notes.
    /// </summary>
    private TrackData? Read(DifficultyType type) => ContentWriter.Read<TrackData>(FileOf($"{_name}_{type}"));

    private void Save(string name, DataAsset asset) => ContentWriter.Write(FileOf(name), Guid(name), asset);

    private string FileOf(string name) => Path.Combine(content, "t_songs", _name, name + ".json");

    /// <summary>
    /// The same name gives the same 32 hex digits in each run, which keeps references between files
    /// valid. SongLists hashes its names here too, so a change to the prefix or the hash asks for
    /// all files to be written again.
    /// </summary>
    public static string Guid(string name) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes("songs/" + name)));

    private sealed class Known(double seconds) : IClipLengths
    {
        /// <summary>
        /// Whichever clip is asked for, the answer is the length of the recording now being
        /// written.
        /// </summary>
        public double GetLength(AudioClipAssetReference clip) => seconds;
    }
}
