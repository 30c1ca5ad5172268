using ChartNote = Zelk.Chart.Note;

namespace Composer.Charting;

/// <summary>
/// Writes the chart of one difficulty: takes what sounds, keeps what hands of this skill can play, the strongest first,
/// and lets <see cref="Hand"/> lay it on the track.
/// </summary>
public sealed class Charter(Song song, Onsets onsets, int level)
{
    /// <summary>Before the first note the player hears the pulse.</summary>
    private const double FirstNote = 3;

    private const double HeardWithin = 0.008;

    private const double Strum = 0.035;

    private const double SoftStroke = 0.55;

    private readonly Skill _skill = Skill.Levels[level];
    private readonly List<Moment> _wheel = [];
    private readonly List<Moment> _beats = [];

    public List<ChartNote> Write()
    {
        Choose();
        ClearForLongMoves();
        var isStill = song.Header.ContainsKey("still");
        if (level == 0 && !isStill)
            Answers.Color(_wheel);
        var notes = new Hand(level, isStill).Play(_wheel);
        AddBeats(notes);
        notes.Sort(ChartNote.CompareNotes);
        return notes;
    }

    private void Choose()
    {
        var wheel = new List<Moment>();
        var beats = new List<Moment>();
        foreach (var section in song.Sections)
        {
            foreach (var part in section.Chart.Where(p => p.From <= level && level <= p.To))
            {
                foreach (var moment in Collect(part, section).Where(IsAskedFor).Select(AsHeard).OfType<Moment>())
                    (part.Role == ChartRole.Beats ? beats : wheel).Add(moment);
            }
        }
        Keep(wheel, _wheel, m => m.Bar % 2 == 1 ? _skill.Burst : _skill.Gap);
        Keep(beats, _beats, _ => _skill.BeatGap);
    }

    /// <summary>Whose second hand is new to the drum does not look for the soft strokes between the others.</summary>
    private bool IsAskedFor(Moment moment) =>
        moment.Role != ChartRole.Beats || level > 2 || moment.Velocity > SoftStroke;

    /// <summary>
    /// A strummed chord is heard a little after its first string. What is covered by something else is not heard at
    /// all: nobody could play in time with it.
    /// </summary>
    private Moment? AsHeard(Moment moment)
    {
        if (onsets.DistanceFrom(moment.Time) < HeardWithin)
            return moment;
        var heard = onsets.Nearest(moment.Time);
        return Abs(heard - moment.Time) < Strum / 2 ? moment with { Time = heard } : null;
    }

    private static IEnumerable<Moment> Collect(ChartPart part, Section section)
    {
        foreach (var voice in part.Voices)
        {
            var notes = voice.Notes.FindAll(n =>
                n.Time >= Max(FirstNote, section.Start - 0.001) && n.Time < section.End - 0.001);
            if (notes.Count == 0)
                continue;
            var (low, high) = (notes.Min(static n => n.Pitch), notes.Max(static n => n.Pitch));
            foreach (var note in Select(part.Role, notes, section))
            {
                var bar = (int)((note.Time - section.Start) / section.BarLength + 0.01);
                yield return new Moment
                {
                    Time = note.Time,
                    Length = note.Length,
                    Velocity = note.Velocity,
                    Role = part.Role,
                    BeatLength = section.BeatLength,
                    Strength = Moment.StrengthOf(note.Time, section),
                    Bar = bar,
                    Phrase = section.StartBar + bar / 2 * 2,
                    // What has no pitch goes from side to side.
                    Height = high - low < 3 ? (bar % 2 * 2 - 1) * 1.5 : 6 * (note.Pitch - low) / (high - low) - 3,
                };
            }
        }
    }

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

    /// <summary>The strongest first, each with room around it.</summary>
    private void Keep(List<Moment> from, List<Moment> into, Func<Moment, double> gapOf)
    {
        var times = new SortedSet<double>();
        foreach (var moment in from.OrderByDescending(Weight).ThenBy(static m => m.Time))
        {
            var gap = gapOf(moment);
            if (times.GetViewBetween(moment.Time - gap + 0.002, moment.Time + gap - 0.002).Count > 0)
                continue;
            times.Add(moment.Time);
            into.Add(moment);
        }
        into.Sort(static (a, b) => a.Time.CompareTo(b.Time));
    }

    private double Weight(Moment m) =>
        m.Strength * _skill.Regular + m.Velocity * 2 + Min(1.5, m.Length / m.BeatLength) + m.Role switch
        {
            ChartRole.Spin or ChartRole.Scratch => 20,
            ChartRole.Hold => 3,
            ChartRole.Tune or ChartRole.Tap => 2,
            _ => 0,
        };

    /// <summary>While the wheel spins, is scratched or held, nothing else is asked of it.</summary>
    private void ClearForLongMoves()
    {
        foreach (var move in _wheel.FindAll(static m => m.IsSwing))
            _wheel.RemoveAll(m => m != move && m.Time > move.Time - _skill.Gap && m.Time < move.End - 0.03);
        foreach (var move in _wheel.FindAll(m => Hand.IsHeld(m, level)))
        {
            var swing = _wheel.Find(m => m.IsSwing && m.Time > move.Time);
            var end = swing.IsSwing ? Min(move.End, swing.Time) : move.End;
            if (_wheel.Contains(move))
                _wheel.RemoveAll(m => m.Time > move.Time && m.Time < end - 0.03);
        }
    }

    private void AddBeats(List<ChartNote> notes)
    {
        var presses = notes.Where(static n => !n.IsNormalNote && !n.IsSectionContinuation)
            .Select(static n => n.tick.ToSeconds()).ToArray();
        for (var i = 0; i < _beats.Count; i++)
        {
            var beat = _beats[i];
            if (level < 2 && presses.Any(t => Abs(t - beat.Time) < 0.2))
                continue;
            notes.Add(Hand.Note(beat.Time, ChartNote.DrumStartCode));
            var next = i + 1 < _beats.Count ? _beats[i + 1].Time : double.MaxValue;
            var end = Min(beat.End, next - _skill.BeatGap);
            if (level >= 2 && beat.Length > beat.BeatLength * 1.4 && end - beat.Time > beat.BeatLength * 0.9)
                notes.Add(Hand.Note(end, ChartNote.DrumEndCode));
        }
    }
}
