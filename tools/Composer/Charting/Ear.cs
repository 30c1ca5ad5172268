namespace Composer.Charting;

/// <summary>Hears what of a song's sound a chart may ask for.</summary>
public sealed class Ear(Song song, Recording sound)
{
    /// <summary>Before the first note the player hears the pulse.</summary>
    private const double FirstNote = 3;

    private const double HeardWithin = 0.0095;

    private const double Strum = 0.035;

    /// <summary>So much later than it begins a strummed chord or a soft syllable is heard at most.</summary>
    private const double Latest = 0.0225;

    private readonly Calm _calm = new(song, sound);

    /// <summary>How much more often each note of a tune is heard than covered.</summary>
    private readonly Dictionary<string, int> _clear = [];

    /// <summary>What a part of a section gives to the hands.</summary>
    public IEnumerable<Moment> Hear(ChartPart part, Section section) =>
        part.Voices.SelectMany(voice => Collect(voice, part.Role, section)).Select(AsHeard).OfType<Moment>();

    /// <summary>Whether this note is mostly covered when its tune comes again. To be asked once all is heard.</summary>
    public bool IsMostlyCovered(Moment moment) => moment.Motif != null && _clear[moment.Motif] <= 0;

    /// <summary>
    /// Not all is heard when it begins. What is covered by something else is not heard at all: nobody could play in time
    /// with it.
    /// </summary>
    private Moment? AsHeard(Moment moment)
    {
        var heard = sound.Onsets.Nearest(moment.Time);
        var isClear = heard > moment.Time - HeardWithin && heard < moment.Time + Latest;
        if (moment.Motif != null)
            _clear[moment.Motif] = _clear.GetValueOrDefault(moment.Motif) + (isClear ? 1 : -1);
        return !isClear ? null : heard < moment.Time + HeardWithin ? moment : moment with { Time = heard };
    }

    private IEnumerable<Moment> Collect(Track voice, ChartRole role, Section section)
    {
        var notes = Select(role, voice.NotesBetween(Max(FirstNote, section.Start), section.End), section).ToList();
        if (notes.Count == 0)
            yield break;
        var (low, high) = (notes.Min(static n => n.Pitch), notes.Max(static n => n.Pitch));
        var tunes = Enumerable.Range(0, section.Bars).Select(bar =>
            role is ChartRole.Tune or ChartRole.Hold ? Tunes.Describe(voice, section, bar) : null).ToArray();
        foreach (var note in notes)
        {
            var bar = (int)((note.Time - section.Start) / section.BarLength + 0.01);
            var step = (int)Round((note.Time - section.Start) / section.StepLength - bar * section.BarSteps);
            yield return new Moment
            {
                Time = note.Time,
                Length = note.Length,
                Velocity = AsWritten(note),
                Role = role,
                BeatLength = section.BeatLength,
                Strength = Moment.StrengthOf(note.Time, section),
                Bar = bar,
                Phrase = section.StartBar + bar / 2 * 2,
                // What has no pitch goes from side to side.
                Height = high - low < 3 ? (bar % 2 * 2 - 1) * 1.5 : 6 * (note.Pitch - low) / (high - low) - 3,
                Room = _calm.RoomAt(note.Time, section),
                Motif = tunes[bar] is { } tune ? $"{tune} at {step}" : null,
            };
        }
    }

    /// <summary>Hard, soft or neither: players never strike twice alike, but a tune that comes again is the same tune.</summary>
    private static double AsWritten(Note note) => note.IsHard ? 1 : note.Velocity > 0.63 ? 0.76 : 0.5;

    private static IEnumerable<Note> Select(ChartRole role, List<Note> notes, Section section) => role switch
    {
        ChartRole.Scratch => Runs(notes, section).Where(run => run.Length > section.BeatLength * 0.8),
        ChartRole.Spin => Runs(notes, section).Select(run => LastBar(run, section)),
        _ => Chords(notes),
    };

    /// <summary>A spin lasts a bar at most: the wheel comes to rest after that.</summary>
    private static Note LastBar(Note note, Section section)
    {
        var length = Min(note.Length, section.BarLength);
        var start = Round((note.Time + note.Length - length - section.Start) / section.BeatLength)
            * section.BeatLength + section.Start;
        return note with { Time = start, Length = note.Time + note.Length - start };
    }

    /// <summary>What is struck together or strummed, as its highest note.</summary>
    private static IEnumerable<Note> Chords(IEnumerable<Note> notes)
    {
        Note? open = null;
        foreach (var note in notes)
        {
            if (open is { } chord && note.Time - chord.Time < Strum)
            {
                open = chord with
                {
                    Pitch = Max(chord.Pitch, note.Pitch),
                    Velocity = Max(chord.Velocity, note.Velocity),
                };
                continue;
            }
            if (open != null)
                yield return open.Value;
            open = note;
        }
        if (open != null)
            yield return open.Value;
    }

    /// <summary>Strokes that follow each other closely, as one long note.</summary>
    private static IEnumerable<Note> Runs(IEnumerable<Note> notes, Section section)
    {
        Note? run = null;
        foreach (var note in notes)
        {
            if (run is { } open && note.Time - open.Time - open.Length < section.BeatLength * 0.6)
            {
                run = open with { Length = note.Time + note.Length - open.Time };
                continue;
            }
            if (run != null)
                yield return run.Value;
            run = note;
        }
        if (run != null)
            yield return run.Value;
    }
}
