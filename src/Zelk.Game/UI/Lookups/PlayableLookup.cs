namespace Zelk.UI;

/// <summary>What a track of a timeline is bound to by name: the one that came last.</summary>
public sealed class PlayableLookup
{
    private readonly UnorderedArray<Component> _bindables = new();

    public event Action? OnChange;

    public Component? GenericBindable => _bindables.End();

    public void Add(Component item)
    {
        _bindables.Add(item);
        OnChange?.Invoke();
    }

    public void Remove(Component item)
    {
        _bindables.Remove(item);
        OnChange?.Invoke();
    }

    /// <summary>Empty names stand for nothing.</summary>
    internal static PlayableLookup? Find(Dictionary<string, PlayableLookup> lookups, string? name)
    {
        if (name.IsNullOrEmpty()) return null;
        if (!lookups.TryGetValue(name!, out var lookup)) lookups[name!] = lookup = new PlayableLookup();
        return lookup;
    }
}
