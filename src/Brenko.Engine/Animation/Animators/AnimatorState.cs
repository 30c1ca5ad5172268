namespace Brenko.Engine;

/// <summary>A state of an animator: a clip that runs, and the ways out.</summary>
public sealed class AnimatorState
{
    private readonly List<AnimatorTransition> _ways = [];
    private readonly List<AnimatorBehaviour> _behaviours = [];

    internal AnimatorState(AnimatorLayer layer, string name, Clip? clip)
    {
        (Layer, Name, Clip, Hash) = (layer, name, clip, Animator.Hash(name));
        if (clip is not null) layer.Controller.Values.PlacesOf(clip);
    }

    public string Name { get; }

    public int Hash { get; }

    public Clip? Clip { get; }

    public float Speed { get; private set; } = 1f;

    /// <summary>A state without a clip counts as one second long.</summary>
    public float Length => Clip is { Length: > 0f } clip ? clip.Length : 1f;

    internal AnimatorLayer Layer { get; }

    internal List<AnimatorTransition> Ways => _ways;

    internal List<AnimatorBehaviour> Behaviours => _behaviours;

    /// <summary>The parameter that says where in the clip the state stands, from 0 to 1; -1 when time does.</summary>
    internal int TimeParameter { get; private set; } = -1;

    public AnimatorState At(float speed)
    {
        Speed = speed;
        return this;
    }

    /// <summary>Shows the clip at the place that a parameter says, from 0 to 1, instead of playing it.</summary>
    public AnimatorState Follow(string parameter)
    {
        TimeParameter = Layer.Controller.Require(parameter);
        return this;
    }

    /// <summary>Adds something that runs while an animator is in this state. All animators share it.</summary>
    public AnimatorState With(AnimatorBehaviour behaviour)
    {
        _behaviours.Add(behaviour);
        return this;
    }

    /// <summary>
    /// Adds a way to another state, taken when all its conditions hold. Ways are tried in the order in which they were
    /// added. One without conditions is taken at the end of the clip.
    /// </summary>
    /// <param name="fade">Seconds in which the one clip goes over into the other.</param>
    public AnimatorTransition To(AnimatorState next, float fade = 0f)
    {
        var way = new AnimatorTransition(Layer.Controller, next, fade);
        _ways.Add(way);
        return way;
    }
}
