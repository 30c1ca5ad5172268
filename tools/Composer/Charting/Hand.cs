using Zelk.Chart;
using ChartNote = Zelk.Chart.Note;

namespace Composer.Charting;

/// <summary>
/// Lays moments on the track so that the hand flows. High notes lie on the right, low ones on the left. First come the tunes:
/// what comes again lies where it lay. Then all that sounds between their notes is caught on the way from one to the next.
/// </summary>
/// <param name="isStill">The wheel is never turned.</param>
public sealed class Hand(int level, bool isStill)
{
    private const double RestAfterSwing = 0.24;

    private readonly Skill _skill = Skill.Levels[level];
    private readonly List<ChartNote> _notes = [];
    private int _direction = 1;

    public static ChartNote Note(double time, int type, Place place = default, int variant = 0) => new()
    {
        tick = time.ToTrackTick(),
        type = (byte)type,
        colorIndex = (byte)place.Color,
        column = (sbyte)place.Column,
        unfilteredSize = (byte)variant,
    };

    public List<ChartNote> Play(List<Moment> moments)
    {
        var stops = ListStops(moments);
        var course = new Course(level, isStill);
        var tune = stops.FindAll(static s => s.Moment.Role != ChartRole.Run);
        course.Lay(tune);
        Recall(tune);
        course.Lay(tune);
        foreach (var stop in tune)
            stop.IsFixed = true;
        course.Lay(stops);
        Write(moments, stops);
        return _notes;
    }

    private List<Stop> ListStops(List<Moment> moments)
    {
        var stops = new List<Stop>();
        for (var i = 0; i < moments.Count; i++)
        {
            var m = moments[i];
            if (m.IsSwing)
                continue;
            var start = new Stop(m, m.Time) { Height = m.Height, IsFresh = i > 0 && moments[i - 1].IsSwing };
            stops.Add(start);
            if (!m.IsHeld)
                continue;
            var next = i + 1 < moments.Count ? moments[i + 1] : m with { Time = double.MaxValue };
            // Held notes lead towards the next one.
            stops.Add(new Stop(m, Min(m.End, next.Time - _skill.Gap)) { Height = next.IsSwing ? m.Height : next.Height, Start = start });
        }
        return stops;
    }

    /// <summary>Each note of a tune that comes again lies where it lay first.</summary>
    private static void Recall(List<Stop> tune)
    {
        var first = new Dictionary<string, Stop>();
        foreach (var stop in tune.Where(static s => s.Moment.Motif != null && s.Start == null))
        {
            if (first.TryAdd(stop.Moment.Motif!, stop))
                continue;
            stop.Place = first[stop.Moment.Motif!].Place;
            stop.IsFixed = first[stop.Moment.Motif!].IsFixed = true;
        }
    }

    private void Write(List<Moment> moments, List<Stop> stops)
    {
        var next = 0;
        var last = default(Place);
        for (var i = 0; i < moments.Count; i++)
        {
            var m = moments[i];
            if (m.IsSwing)
            {
                Swing(m, i + 1 < moments.Count ? moments[i + 1] : m with { Time = double.MaxValue });
                continue;
            }
            var place = stops[next++].Place;
            if (place.Column != last.Column)
                _direction = Sign(place.Column - last.Column);
            last = place;
            if (m.IsHeld)
            {
                var end = stops[next++];
                _notes.Add(Note(m.Time, ChartNote.FreestyleSectionStart, place));
                _notes.Add(Note(end.Time, ChartNote.SectionContinuationCode, last = end.Place, level >= 2 ? 2 : 0));
            }
            else
            {
                Catch(m, place);
            }
        }
    }

    private void Catch(Moment m, Place place)
    {
        _notes.Add(Note(m.Time, m.IsPressed ? ChartNote.ColoredNoteToHit : ChartNote.NormalNoteCode, place));
        // The best catch both colours at once.
        if (m.IsPressed && (level == 5 || (level == 4 && m.Strength == 4)) && place.Column != 0)
            _notes.Add(Note(m.Time, ChartNote.NormalNoteCode,
                new Place(place.Column - Sign(place.Column) * Place.Cycle / 2, 1 - place.Color)));
    }

    private void Swing(Moment m, Moment next)
    {
        var spin = _direction > 0 ? ChartNote.PositiveSpinCode : ChartNote.NegativeSpinCode;
        _notes.Add(Note(m.Time, m.Role == ChartRole.Scratch ? ChartNote.ScratchSectionStartCode : spin));
        // A press right after a spin catches the wheel. Before anything else the hand has to find its place again.
        var isCaught = m.Role != ChartRole.Scratch && (next.IsPressed || next.IsHeld) && next.Time - m.End < 0.3;
        if (!isCaught)
            _notes.Add(Note(Min(m.End, next.Time - RestAfterSwing), ChartNote.SectionContinuationCode));
        _direction = -_direction;
    }
}
