using Zelk.Chart;
using ChartNote = Zelk.Chart.Note;

namespace Composer.Charting;

/// <summary>
/// Lays moments on the track so that the hand flows. High notes lie on the right, low ones on the left, so that a tune
/// that comes again is played the same way again. Eight columns are one turn through both colours: a note four columns
/// away in the other colour needs no turn at all. So colours are chosen by how far the wheel should turn.
/// </summary>
/// <param name="isStill">The wheel is never turned.</param>
public sealed class Hand(int level, bool isStill)
{
    private const int Cycle = 8;
    private const int Edge = 3;

    /// <summary>From so many seconds between two notes on the wheel turns either way with ease.</summary>
    private const double Calm = 0.3;
    private const double Inertia = 16;

    private const double RestAfterSwing = 0.24;

    /// <summary>How far even a beginner turns to change the colour.</summary>
    private const int Change = 3;

    private readonly Skill _skill = Skill.Levels[level];
    private readonly List<ChartNote> _notes = [];
    private int _column, _color, _way, _direction = 1, _heldCount, _tapCount, _phrase = -1;
    private double _lastTime = double.MinValue, _lastPress = double.MinValue;

    /// <summary>Beginners only turn and press.</summary>
    public static bool IsHeld(Moment m, int level) =>
        m.Role == ChartRole.Hold || (level > 0 && m.Role == ChartRole.Tune && m.Length > m.BeatLength * 1.7
            && m.Length > 0.8);

    public static ChartNote Note(double time, int type, int color = 0, int column = 0, int variant = 0) => new()
    {
        tick = time.ToTrackTick(),
        type = (byte)type,
        colorIndex = (byte)color,
        column = (sbyte)column,
        unfilteredSize = (byte)variant,
    };

    public List<ChartNote> Play(List<Moment> moments)
    {
        for (var i = 0; i < moments.Count; i++)
        {
            var m = moments[i];
            var next = i + 1 < moments.Count ? moments[i + 1] : m with { Time = double.MaxValue };
            var isHeld = IsHeld(m, level) && Min(m.End, next.Time - _skill.Gap) - m.Time > 0.5;
            // Now and then a long note is danced instead of held.
            if (m.IsSwing || (isHeld && m.Role == ChartRole.Tune && ++_heldCount % 3 == 0))
                Swing(m, next);
            else if (isHeld)
                Hold(m, next);
            else
                Catch(m);
        }
        return _notes;
    }

    private void Swing(Moment m, Moment next)
    {
        var spin = _direction > 0 ? ChartNote.PositiveSpinCode : ChartNote.NegativeSpinCode;
        _notes.Add(Note(m.Time, m.Role == ChartRole.Scratch ? ChartNote.ScratchSectionStartCode : spin));
        // A press right after a spin catches the wheel. Before anything else the hand has to find its place again.
        var isCaught = m.Role != ChartRole.Scratch && next.Role is (ChartRole.Tune or ChartRole.Tap or ChartRole.Hold)
            && next.Time - m.End < 0.3;
        if (!isCaught)
            _notes.Add(Note(Min(m.End, next.Time - RestAfterSwing), ChartNote.SectionContinuationCode));
        _direction = -_direction;
        _lastTime = double.MinValue;
    }

    private void Hold(Moment m, Moment next)
    {
        Turn(m, isAccent: true);
        var end = Min(m.End, next.Time - _skill.Gap);
        _notes.Add(Note(m.Time, ChartNote.FreestyleSectionStart, _color, _column));
        // Held notes lead towards the next one; beginners hold still.
        var way = level == 0 ? 0 : (int)Round(next.Height) - _column;
        _column += Sign(way) * Min(Abs(way), Min(level, (int)((end - m.Time) * 3)));
        _notes.Add(Note(end, ChartNote.SectionContinuationCode, _color, _column, level >= 2 ? 2 : 0));
        _lastTime = end;
        _lastPress = m.Time;
    }

    private void Catch(Moment m)
    {
        var isTap = IsPressed(m);
        _tapCount = isTap ? _tapCount + 1 : 0;
        Turn(m, isTap);
        _notes.Add(Note(m.Time, isTap ? ChartNote.ColoredNoteToHit : ChartNote.NormalNoteCode, _color, _column));
        if (isTap)
            _lastPress = m.Time;
        // The best catch both colours at once.
        if (isTap && (level == 5 || (level == 4 && m.Strength == 4)) && _column != 0)
            _notes.Add(Note(m.Time, ChartNote.NormalNoteCode, 1 - _color, _column - Sign(_column) * Cycle / 2));
        _lastTime = m.Time;
    }

    private bool IsPressed(Moment m)
    {
        if (m.Role != ChartRole.Tune)
            return m.Role == ChartRole.Tap;
        // Beginners need not press more than three times in a row.
        if (m.Time - _lastPress < _skill.PressGap - 0.002 || (level == 0 && _tapCount == 3))
            return false;
        return m.Velocity >= 0.88 || m.Strength >= 3 || m.Time - _lastTime > m.BeatLength * 0.9;
    }

    /// <summary>
    /// Takes the column and colour that come closest to the tune and to the turn that feels right here.
    /// </summary>
    private void Turn(Moment m, bool isAccent)
    {
        var gap = Min(4, m.Time - _lastTime);
        var most = isStill ? 0 : Min(_skill.Reach, (int)Max(1, gap * _skill.Speed));
        // A phrase whose colours are given begins where its tune lies, wherever the hand was.
        var isFresh = m.Color != null && m.Phrase != _phrase;
        _phrase = m.Phrase;
        var isNewThought = isAccent && gap > m.BeatLength * 0.9;
        var wish = isNewThought ? most : isAccent ? Min(2, most) : 1;
        var (best, bestWay, bestCost) = ((_column, _color), 0, double.MaxValue);
        for (var color = m.Color ?? 0; color <= (m.Color ?? 1); color++)
        {
            var farthest = isFresh ? Cycle / 2 : m.Color != null && color != _color ? Max(most, Change) : most;
            for (var column = -Edge; column <= Edge; column++)
            {
                var way = Wrap(column - _column + (color - _color) * Cycle / 2);
                var turn = Abs(way);
                // From edge to edge is a small turn, but it takes practice to see that.
                var isBehind = color == _color && Abs(column - _column) > Cycle / 2;
                if (turn > farthest || (isBehind && level < 2 && !isFresh))
                    continue;
                var cost = 1.5 * Abs(column - m.Height) + (isFresh ? 0 : Abs(turn - wish))
                    + (color != _color && !isNewThought ? _skill.Loyal : 0);
                // Fast runs go on as they began: a hand that trembles plays nothing.
                if (way * _way < 0 && gap < Calm)
                    cost += (Calm - gap) * Inertia;
                if (cost < bestCost)
                    (best, bestWay, bestCost) = ((column, color), way, cost);
            }
        }
        if (bestWay != 0)
            _way = bestWay;
        if (best.Item1 != _column)
            _direction = Sign(best.Item1 - _column);
        (_column, _color) = best;
    }

    private static int Wrap(int columns) => ((columns + Cycle / 2) % Cycle + Cycle) % Cycle - Cycle / 2;
}
