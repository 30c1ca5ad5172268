namespace Composer.Charting;

/// <summary>
/// Finds the way through some stops that is the best as a whole: close to the tune, with turns that feel right for this skill.
/// </summary>
public sealed class Course(int level, bool isStill)
{
    /// <summary>From so many seconds between two notes on the wheel turns either way with ease.</summary>
    private const double EasyTurn = 0.3;
    private const double Inertia = 8;

    /// <summary>How far the wheel turns for a new colour at least: else it would not feel like one.</summary>
    private const int Change = 3;

    /// <summary>So many beats one colour is enough.</summary>
    private const int LongestColor = 4;

    /// <summary>Notes no farther apart than this are one pitch.</summary>
    private const double Same = 0.1;

    /// <summary>What should not be costs this much.</summary>
    private const double Fault = 4;

    private readonly Skill _skill = Skill.Levels[level];

    /// <summary>The best way to come to a place.</summary>
    private readonly record struct Arrival(double Cost, int From, int Way, double ColorSince);

    public void Lay(List<Stop> stops)
    {
        if (stops.Count == 0)
            return;
        var arrivals = new Arrival[stops.Count][];
        for (var i = 0; i < stops.Count; i++)
        {
            arrivals[i] = new Arrival[Place.All.Length];
            for (var to = 0; to < Place.All.Length; to++)
                arrivals[i][to] = Arrive(stops, arrivals, i, to);
        }
        var at = Array.IndexOf(arrivals[^1], arrivals[^1].MinBy(static a => a.Cost));
        for (var i = stops.Count - 1; i >= 0; at = arrivals[i--][at].From)
            stops[i].Place = Place.All[at];
    }

    private Arrival Arrive(List<Stop> stops, Arrival[][] arrivals, int index, int to)
    {
        var (stop, place) = (stops[index], Place.All[to]);
        var best = new Arrival(double.PositiveInfinity, 0, 0, stop.Time);
        if (!IsAllowed(stop, place))
            return best;
        // What stays on one pitch leaves the hand free to move.
        var isRepeated = index > 0 && Abs(stop.Height - stops[index - 1].Height) < Same;
        var tune = (isRepeated || stop.Moment.Role == ChartRole.Run ? 0.5 : 1.5) * Abs(place.Column - stop.Height);
        if (index == 0)
            return best with { Cost = tune };
        for (var from = 0; from < Place.All.Length; from++)
        {
            var before = arrivals[index - 1][from];
            if (double.IsPositiveInfinity(before.Cost))
                continue;
            // After a spin something new begins.
            var cost = before.Cost + tune + (!stop.IsFresh ? CostOfTurn(stops[index - 1], Place.All[from], before, stop, place)
                : Place.All[from].Color == place.Color ? Fault : 0);
            if (cost >= best.Cost)
                continue;
            var way = stop.IsFresh ? 0 : Place.All[from].WayTo(place);
            best = new Arrival(cost, from, way != 0 ? way : before.Way,
                Place.All[from].Color == place.Color ? before.ColorSince : stop.Time);
        }
        return best;
    }

    private bool IsAllowed(Stop stop, Place place) => isStill ? place == default
        : stop.IsFixed ? place == stop.Place
        : stop.Start != null || stop.Moment.Color is not { } color || color == place.Color;

    private double CostOfTurn(Stop last, Place from, Arrival before, Stop stop, Place to)
    {
        var (m, gap) = (stop.Moment, Min(4, stop.Time - last.Time));
        if (stop.Start != null)
            return IsHeldTo(from, to, gap) ? 0 : double.PositiveInfinity;
        var turn = Abs(from.WayTo(to));
        var most = Min(_skill.Reach, (int)Max(1, gap * _skill.Speed));
        var isNewThought = m.IsPressed && gap > m.BeatLength * 0.9;
        var wish = isNewThought ? most : m.IsPressed ? 2 : 1;
        if (level > 0 && m.Role != ChartRole.Run)
            wish++;
        var cost = Abs(turn - Min(wish, most)) + CostOfShape(last, from, stop, to);
        if (from.Color != to.Color)
        {
            cost += CostOfChange(m, turn, isNewThought);
            most = Max(most, Change);
        }
        else if (stop.Time - before.ColorSince > LongestColor * m.BeatLength)
        {
            cost += Fault;
        }
        // From edge to edge is a small turn, but it takes practice to see that.
        if (level < 2 && from.Color == to.Color && Abs(to.Column - from.Column) > Place.Cycle / 2)
            cost += 2 * Fault;
        // Fast runs go on as they began: a hand that trembles plays nothing.
        if (from.WayTo(to) * before.Way < 0)
            cost += Max(0, EasyTurn - gap) * Inertia;
        return cost + Fault * Max(0, turn - most);
    }

    /// <summary>Beginners hold still.</summary>
    private bool IsHeldTo(Place from, Place to, double seconds) =>
        from.Color == to.Color && Abs(to.Column - from.Column) <= Min(level, (int)(seconds * 3));

    private double CostOfChange(Moment m, int turn, bool isNewThought)
    {
        var isFree = isNewThought || m.Color != null;
        return (isFree ? 0 : m.Role == ChartRole.Run ? _skill.Loyal + 1 : _skill.Loyal)
            + (level < 3 ? Fault / 2 * Max(0, Change - turn) : 0);
    }

    /// <summary>What rises to the ear goes to the right, what falls to the left.</summary>
    private static double CostOfShape(Stop last, Place from, Stop stop, Place to)
    {
        if (last.Moment.Role != stop.Moment.Role || Abs(stop.Height - last.Height) < Same)
            return 0;
        var (heard, seen) = (Sign(stop.Height - last.Height), Sign(to.Column - from.Column));
        return heard == seen ? 0 : seen == 0 ? 1 : 5;
    }
}
