namespace Brenko.Utility;

/// <summary>What a controller declares beside its parameters: twins of parameters, and layers by name.</summary>
public sealed class AnimatorControllerCache
{
    private static readonly Dictionary<int, AnimatorControllerCache> s_cache = [];

    private readonly Dictionary<int, int> _matchingAmountFloats = [];
    private readonly Dictionary<string, int> _layers = [];

    static AnimatorControllerCache() => StaticState.OnReset(s_cache.Clear);

    private AnimatorControllerCache(AnimatorController controller)
    {
        foreach (var parameter in controller.Parameters)
        {
            var amount = controller.IndexOf(Animator.Hash(parameter.Name + "Amount"));
            if (amount >= 0 && controller.Parameters[amount].Type == AnimatorParameter.Kind.Float)
                _matchingAmountFloats[parameter.Hash] = controller.Parameters[amount].Hash;
        }
        for (var i = 0; i < controller.Layers.Count; i++)
            _layers.Add(controller.Layers[i].Name, i);
    }

    /// <summary>By a parameter's hash, that of the float that carries its name and "Amount".</summary>
    public IReadOnlyDictionary<int, int> MatchingAmountFloats => _matchingAmountFloats;

    public IReadOnlyDictionary<string, int> Layers => _layers;

    public static AnimatorControllerCache? GetCache(Animator? animator)
    {
        if (animator.Alive()?.Controller is not { } controller)
            return null;
        if (!s_cache.TryGetValue(controller.InstanceId, out var cache))
            s_cache[controller.InstanceId] = cache = new AnimatorControllerCache(controller);
        return cache;
    }
}
