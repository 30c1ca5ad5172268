/*
 * Pairs an animator with the declarations of its controller, which are looked up on first need and
 * then kept in this struct. The lists and maps are null until a living animator with a controller
 * is found.
 */
namespace Brenko.Utility;

/// <summary>An animator with what is known of its controller. It may hold none: everything then does nothing.</summary>
public struct AnimatorCache(Animator? animator)
{
    public Animator? animator = animator;

    private AnimatorControllerCache? _cache;

    /// <summary>Takes the animator beside that component.</summary>
    public AnimatorCache(Component? component) : this(component.GetComponentOrNull<Animator>()) { }

    /// <summary>
    /// Only a found cache is kept; after null, the next read looks again. A copy of the struct made
    /// before that has its own empty field and looks for itself.
    /// </summary>
    public AnimatorControllerCache? Cache => _cache ??= AnimatorControllerCache.GetCache(animator);

    public IReadOnlyList<int>? BoolParameters => Cache?.BoolParameters;

    public IReadOnlyList<int>? IntParameters => Cache?.IntParameters;

    public IReadOnlyList<int>? FloatParameters => Cache?.FloatParameters;

    public IReadOnlyList<int>? TriggerParameters => Cache?.TriggerParameters;

    public IReadOnlyDictionary<int, int>? MatchingAmountFloats => Cache?.MatchingAmountFloats;

    public IReadOnlyDictionary<string, int>? Layers => Cache?.Layers;

    public readonly bool UseUnscaledTime
    {
        get => animator.Alive() is { UnscaledTime: true };
        set
        {
            if (animator.IsAlive())
                animator.UnscaledTime = value;
        }
    }

    public void SetLayerWeight(string name, float value)
    {
        // The weight is set by index, so the name is translated first; one that the controller
        // lacks changes nothing.
        if (animator.IsAlive() && Layers?.TryGetValue(name, out var layer) == true)
            animator.SetLayerWeight(layer, value);
    }
}
