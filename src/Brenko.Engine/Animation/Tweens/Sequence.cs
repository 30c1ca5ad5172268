namespace Brenko.Engine;

/// <summary>
/// Tweens and calls, one after the other and side by side. A call that pauses the sequence stops it right there: what
/// comes later waits for <see cref="Tween.Play"/>.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly record struct Step(float Start, Tween? Tween, Action? Call);

    private readonly List<Step> _steps = [];
    private float _lastStart;
    private int _next;

    /// <summary>Adds a tween at the present end.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that starts together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float at, Tween tween) => Add(new Step(at, tween, null), tween.Duration);

    public Sequence Wait(float seconds)
    {
        Duration += seconds;
        return this;
    }

    /// <summary>Adds a call at the present end.</summary>
    public Sequence Call(Action call) => CallAt(Duration, call);

    public Sequence CallAt(float at, Action call) => Add(new Step(at, null, call), 0f);

    private protected override void Show(float time)
    {
        while (_next < _steps.Count && _steps[_next].Start <= time)
        {
            var step = _steps[_next++];
            if (step.Call is null) continue;
            MoveTweens(step.Start, _next);
            step.Call();
            if (IsComplete) return;
            if (!IsPaused) continue;
            Time = step.Start;
            return;
        }
        MoveTweens(time, _next);
    }

    /// <summary>Takes all tweens before that place to the time.</summary>
    private void MoveTweens(float time, int before)
    {
        for (var i = 0; i < before; i++)
        {
            if (_steps[i].Tween is not { IsComplete: false } tween) continue;
            tween.MoveTo(time - _steps[i].Start);
            if (!tween.IsComplete && tween.Time >= tween.Duration) tween.Finish();
        }
    }

    /// <summary>Keeps the steps in order of their start, and those of one moment in the order in which they came.</summary>
    private Sequence Add(in Step step, float seconds)
    {
        var start = step.Start;
        var place = _steps.FindIndex(s => s.Start > start);
        _steps.Insert(place < 0 ? _steps.Count : place, step);
        _lastStart = start;
        Duration = MathF.Max(Duration, start + seconds);
        return this;
    }
}
