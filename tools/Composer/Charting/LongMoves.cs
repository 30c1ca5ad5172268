namespace Composer.Charting;

/// <summary>
/// Decides which long notes of a tune are held, and for which the wheel spins. Meanwhile nothing else is asked of it.
/// </summary>
public sealed class LongMoves(int level)
{
    private const double Shortest = 0.5;

    /// <summary>So many beats are played after a long move before a long note is held again.</summary>
    private const int BeatsBetween = 4;

    /// <summary>Where the music is full, each second long note is danced instead of held.</summary>
    private const int Dance = 2;

    private readonly double _gap = Skill.Levels[level].Gap;

    /// <summary>A tune that comes again is held and danced as it was.</summary>
    private readonly Dictionary<string, Move> _known = [];

    /// <summary>So many could be danced until now.</summary>
    private int _danceable;

    private enum Move { None, Hold, Dance }

    public void Choose(List<Moment> wheel)
    {
        var rest = double.MinValue;
        for (var i = 0; i < wheel.Count; i++)
        {
            var m = wheel[i];
            if (m.IsSwing)
                rest = m.End + BeatsBetween * m.BeatLength;
            if (m.IsSwing || !IsLong(m))
                continue;
            var swing = wheel.Find(other => other.IsSwing && other.Time > m.Time)?.Time ?? double.MaxValue;
            var end = Min(m.End, swing - _gap);
            if (end - m.Time < Shortest)
                continue;
            var move = Recall(m) ?? Decide(m, rest, swing);
            if (m.Motif != null)
                _known[m.Motif] = move;
            if (move == Move.None)
                continue;
            (m.IsHeld, m.IsDanced) = (move == Move.Hold, move == Move.Dance);
            // What comes next needs room, too.
            var free = Max(end - 0.03, m.Time + Shortest + _gap);
            wheel.RemoveAll(other => !other.IsSwing && other.Time > m.Time && other.Time < free);
            rest = end + BeatsBetween * m.BeatLength;
        }
    }

    private Move? Recall(Moment m) => m.Motif != null && _known.TryGetValue(m.Motif, out var move) ? move : null;

    private Move Decide(Moment m, double rest, double swing)
    {
        if (m.Time < rest - 0.01)
            return Move.None;
        var canBeDanced = m.Role == ChartRole.Tune && m.Room <= 1 && swing > m.End + BeatsBetween * m.BeatLength;
        return canBeDanced && ++_danceable % Dance == 0 ? Move.Dance : Move.Hold;
    }

    /// <summary>Beginners only turn and press.</summary>
    private bool IsLong(Moment m) => m.Role == ChartRole.Hold
        || (level > 0 && m.Role == ChartRole.Tune && m.Length > m.BeatLength * 1.7 && m.Length > 0.8);
}
