namespace Zelk.UI;

/// <summary>Lets things of one tree of objects find a place in another, by a name that both know.</summary>
public sealed class NamedTransformLookup : Behaviour
{
    private static readonly Dictionary<string, Lookup> s_Lookups = [];

    public string? lookupName;

    [NotStored] private Lookup? _lookup;

    static NamedTransformLookup() => StaticState.OnReset(s_Lookups.Clear);

    /// <summary>What a name stands for, now and later. The first that came counts; the others wait.</summary>
    public sealed class Lookup
    {
        private readonly List<Transform> _transforms = [];

        /// <summary>With what the name stands for from now on.</summary>
        public event Action<Transform?>? OnTransformChanged;

        public Transform? transform => _transforms.Count > 0 ? _transforms[0] : null;

        public void AddTransform(Transform added)
        {
            if (_transforms.Contains(added)) return;
            _transforms.Add(added);
            if (_transforms.Count == 1) OnTransformChanged?.Invoke(added);
        }

        public void RemoveTransform(Transform removed)
        {
            var wasFirst = transform == removed;
            if (_transforms.Remove(removed) && wasFirst) OnTransformChanged?.Invoke(transform);
        }
    }

    /// <summary>None without a name.</summary>
    public static Lookup? GetLookup(string? lookupName)
    {
        if (lookupName.IsNullOrEmpty()) return null;
        if (!s_Lookups.TryGetValue(lookupName!, out var lookup)) s_Lookups[lookupName!] = lookup = new Lookup();
        return lookup;
    }

    public static Transform? GetTransform(string? lookupName) => GetLookup(lookupName)?.transform;

    protected override void OnEnable()
    {
        _lookup = GetLookup(lookupName);
        _lookup?.AddTransform(Transform);
    }

    protected override void OnDisable()
    {
        _lookup?.RemoveTransform(Transform);
        _lookup = null;
    }
}
