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

    private readonly Skill _skill = Skill.Levels[level];
    private readonly List<Moment> _wheel = [];
    private readonly List<Moment> _beats = [];

    public List<ChartNote> Write()
    {
        Choose();
        ClearForLongMoves();
        var hand = new Hand(_skill, level);
        var notes = hand.Play(_wheel);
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
            foreach (var part in section.Chart.Where(p => p.From <= level))
            {
                foreach (var moment in Collect(part, section).Where(IsHeard))
                    (part.Role == ChartRole.Beats ? beats : wheel).Add(moment);
            }
        }
        Keep(wheel, _wheel, _skill.Gap);
        Keep(beats, _beats, _skill.BeatGap);
    }

    /// <summary>Nobody can play in time with what is covered by something else.</summary>
    private bool IsHeard(Moment moment) => onsets.DistanceFrom(moment.Time) < HeardWithin;

    private static IEnumerable<Moment> Collect(ChartPart part, Section section)
    {
        foreach (var voice in part.Voices)
        {
            var notes = voice.Notes.Where(n => n.Time >= Max(FirstNote, section.Start - 0.001) && n.Time < section.End - 0.001);
            if (part.Role is ChartRole.Scratch or ChartRole.Spin)
            {
                foreach (var run in Runs(notes, section))
                    yield return Moment.From(run, voice, part.Role, section);
                continue;
            }
            foreach (var chord in notes.GroupBy(static n => Round(n.Time, 3)))
                yield return Moment.From(chord.MaxBy(static n => n.Pitch), voice, part.Role, section);
        }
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
    private void Keep(List<Moment> from, List<Moment> into, double gap)
    {
        var times = new SortedSet<double>();
        foreach (var moment in from.OrderByDescending(Weight).ThenBy(static m => m.Time))
        {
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
            ChartRole.Tune => 2,
            _ => 0,
        };

    /// <summary>While the wheel spins, is scratched or held, nothing else is asked of it.</summary>
    private void ClearForLongMoves()
    {
        for (var i = 0; i < _wheel.Count; i++)
        {
            var move = _wheel[i];
            if (move.Role is ChartRole.Spin or ChartRole.Scratch)
                _wheel.RemoveAll(m => m != move && m.Time > move.Time - _skill.Gap && m.Time < move.End - 0.03);
            else if (Hand.IsHeld(move, level))
                _wheel.RemoveAll(m => m.Time > move.Time && m.Time < move.End - 0.03);
            i = _wheel.IndexOf(move);
        }
    }

    private void AddBeats(List<ChartNote> notes)
    {
        var presses = notes.Where(static n => !n.IsNormalNote && !n.IsSectionContinuation).Select(static n => n.tick.ToSeconds()).ToArray();
        for (var i = 0; i < _beats.Count; i++)
        {
            var beat = _beats[i];
            if (!_skill.BothHands && presses.Any(t => Abs(t - beat.Time) < 0.2))
                continue;
            notes.Add(Hand.Note(beat.Time, ChartNote.DrumStartCode));
            var next = i + 1 < _beats.Count ? _beats[i + 1].Time : double.MaxValue;
            var end = Min(beat.End, next - _skill.BeatGap);
            if (level >= 2 && beat.Length > beat.BeatLength * 1.4 && end - beat.Time > beat.BeatLength * 0.9)
                notes.Add(Hand.Note(end, ChartNote.DrumEndCode));
        }
    }
}
