using ChartNote = Zelk.Chart.Note;

namespace Composer.Charting;

/// <summary>
/// Writes the chart of one difficulty: takes what sounds, keeps what hands of this skill can play, tunes before all else and
/// the strongest first, and lets <see cref="Hand"/> lay it on the track.
/// </summary>
public sealed class Charter(Song song, Recording sound, int level)
{
    private const double SoftStroke = 0.55;

    /// <summary>So long after a press the other hand of a beginner strikes nothing.</summary>
    private const double OneHand = 0.2;

    private readonly Skill _skill = Skill.Levels[level];

    /// <summary>The first tune of each section, the second of each, and so on.</summary>
    private readonly List<List<Moment>> _tunes = [];

    private readonly List<Moment> _moves = [], _runs = [], _strokes = [];

    /// <summary>What is chosen of all that, for each hand.</summary>
    private readonly List<Moment> _wheel = [], _beats = [];

    public List<ChartNote> Write()
    {
        Hear();
        Choose();
        new LongMoves(level).Choose(_wheel);
        ChoosePresses();
        var isStill = song.Header.ContainsKey("still");
        if (level < 2 && !isStill)
            Answers.Color(_wheel);
        var notes = new Hand(level, isStill).Play(_wheel);
        AddBeats(notes);
        notes.Sort(ChartNote.CompareNotes);
        return notes;
    }

    private void Hear()
    {
        var ear = new Ear(song, sound);
        foreach (var section in song.Sections)
        {
            var tune = 0;
            foreach (var part in section.Chart.Where(p => p.From <= level && level <= p.To))
            {
                var isTune = part.Role is ChartRole.Tune or ChartRole.Tap;
                if (isTune && tune == _tunes.Count)
                    _tunes.Add([]);
                var into = isTune ? _tunes[tune++] : part.Role == ChartRole.Run ? _runs : part.Role == ChartRole.Beats ? _strokes : _moves;
                into.AddRange(ear.Hear(part, section).Where(IsAskedFor));
            }
        }
        // Who knows a tune by heart expects what was asked the first time.
        foreach (var tune in _tunes)
            tune.RemoveAll(ear.IsMostlyCovered);
    }

    private void Choose()
    {
        var times = new SortedSet<double>();
        Keep(_moves, times, _wheel, WheelGap);
        var swings = _wheel.FindAll(static m => m.IsSwing);
        foreach (var voices in _tunes.Append(_runs))
            voices.RemoveAll(m => swings.Exists(swing => IsUnder(m, swing)));
        // Nobody misses the one on which a bar begins. Then the first tune leads, others answer where it is silent, and what
        // sounds between them is caught on the way.
        foreach (var tune in _tunes)
            Keep(tune.Where(static m => m.IsAccent && m.Strength == 4), times, _wheel, WheelGap);
        foreach (var voices in _tunes.Append(_runs))
            Keep(voices, times, _wheel, WheelGap);
        if (level == 0)
            new Variety(song, _skill.Burst * Calm.Least).Bring(_wheel, [.. _tunes.SelectMany(static tune => tune)]);
        Keep(_strokes, [], _beats, m => _skill.BeatGap * m.Room);
    }

    /// <summary>While the wheel spins or is scratched, nothing else is asked of it.</summary>
    private bool IsUnder(Moment m, Moment swing) => m.Time > swing.Time - _skill.Gap && m.Time < swing.End - 0.03;

    /// <summary>From Hard on the hand can follow a whole tune. What lies around it gets denser in every second bar only.</summary>
    private double WheelGap(Moment m) =>
        (m.Bar % 2 == 1 || (level >= 2 && m.Role != ChartRole.Run) ? _skill.Burst : _skill.Gap) * m.Room;

    /// <summary>Whose second hand is new to the drum does not look for the soft strokes between the others.</summary>
    private bool IsAskedFor(Moment moment) =>
        moment.Role != ChartRole.Beats || level > 2 || moment.Velocity > SoftStroke;

    /// <summary>The strongest first, each with room around it.</summary>
    private void Keep(IEnumerable<Moment> from, SortedSet<double> times, List<Moment> into, Func<Moment, double> gapOf)
    {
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
            // What singers lean on goes before the beat.
            ChartRole.Tune when m.IsAccent => 7,
            ChartRole.Tune or ChartRole.Tap => 2,
            _ => 0,
        };

    /// <summary>The accents of tunes are pressed, as often as the hand can.</summary>
    private void ChoosePresses()
    {
        var pressed = _wheel.FindAll(static m => m.Role == ChartRole.Tap);
        var times = new SortedSet<double>(_wheel.Where(static m => m.IsHeld).Select(static m => m.Time));
        Keep(_wheel.Where(IsPressable), times, pressed, _ => _skill.PressGap);
        foreach (var m in pressed)
            m.IsPressed = true;
    }

    /// <summary>What is hard, lies on a beat, or comes after a rest.</summary>
    private bool IsPressable(Moment m, int index) => m.Role is ChartRole.Tune or ChartRole.Hold && !m.IsMove
        && (m.IsAccent || m.Strength >= 3 || index == 0 || m.Time - _wheel[index - 1].Time > m.BeatLength * 0.9);

    private void AddBeats(List<ChartNote> notes)
    {
        var presses = notes.Where(static n => !n.IsNormalNote && !n.IsSectionContinuation)
            .Select(static n => n.tick.ToSeconds()).ToArray();
        for (var i = 0; i < _beats.Count; i++)
        {
            var beat = _beats[i];
            if (level < 2 && presses.Any(t => Abs(t - beat.Time) < OneHand))
                continue;
            notes.Add(Hand.Note(beat.Time, ChartNote.DrumStartCode));
            var next = i + 1 < _beats.Count ? _beats[i + 1].Time : double.MaxValue;
            var end = Min(beat.End, next - _skill.BeatGap);
            if (level >= 2 && beat.Length > beat.BeatLength * 1.4 && end - beat.Time > beat.BeatLength * 0.9)
                notes.Add(Hand.Note(end, ChartNote.DrumEndCode));
        }
    }
}
