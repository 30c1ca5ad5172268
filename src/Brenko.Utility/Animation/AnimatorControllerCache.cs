namespace Brenko.Utility;

/// <summary>What a controller declares: its parameters by type, their twins, and its layers by name.</summary>
public sealed class AnimatorControllerCache
{
    private static readonly Dictionary<int, AnimatorControllerCache> s_cache = [];

    private readonly List<int> _boolParameters = [], _intParameters = [], _floatParameters = [], _triggerParameters = [];
    private readonly Dictionary<int, int> _matchingAmountFloats = [];
    private readonly Dictionary<string, int> _layers = [];

    static AnimatorControllerCache() => StaticState.OnReset(s_cache.Clear);

    private AnimatorControllerCache(AnimatorController controller)
    {
        foreach (var parameter in controller.Parameters)
        {
            ListFor(parameter.Type)?.Add(parameter.Hash);
            var amount = controller.IndexOf(Animator.Hash(parameter.Name + "Amount"));
            if (amount >= 0 && controller.Parameters[amount].Type == AnimatorParameter.Kind.Float)
                _matchingAmountFloats[parameter.Hash] = controller.Parameters[amount].Hash;
        }
        for (var i = 0; i < controller.Layers.Count; i++)
            _layers.Add(controller.Layers[i].Name, i);
    }

    /// <summary>The hashes of their names, in the order in which the controller declares them.</summary>
    public IReadOnlyList<int> BoolParameters => _boolParameters;

    /// <inheritdoc cref="BoolParameters"/>
    public IReadOnlyList<int> IntParameters => _intParameters;

    /// <inheritdoc cref="BoolParameters"/>
    public IReadOnlyList<int> FloatParameters => _floatParameters;

    /// <inheritdoc cref="BoolParameters"/>
    public IReadOnlyList<int> TriggerParameters => _triggerParameters;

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

    private List<int>? ListFor(AnimatorParameter.Kind type) => type switch
    {
        AnimatorParameter.Kind.Bool => _boolParameters,
        AnimatorParameter.Kind.Int => _intParameters,
        AnimatorParameter.Kind.Float => _floatParameters,
        AnimatorParameter.Kind.Trigger => _triggerParameters,
        _ => null,
    };
}
