/*
 * Turns a score and the shared patches and words into a Song. ReadFile groups lines into
 * statements, and ReadStatement stores definitions or hands a section to ReadSection, which places
 * it after the one before and sends its rows to PlayTrack, PlayBeat or Move. Notes from tracks and
 * beats end in Add, which sets their time, strength and word. Definitions must stand above the
 * sections that use them, unless a single section is read. Header values, the running time, last
 * voicings and last pitches carry over from section to section.
 */
namespace Composer;

/// <summary>
/// Reads a score. Lines at the margin begin something, indented lines belong to it:
/// a heading ("tempo 128"), a "track", a "phrase" for one instrument, a "beat" for several drums, a "section" of the
/// form.
/// </summary>
public sealed class ScoreReader
{
    private static readonly char[] Blanks = [' ', '\t'];

    private readonly Song _song = new();
    /// <summary>
    /// A patch is kept with the instrument kind already resolved, so one patch can build on another
    /// that stands above it.
    /// </summary>
    private readonly Dictionary<string, (string Kind, Settings Settings)> _patches = [];
    private readonly Dictionary<string, string> _phrases = [];
    private readonly Dictionary<string, List<(string Track, string Text)>> _beats = [];
    private readonly Dictionary<string, string> _words = [];
    /// <summary>
    /// The notes each track's last chord was given, by track name. AddChord starts from them, so
    /// chords also move smoothly across section borders.
    /// </summary>
    private readonly Dictionary<string, int[]?> _lastVoicing = [];
    /// <summary>
    /// The last pitch added for each track, from which a slurred note glides.
    /// </summary>
    private readonly Dictionary<string, double?> _lastPitch = [];
    private string? _onlySection;
    /// <summary>
    /// The wanted section is set aside here until the whole file is read. If its name comes twice,
    /// the later one is kept.
    /// </summary>
    private (string Line, List<string> Body) _foundSection;
    private int _bar;
    /// <summary>
    /// The second at which the next section starts. ReadSection moves it on to the end of each
    /// section it reads.
    /// </summary>
    private double _time;

    /// <param name="onlySection">Reads the song as if it had no other sections.</param>
    public static Song Read(string path, string? onlySection = null)
    {
        var reader = new ScoreReader { _onlySection = onlySection };
        var folder = Path.GetDirectoryName(path)!;
        var shared = Path.Combine(folder, Directory.Exists(Path.Combine(folder, "shared")) ? "shared" : "../shared");
        // Patches must be known before the score's tracks are read, and words before its sections
        // are sung, so both files come first.
        reader.ReadFile(Path.Combine(shared, "patches.txt"));
        reader.ReadFile(Path.Combine(shared, "words.txt"));
        reader.ReadFile(path);
        // Played only now, the section can use phrases, tracks and headings from anywhere in the
        // file. It starts at time 0, as no other section moved the time on, and the tempo or key
        // rows inside the skipped ones have no effect.
        if (onlySection != null)
            reader.ReadSection(reader._foundSection.Line, reader._foundSection.Body);
        // Rows are played one after another, so two rows for the same track leave its notes out of
        // order. Sorting once at the end puts them right; the order among notes of equal time is
        // not kept.
        foreach (var track in reader._song.Tracks)
            track.Notes.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        return reader._song;
    }

    /// <summary>
    /// Names come in file order, repeats included. Only lines that have "section " at the margin
    /// count, and nothing else of the score is checked.
    /// </summary>
    public static List<string> SectionsOf(string path) =>
        [.. File.ReadLines(path).Where(static l =>
            l.StartsWith("section ", StringComparison.Ordinal)).Select(static l => l.Split(' ')[1])];

    private void ReadFile(string path)
    {
        var lines = File.ReadAllLines(path);
        for (var i = 0; i < lines.Length;)
        {
            var first = i;
            var line = Strip(lines[i++]);
            if (line.Length == 0)
                continue;
            var body = new List<string>();
            // Empty lines and comments at the margin don't end a body. Only a space indents here:
            // a line that begins with a tab starts a statement of its own.
            for (; i < lines.Length && (lines[i].Length == 0 || lines[i][0] is ' ' or '#'); i++)
            {
                if (Strip(lines[i]) is { Length: > 0 } text)
                    body.Add(text);
            }
            try
            {
                ReadStatement(line, body);
            }
            catch (FormatException e)
            {
                // The number is that of the statement's first line, even if the trouble lies in a
                // row of its body.
                throw new FormatException($"{Path.GetFileName(path)} line {first + 1}: {e.Message}", e);
            }
        }
    }

    private static string Strip(string line)
    {
        // Away from the margin a "#" needs a blank before it to begin a comment, so that "F#m" and
        // "maj7#11" stay whole.
        var comment = line.IndexOf(" #", StringComparison.Ordinal);
        return (line.StartsWith('#') ? "" : comment >= 0 ? line[..comment] : line).Trim();
    }

    private void ReadStatement(string line, List<string> body)
    {
        var (word, rest) = Split(line);
        switch (word)
        {
            case "patch":
                var patch = ReadInstrument(rest, body, out var patchName);
                _patches[patchName] = patch;
                break;
            case "track":
                var (kind, settings) = ReadInstrument(rest, body, out var name);
                _song.Tracks.Add(new Track(name, kind, settings));
                break;
            case "phrase":
                var (phrase, text) = Split(rest);
                // The rows are joined by line ends, which Phrase takes as blanks in both ways of
                // writing, so a phrase may run over several lines.
                _phrases[phrase] = string.Join('\n', body.Prepend(text)).Trim();
                break;
            case "word":
                var (written, sounds) = Split(rest);
                // Sounds looks words up in lower case while the key is stored as written, so
                // entries have to be in lower case.
                _words[written] = sounds;
                break;
            case "beat":
                _beats[rest] = body.ConvertAll(Split);
                break;
            case "section" when _onlySection == null:
                // The section is played at once, with the tracks, phrases and beats known up to
                // this line.
                ReadSection(rest, body);
                break;
            case "section":
                if (Split(rest).Word == _onlySection)
                    _foundSection = (rest, body);
                break;
            default:
                // An unknown word is no error: it becomes a heading, and the last value given for
                // it counts.
                _song.Header[word] = rest;
                break;
        }
    }

    private static (string Word, string Tail) Split(string line)
    {
        var end = line.IndexOfAny(Blanks);
        return end < 0 ? (line, "") : (line[..end], line[end..].Trim());
    }

    /// <summary>"name kind setting=value ...", where the kind is an instrument or a patch to start from.</summary>
    private (string Kind, Settings Settings) ReadInstrument(string line, List<string> body, out string name)
    {
        (name, var rest) = Split(line);
        (var kind, rest) = Split(rest);
        var settings = new Settings();
        // The patch's settings go in before the line's own. A kind that is no known patch is taken
        // as the instrument itself.
        if (_patches.TryGetValue(kind, out var patch))
        {
            kind = patch.Kind;
            settings.SetAll(patch.Settings);
        }
        SetAll(settings, string.Join(' ', body.Prepend(rest)));
        return (kind, settings);
    }

    private static void SetAll(Settings settings, string words)
    {
        foreach (var word in words.Split(Blanks, StringSplitOptions.RemoveEmptyEntries))
        {
            var equals = word.IndexOf('=');
            // This refuses both a missing "=" and an empty name. The value may be empty or hold
            // further "=" signs.
            if (equals < 1)
                throw new FormatException($"'{word}' should be name=value.");
            settings.Set(word[..equals], word[(equals + 1)..]);
        }
    }

    private void ReadSection(string line, List<string> body)
    {
        var (name, count) = Split(line);
        var rows = body.ConvertAll(Split);
        // These rows come first wherever they stand in the section, since its timing and scale
        // depend on them. They overwrite the song's header and so hold for later sections, too,
        // unlike "transpose".
        foreach (var (key, value) in rows.Where(static r => r.Word is "tempo" or "metre" or "key" or "swing"))
            _song.Header[key] = value;
        var tempo = Number(_song.Header.GetValueOrDefault("tempo", "120"));
        // Steps are sixteenths, and the tempo counts beats: at 120 a step lasts 60 / 120 / 4 =
        // 0.125 s in 4/4, but 60 / 120 / 6 = 0.083 s in 6/8, where a beat is six steps.
        var (barSteps, beatSteps) = _song.Header.GetValueOrDefault("metre", "4/4") switch
        {
            "4/4" => (16, 4),
            "3/4" => (12, 4),
            "6/8" => (12, 6),
            "12/8" => (24, 6),
            var other => throw new FormatException($"Metre {other} is not supported."),
        };
        var transpose = rows.Where(static r => r.Word == "transpose").Select(static r => (int)Number(r.Tail))
            .FirstOrDefault();
        // Without a "place" row the section takes over the place of the one before; the first
        // section then has none.
        var section = new Section(name, _bar, int.Parse(count, CultureInfo.InvariantCulture), _time,
            60 / tempo / beatSteps, barSteps, beatSteps)
        {
            Place = rows.Find(static r => r.Word == "place").Tail ?? _song.Sections.LastOrDefault()?.Place,
            Transpose = transpose,
        };
        // Added only after its place was looked up, as that lookup takes the last section in the
        // list for the one before.
        _song.Sections.Add(section);
        _bar += section.Bars;
        _time = section.End;

        var scale = new Scale(_song.Header.GetValueOrDefault("key", "C major"));
        var chords = new ChordLine(rows.Where(static r => r.Word == "chords").Select(static r =>
            r.Tail).FirstOrDefault(), section);
        // Words must be waiting before the notes are struck, because Add takes one for each note
        // it adds. What the track did not sing in an earlier section is thrown away.
        foreach (var (key, value) in rows.Where(static r => r.Word.EndsWith(".sing", StringComparison.Ordinal)))
        {
            var lyrics = FindTrack(key[..^5]).Lyrics;
            lyrics.Clear();
            foreach (var syllable in value.Split(Blanks, StringSplitOptions.RemoveEmptyEntries))
                lyrics.Enqueue(syllable);
        }
        foreach (var (key, value) in rows)
        {
            if (key.EndsWith(".sing", StringComparison.Ordinal)
                || key is "tempo" or "metre" or "key" or "swing" or "transpose" or "chords" or "breath" or "place")
                continue;
            var dot = key.IndexOf('.');
            // A dot marks a movement, "track.target". The names tested after it are reserved, so a
            // track called "beat" or "chart" could not be played by its own row.
            if (dot > 0)
                Move(key[..dot], key[(dot + 1)..], value, section);
            else if (key == "beat")
                PlayBeat(value, section);
            else if (key == "sound")
                SetAll(section.Sound, value);
            else if (key == "fly")
                SetAll(section.Flight, value);
            else if (key == "chart")
                section.Chart.AddRange(value.Split(',').Select(ReadChartPart));
            else
                PlayTrack(FindTrack(key), value, section, scale, chords, transpose);
        }
        // Breaths come last, as they cut notes that the rows above have already placed.
        foreach (var (_, tracks) in rows.Where(static r => r.Word == "breath"))
            Rest(tracks, section);
    }

    /// <summary>"bass+kick": who is silent for the last half bar, so that what follows comes with a start.</summary>
    private void Rest(string trackNames, Section section)
    {
        var from = section.End - section.BarLength / 2;
        foreach (var track in trackNames.Split('+').Select(FindTrack))
        {
            track.Notes.RemoveAll(n => n.Time > from - 0.001);
            // Earlier notes are shortened only if they reach into the silence: when it begins at 9
            // s, a note at 8.5 s lasting 1 s keeps 0.5 s.
            for (var i = 0; i < track.Notes.Count; i++)
                track.Notes[i] = track.Notes[i] with { Length = Min(track.Notes[i].Length, from - track.Notes[i].Time) };
        }
    }

    private string Sounds(string word)
    {
        var plain = word.Trim('@', ',', '.', '!', '?', '=', '-').ToLowerInvariant();
        // The word is tried with its punctuation first, so that an entry such as "oh," can differ
        // from "oh"; then without it.
        return _words.GetValueOrDefault(word.TrimStart('@').ToLowerInvariant()) ?? _words.GetValueOrDefault(plain)
            ?? throw new FormatException($"Nobody said how to sing '{word}'.");
    }

    /// <summary>"lead+lead2 tune", "clap beats hard" from that difficulty on, "rise spin =normal" only there.</summary>
    private ChartPart ReadChartPart(string text)
    {
        var words = text.Split(Blanks, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is < 2 or > 3 || !Enum.TryParse<ChartRole>(words[1], ignoreCase: true, out var role))
            throw new FormatException($"'{text.Trim()}' should be voices, what they give, and from which difficulty on.");
        var level = words.Length < 3 ? 0 : Array.IndexOf(ChartPart.Levels, words[2].TrimStart('='));
        if (level < 0)
            throw new FormatException($"'{words[2]}' is no difficulty.");
        // "hard" gives 2 to 6, which takes in every level as the last index is 5; "=hard" gives 2
        // to 2.
        var last = words.Length == 3 && words[2][0] == '=' ? level : ChartPart.Levels.Length;
        return new ChartPart([.. words[0].Split('+').Select(FindTrack)], role, level, last);
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private Track FindTrack(string name) =>
        _song.Tracks.Find(t => t.Name == name) ?? throw new FormatException($"There is no track '{name}'.");

    /// <summary>
    /// "0 > 2 > 1": evenly spread over the section; a single value holds. After the section all is as before.
    /// </summary>
    private void Move(string trackName, string target, string value, Section section)
    {
        var tracks = trackName == "all" ? _song.Tracks : [.. trackName.Split('+').Select(FindTrack)];
        var values = value.Split('>', StringSplitOptions.TrimEntries).Select(Number).ToArray();
        foreach (var track in tracks)
        {
            var lane = track.LaneFor(target);
            lane.Add(section.Start, values[0]);
            // From 0 to 8 s, "0 > 2 > 1" sets points at 0, 3.995 and 7.995 s. The 0.005 keeps the
            // last one ahead of the two that Rest adds at 7.999 and 8 s, since a lane needs its
            // times in order. A single value skips the loop, and with it the division by zero.
            for (var i = 1; i < values.Length; i++)
                lane.Add(section.Start + (section.End - section.Start) * i / (values.Length - 1) - 0.005, values[i]);
            lane.Rest(section.End);
        }
    }

    private IEnumerable<(string Name, int Transpose, double At)> Sequence(string line, Section section, Func<string,
        double> length)
    {
        var words = line.Split(Blanks, StringSplitOptions.RemoveEmptyEntries);
        var total = section.Bars * section.BarSteps;
        // The line repeats until the section is full. With 64 steps and a phrase "a" of 16, "a*2
        // -" plays a at 0 and 16, rests a bar, and plays it again at 48. The last phrase may run
        // over the end; Add drops what starts there.
        for (var at = 0.0; at < total - 0.001;)
        {
            var before = at;
            foreach (var word in words)
            {
                var star = word.IndexOf('*');
                var times = star < 0 ? 1 : int.Parse(word[(star + 1)..], CultureInfo.InvariantCulture);
                var name = star < 0 ? word : word[..star];
                // The count was cut off before, so a shift stands ahead of it: "a^2*4".
                var up = name.IndexOf('^');
                var transpose = up < 0 ? 0 : int.Parse(name[(up + 1)..], CultureInfo.InvariantCulture);
                if (up >= 0)
                    name = name[..up];
                for (var i = 0; i < times && at < total - 0.001; i++)
                {
                    if (name != "-")
                        yield return (name, transpose, at);
                    at += name == "-" ? section.BarSteps : length(name);
                }
            }
            // A pass that took no time, from an empty line or phrases without length, would
            // otherwise repeat forever.
            if (at == before)
                yield break;
        }
    }

    private void PlayBeat(string line, Section section)
    {
        var read = new Dictionary<string, List<(Track Track, Phrase Phrase)>>();
        List<(Track Track, Phrase Phrase)> Beat(string name)
        {
            if (!read.TryGetValue(name, out var rows))
            {
                if (!_beats.TryGetValue(name, out var texts))
                    throw new FormatException($"There is no beat '{name}'.");
                // Each beat is read once for a row and kept, because Sequence asks for its length
                // and the loop below for its steps.
                read[name] = rows = texts.ConvertAll(r => (FindTrack(r.Track), new Phrase(r.Text, section.BarSteps)));
            }
            return rows;
        }

        foreach (var (name, _, at) in Sequence(line, section, n => Beat(n).Max(static r => r.Phrase.Length)))
        {
            var rows = Beat(name);
            var length = rows.Max(static r => r.Phrase.Length);
            foreach (var (track, phrase) in rows)
            {
                // Shorter rows repeat under the longest one: one bar of hats sounds twice in a
                // beat of two bars.
                for (var offset = 0.0; offset < length; offset += phrase.Length)
                {
                    foreach (var step in phrase.Steps)
                        Add(track, section, at + offset + step.At, step, DrumPitch(track, step));
                }
            }
        }
    }

    private void PlayTrack(Track track, string line, Section section, Scale scale, ChordLine chords, int transpose)
    {
        var read = new Dictionary<string, Phrase>();
        Phrase Find(string name)
        {
            if (!read.TryGetValue(name, out var phrase))
            {
                // Kept only for this row, because the length of a phrase depends on the section's
                // bar.
                read[name] = phrase = new Phrase(
                    _phrases.GetValueOrDefault(name) ?? throw new FormatException($"There is no phrase '{name}'."),
                        section.BarSteps);
            }
            return phrase;
        }

        foreach (var (name, up, at) in Sequence(line, section, n => Find(n).Length))
        {
            foreach (var step in Find(name).Steps)
            {
                var when = at + step.At;
                switch (track.Reading)
                {
                    case "drum":
                        Add(track, section, when, step, DrumPitch(track, step));
                        break;
                    case "key":
                        // The tonic is taken in the octave that holds the register: register 57 in
                        // D gives 48 + 2 = 50. The "^" shift counts scale degrees, not semitones.
                        var tonic = track.Register / 12 * 12 + scale.Tonic;
                        Add(track, section, when, step,
                            tonic + scale.Semitones(step.Degree + up) + step.Shift + transpose);
                        break;
                    default:
                        Hold(track, section, when, step, scale, chords, transpose);
                        break;
                }
            }
        }
    }

    /// <summary>What is held while another chord comes starts anew with it, unless it belongs there, too, or soon ends.</summary>
    private void Hold(Track track, Section section, double at, Phrase.Step step, Scale scale, ChordLine chords, int transpose)
    {
        var (chord, end) = (chords.At(at), at + step.Length);
        foreach (var (change, next) in chords.Within(at, step.Length))
        {
            // The old chord goes on if all its notes belong to the new one over the same bass, as
            // from C to C7, or if less than a beat is left. It then remains the one that later
            // changes are compared with.
            if (next.Contains(chord) || end - change < section.BeatSteps)
                continue;
            // The part up to the change is struck with the old chord, and the rest starts there
            // with the new one. Each part is a note of its own and takes its own word.
            Strike(track, section, at, step with { Length = change - at }, scale, chord, transpose);
            (chord, at) = (next, change);
        }
        Strike(track, section, at, step with { Length = end - at }, scale, chord, transpose);
    }

    private void Strike(Track track, Section section, double at, Phrase.Step step, Scale scale, Chord chord, int transpose)
    {
        if (track.Reading != "root")
        {
            AddChord(track, section, at, step, chord, transpose);
            return;
        }
        // Only degree 1 follows the bass: over "F/A" it gives A, while 5 gives the C above F.
        var root = step.Degree == 1 ? chord.Bass : chord.Root;
        // The lowest such note at or above the register: for A (9) and register 40 it is 45. The
        // second "% 12" is needed because the first can be negative.
        var low = track.Register + ((root - track.Register) % 12 + 12) % 12;
        Add(track, section, at, step, low + chord.Degree(step.Degree, scale) + step.Shift + transpose);
    }

    /// <summary>"1 2 3" walk down the toms.</summary>
    private static double DrumPitch(Track track, Phrase.Step step) =>
        track.Register + step.Shift - 4 * (step.Degree - 1);

    private void AddChord(Track track, Section section, double at, Phrase.Step step, Chord chord, int transpose)
    {
        var notes = chord.Voice(_lastVoicing.GetValueOrDefault(track.Name), track.Register);
        _lastVoicing[track.Name] = notes;
        if (track.Reading == "tone")
        {
            // Degrees count through the voiced notes and go on an octave higher: with three notes,
            // 5 is the second one plus 12.
            var index = step.Degree - 1;
            Add(track, section, at, step,
                notes[index % notes.Length] + index / notes.Length * 12 + step.Shift + transpose);
            return;
        }
        for (var i = 0; i < notes.Length; i++)
            Add(track, section, at + i * track.Strum / section.StepLength, step, notes[i] + step.Shift + transpose);
    }

    private void Add(Track track, Section section, double at, Phrase.Step step, double pitch)
    {
        // Notes starting at the section's end or later are dropped before they take a word; those
        // that start earlier may ring on past it.
        if (at >= section.Bars * section.BarSteps - 0.001)
            return;
        var swing = Number(_song.Header.GetValueOrDefault("swing", "0")) / 100;
        var odd = at % 2;
        // Only whole odd steps are delayed: with swing 20, step 3 moves to 3.2, while 3.5, the
        // second stroke of a roll, stays.
        var swung = odd is >= 0.999 and < 1.001 ? at + swing : at;
        var time = section.Start + swung * section.StepLength;
        // Players lean on the beat and never strike twice alike.
        var chance = new Noise(Noise.Seed(track.Name) ^ (uint)(time * 1000) * 31);
        // In 4/4, step 4 is on the beat and gains 0.04, step 2 stays as it is, and step 3 loses
        // 0.05.
        var lean = at % section.BeatSteps < 0.01 ? 0.04 : at % 2 < 0.01 ? 0 : -0.05;
        var velocity = Clamp(step.Velocity + lean + chance.Next() * 0.045, 0.1, 1);
        var word = track.Lyrics.Count > 0 ? track.Lyrics.Dequeue() : null;
        track.Notes.Add(new Note(time, step.Length * section.StepLength * track.Gate, pitch, velocity)
        {
            GlideFrom = step.Slur ? _lastPitch.GetValueOrDefault(track.Name) : null,
            Word = word,
            Syllable = word == null ? null : Sounds(word),
        });
        // Set after the note is built, so that a slur glides from the note before and not from
        // itself.
        _lastPitch[track.Name] = pitch;
    }
}
