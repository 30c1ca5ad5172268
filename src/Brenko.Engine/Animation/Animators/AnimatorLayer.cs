namespace Brenko.Engine;

/// <summary>States of which one runs at a time.</summary>
public sealed class AnimatorLayer
{
    private readonly List<AnimatorState> _states = [];

    internal AnimatorLayer(AnimatorController controller, string name, float weight) =>
        (Controller, Name, Weight, Any) = (controller, name, weight, new AnimatorState(this, "Any", null));

    public string Name { get; }

    /// <summary>How much it covers the layers before it, at the start.</summary>
    public float Weight { get; }

    public IReadOnlyList<AnimatorState> States => _states;

    /// <summary>Ways that start here can be taken from every state.</summary>
    public AnimatorState Any { get; }

    internal AnimatorController Controller { get; }

    /// <summary>Adds a state. The first one is where animators start. Without a clip nothing is animated in it.</summary>
    public AnimatorState State(string name, Clip? clip = null)
    {
        var state = new AnimatorState(this, name, clip);
        _states.Add(state);
        return state;
    }

    internal AnimatorState? Find(int hash)
    {
        foreach (var state in _states)
            if (state.Hash == hash) return state;
        return null;
    }
}
