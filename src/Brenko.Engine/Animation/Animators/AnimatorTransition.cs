namespace Brenko.Engine;

/// <summary>A way from one state to another, with the conditions under which it is taken.</summary>
public sealed class AnimatorTransition
{
    private enum Test { On, Off, Above, Below, Equal }

    private readonly record struct Condition(int Parameter, Test Test, float Value);

    private readonly AnimatorController _controller;
    private readonly List<Condition> _conditions = [];
    private float? _exitTime;

    internal AnimatorTransition(AnimatorController controller, AnimatorState next, float fade) =>
        (_controller, Next, Fade) = (controller, next, fade);

    internal AnimatorState Next { get; }

    internal float Fade { get; }

    /// <summary>A switch is on, a trigger was set, a number is not 0.</summary>
    public AnimatorTransition When(string parameter) => Add(parameter, Test.On, 0f);

    public AnimatorTransition WhenNot(string parameter) => Add(parameter, Test.Off, 0f);

    public AnimatorTransition WhenAbove(string parameter, float value) => Add(parameter, Test.Above, value);

    public AnimatorTransition WhenBelow(string parameter, float value) => Add(parameter, Test.Below, value);

    public AnimatorTransition WhenEqual(string parameter, int value) => Add(parameter, Test.Equal, value);

    /// <summary>Only once that share of the clip has played: 1 is its end.</summary>
    public AnimatorTransition After(float share = 1f)
    {
        _exitTime = share;
        return this;
    }

    internal bool IsOpen(ReadOnlySpan<float> parameters, float normalizedTime)
    {
        if (normalizedTime < (_exitTime ?? (_conditions.Count == 0 ? 1f : 0f))) return false;
        foreach (var condition in _conditions)
            if (!Holds(condition, parameters[condition.Parameter])) return false;
        return true;
    }

    /// <summary>It hangs on a trigger, so that it may lead back into the state that it starts from.</summary>
    internal bool HasTrigger()
    {
        foreach (var condition in _conditions)
            if (IsTrigger(condition)) return true;
        return false;
    }

    internal void UseTriggers(Span<bool> used)
    {
        foreach (var condition in _conditions)
            if (IsTrigger(condition)) used[condition.Parameter] = true;
    }

    private static bool Holds(in Condition condition, float value) => condition.Test switch
    {
        Test.On => value != 0f,
        Test.Off => value == 0f,
        Test.Above => value > condition.Value,
        Test.Below => value < condition.Value,
        _ => value == condition.Value,
    };

    private bool IsTrigger(in Condition condition) =>
        _controller.Parameters[condition.Parameter].Type == AnimatorParameter.Kind.Trigger;

    private AnimatorTransition Add(string parameter, Test test, float value)
    {
        _conditions.Add(new Condition(_controller.Require(parameter), test, value));
        return this;
    }
}
