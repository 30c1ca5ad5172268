using Zelk.Chart;
using ChartNote = Zelk.Chart.Note;

namespace Composer.Charting;

/// <summary>
/// Lays moments on the track so that the hand flows: the wheel follows the tune up and down, never further or faster than
/// the skill allows. Eight columns are one turn through both colours, so every place of the wheel can be shown in blue or,
/// four columns away, in red.
/// </summary>
public sealed class Hand(Skill skill, int level)
{
    private const int Cycle = 8;
    private const int Edge = 3;

    private readonly List<ChartNote> _notes = [];
    private int _place, _color, _direction = 1;
    private double _lastTime = double.MinValue, _lastPress = double.MinValue;
    private Moment _last;

    public static bool IsHeld(Moment m, int level) =>
        m.Role == ChartRole.Hold || (m.Role == ChartRole.Tune && m.Length > m.BeatLength * (level == 0 ? 1.8 : 1.4) && m.Length > 0.65);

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
            var next = i + 1 < moments.Count ? moments[i + 1].Time : double.MaxValue;
            var m = moments[i];
            if (m.Role is ChartRole.Spin or ChartRole.Scratch)
                Swing(m, next);
            else if (IsHeld(m, level) && Min(m.End, next - skill.Gap) - m.Time > 0.4)
                Hold(m, next, i + 1 < moments.Count ? moments[i + 1].Pitch : m.Pitch);
            else
                Catch(m);
            _last = m;
        }
        return _notes;
    }

    private void Swing(Moment m, double next)
    {
        var spin = _direction > 0 ? ChartNote.PositiveSpinCode : ChartNote.NegativeSpinCode;
        _notes.Add(Note(m.Time, m.Role == ChartRole.Spin ? spin : ChartNote.ScratchSectionStartCode));
        // It ends with the next note, or by itself when that is far away.
        if (next - m.End > 0.3)
            _notes.Add(Note(m.End, ChartNote.SectionContinuationCode));
        _direction = -_direction;
        _lastTime = double.MinValue;
    }

    private void Hold(Moment m, double next, double nextPitch)
    {
        Move(m, accent: true);
        var column = Column(_place, _color);
        var end = Min(m.End, next - skill.Gap);
        _notes.Add(Note(m.Time, ChartNote.FreestyleSectionStart, _color, column));
        var bend = level == 0 || m.Length < 0.8 ? 0 : Sign(nextPitch - m.Pitch) * Min(level, 3);
        var target = Clamp(column + bend, -Edge, Edge);
        var releases = level >= 2;
        _notes.Add(Note(end, ChartNote.SectionContinuationCode, _color, target, releases ? 2 : 0));
        _place += target - column;
        _lastTime = end;
        _lastPress = m.Time;
    }

    private void Catch(Moment m)
    {
        var isTap = m.Role == ChartRole.Tune && m.Time - _lastPress >= skill.PressGap - 0.002 &&
            (m.Velocity >= 0.88 || m.Strength >= 3 || m.Time - _lastTime > m.BeatLength * 0.9);
        Move(m, isTap);
        _notes.Add(Note(m.Time, isTap ? ChartNote.ColoredNoteToHit : ChartNote.NormalNoteCode, _color, Column(_place, _color)));
        if (isTap)
            _lastPress = m.Time;
        _lastTime = m.Time;
    }

    /// <summary>Turns as the tune does, and takes the other colour when the track ends or a new thought begins.</summary>
    private void Move(Moment m, bool accent)
    {
        var rise = m.Voice == _last.Voice ? m.Pitch - _last.Pitch : 0;
        var wish = Abs(rise) switch { 0 => 0, <= 2 => 1, <= 4 => 2, <= 7 => 3, _ => 4 };
        var gap = Min(4, m.Time - _lastTime);
        var step = Min(wish, Min(skill.Reach, (int)Max(1, gap * skill.Speed)));
        _place += Sign(rise) * step;
        if (rise != 0)
            _direction = Sign(rise);
        var other = 1 - _color;
        var isNewThought = accent && gap > m.BeatLength * 0.9 && Abs(Column(_place, other)) <= Edge;
        if (isNewThought || Abs(Column(_place, _color)) > Edge)
            _color = other;
    }

    /// <summary>Where the wheel's place is seen in a colour, -3 to 4.</summary>
    private static int Column(int place, int color)
    {
        var column = ((place - color * Cycle / 2) % Cycle + Cycle) % Cycle;
        return column > Cycle / 2 ? column - Cycle : column;
    }
}
