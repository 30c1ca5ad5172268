using Composer.Charting;
using ChartNote = Zelk.Chart.Note;

namespace Composer.Measuring;

/// <summary>What a chart asks of a player's hands, and how well it follows its music.</summary>
public sealed class ChartFigures
{
    /// <summary>Of the wheel, in degrees.</summary>
    private const double ColumnWidth = 3.75;

    /// <summary>How far from its middle a note is still met by a hand that turns as little as it can, in columns.</summary>
    private const double Met = 1.5;

    /// <summary>From so many columns on a player says that there was something to turn.</summary>
    private const double Turn = 2;

    /// <summary>In seconds: what a hand can play for a moment it must play for as long as this.</summary>
    private const double Stretch = 8;

    private const double LongPart = 6;

    public ChartFigures(Song song, List<ChartNote> notes, Recording sound)
    {
        var length = (notes[^1].tick - notes[0].tick).ToSeconds();
        var struck = notes.FindAll(static n => !n.IsSectionContinuation && !n.IsDrumHitExtension);
        var times = struck.ConvertAll(static n => n.tick.ToSeconds());
        NotesPerSecond = struck.Count / length;
        PressesPerSecond = struck.Count(static n => n.IsColoredNoteToHit || n.IsFreestyleSection || n.IsDrumHit) / length;
        Densest = times.Max(t => times.Count(other => other >= t && other < t + Stretch)) / Stretch;
        LongestEmpty = Enumerable.Range(1, notes.Count - 1)
            .Max(i => notes[i].tick.ToSeconds() - notes[i - 1].tick.ToSeconds());
        Kinds = [.. KindsOf.Select(isKind => 100.0 * struck.Count(n => isKind(n)) / struck.Count)];

        var wheel = WheelNotes(notes);
        MeasureTurns(wheel, length);
        MeasureColors(wheel);
        MeasureRhythm(song, times);
        Loudness = Correlate([.. song.Sections.Where(static s => s.End - s.Start > LongPart).Select(s =>
            (sound.FullnessOf(s), times.Count(t => t >= s.Start - 0.01 && t < s.End - 0.01) / (s.End - s.Start)))]);
        (Returning, SamePlace) = ReturningTunes.Count(song, wheel);
        Accents = MeasureAccents(song, notes);
    }

    /// <summary>Match, tap, beat, hold, spin, scratch.</summary>
    private static readonly Predicate<ChartNote>[] KindsOf =
    [
        static n => n.IsNormalNote, static n => n.IsColoredNoteToHit, static n => n.IsDrumHit, static n => n.IsFreestyleSection,
        static n => n.IsSpinner, static n => n.IsScratchSection,
    ];

    public double NotesPerSecond { get; }
    public double PressesPerSecond { get; }

    /// <summary>Notes a second where there are most.</summary>
    public double Densest { get; }

    public double LongestEmpty { get; }

    /// <summary>In percent, in the order of <see cref="KindsOf"/>.</summary>
    public double[] Kinds { get; }

    /// <summary>Degrees a second of a hand that turns no farther than it must: on average, 95 % of the time below, most.</summary>
    public (double Mean, double Usual, double Most) LeastWheel { get; private set; }

    /// <summary>The same of a hand that aims at the middle of each note.</summary>
    public (double Mean, double Usual, double Most) Wheel { get; private set; }

    public double TurnsBackPerSecond { get; private set; }

    /// <summary>Percent of the notes for which there is something to turn.</summary>
    public double NeedTurn { get; private set; }

    /// <summary>Percent of the changes of colour at which the wheel hardly turns.</summary>
    public double ChangesWithoutTurn { get; private set; }

    public double LongestInOneColor { get; private set; }

    /// <summary>Percent of the bars that have the rhythm that most have.</summary>
    public double CommonestRhythm { get; private set; }

    /// <summary>So many bars in a row have the same rhythm.</summary>
    public int LongestRhythm { get; private set; }

    public int Rhythms { get; private set; }

    /// <summary>How closely the number of notes follows how loud the parts are, from -1 to 1.</summary>
    public double Loudness { get; }

    /// <summary>Percent of the accents of leading tunes that the chart asks for.</summary>
    public double Accents { get; }

    /// <summary>Notes in bars that come again.</summary>
    public int Returning { get; }

    /// <summary>Those of them that lie where they lay.</summary>
    public int SamePlace { get; }

    /// <summary>How hard the chart is: what songs show as its rating.</summary>
    public int Rating => (int)Round(5.4 * Sqrt(Densest + PressesPerSecond + Wheel.Mean / 10) - 7);

    /// <summary>One for each time: a second note at the same place of the wheel asks for nothing more.</summary>
    private static List<PlayedNote> WheelNotes(List<ChartNote> notes)
    {
        var wheel = new List<PlayedNote>();
        foreach (var n in notes.Where(static n => n.IsColoredNote || n.IsFreestyleSection)
            .OrderBy(static n => n.tick.ToSeconds()).ThenBy(static n => n.IsNormalNote))
        {
            if (wheel.Count == 0 || n.tick.ToSeconds() - wheel[^1].Time > 0.005)
                wheel.Add(new PlayedNote(n.tick.ToSeconds(), new Place(n.column, n.colorIndex)));
        }
        return wheel;
    }

    private void MeasureTurns(List<PlayedNote> wheel, double length)
    {
        var (least, aimed) = (new List<(double Way, double Time)>(), new List<(double Way, double Time)>());
        var (angle, lastWay) = ((double)wheel[0].Place.Angle, 0);
        var (needed, back) = (0, 0);
        for (var i = 1; i < wheel.Count; i++)
        {
            var time = wheel[i].Time - wheel[i - 1].Time;
            var way = wheel[i - 1].Place.WayTo(wheel[i].Place);
            aimed.Add((Abs(way), time));
            if (Abs(way) >= Turn)
                needed++;
            if (way * lastWay < 0)
                back++;
            if (way != 0)
                lastWay = way;
            var far = IEEERemainder(wheel[i].Place.Angle - angle, Place.Cycle);
            var step = Abs(far) <= Met ? 0 : far - Sign(far) * Met;
            angle += step;
            least.Add((Abs(step), time));
        }
        (LeastWheel, Wheel) = (Speeds(least, length), Speeds(aimed, length));
        (TurnsBackPerSecond, NeedTurn) = (back / length, 100.0 * needed / aimed.Count);
    }

    private static (double, double, double) Speeds(List<(double Way, double Time)> turns, double length)
    {
        var speeds = turns.Select(static t => t.Way / t.Time * ColumnWidth).Order().ToList();
        return (turns.Sum(static t => t.Way) * ColumnWidth / length, speeds[(int)(speeds.Count * 0.95)], speeds[^1]);
    }

    private void MeasureColors(List<PlayedNote> wheel)
    {
        var (changes, still, since) = (0, 0, wheel[0].Time);
        for (var i = 1; i < wheel.Count; i++)
        {
            LongestInOneColor = Max(LongestInOneColor, wheel[i].Time - since);
            if (wheel[i].Place.Color == wheel[i - 1].Place.Color)
                continue;
            since = wheel[i].Time;
            changes++;
            if (Abs(wheel[i - 1].Place.WayTo(wheel[i].Place)) < Turn)
                still++;
        }
        ChangesWithoutTurn = 100.0 * still / Max(1, changes);
    }

    private void MeasureRhythm(Song song, List<double> times)
    {
        var bars = new List<string>();
        foreach (var section in song.Sections)
        {
            for (var bar = 0; bar < section.Bars; bar++)
            {
                var start = section.Start + bar * section.BarLength;
                bars.Add(string.Join(' ', times.Where(t => t >= start - 0.02 && t < start + section.BarLength - 0.02)
                    .Select(t => (int)Round((t - start) / section.StepLength)).Distinct()));
            }
        }
        var counts = bars.Where(static b => b != "").CountBy(static b => b).ToList();
        (Rhythms, CommonestRhythm) = (counts.Count, 100.0 * counts.Max(static c => c.Value) / counts.Sum(static c => c.Value));
        for (int i = 0, run = 0; i < bars.Count; i++)
        {
            run = i > 0 && bars[i] != "" && bars[i] == bars[i - 1] ? run + 1 : 1;
            LongestRhythm = Max(LongestRhythm, run);
        }
    }

    private static double MeasureAccents(Song song, List<ChartNote> notes)
    {
        const double Near = 0.025;
        var wheel = notes.FindAll(static n => !n.IsAnyDrumType);
        var (accents, asked) = (0, 0);
        foreach (var section in song.Sections)
        {
            var tune = section.Chart.Find(static p => p.Role == ChartRole.Tune)?.Voices[0];
            foreach (var accent in tune?.NotesBetween(section.Start, section.End).Where(static n => n.IsHard) ?? [])
            {
                var last = wheel.FindLastIndex(n => n.tick.ToSeconds() < accent.Time + Near);
                // Nothing is asked before the first note, nor while something is held, spun or scratched.
                if (last < 0 || (wheel[last].IsSectionStarter && wheel[last].tick.ToSeconds() < accent.Time - Near))
                    continue;
                accents++;
                if (wheel[last].tick.ToSeconds() > accent.Time - Near)
                    asked++;
            }
        }
        return 100.0 * asked / Max(1, accents);
    }

    private static double Correlate(List<(double X, double Y)> points)
    {
        if (points.Count < 2)
            return 0;
        var (x, y) = (points.Average(static p => p.X), points.Average(static p => p.Y));
        var (xx, yy) = (points.Sum(p => Pow(p.X - x, 2)), points.Sum(p => Pow(p.Y - y, 2)));
        return xx * yy == 0 ? 0 : points.Sum(p => (p.X - x) * (p.Y - y)) / Sqrt(xx * yy);
    }
}
