namespace Brenko.Engine;

/// <summary>A value by which code steers an animator.</summary>
public sealed class AnimatorParameter(string name, AnimatorParameter.Kind type, float first = 0f)
{
    public enum Kind { None, Float, Int, Bool, Trigger }

    public string Name { get; } = name;

    public int Hash { get; } = Animator.Hash(name);

    public Kind Type { get; } = type;

    /// <summary>What it starts with; 1 for a switch that is on.</summary>
    public float DefaultValue { get; } = first;
}
