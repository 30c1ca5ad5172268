namespace Brenko.Engine;

/// <summary>Knows whose data only the graphics card has, so that nothing is lost with a window.</summary>
internal static class CardMemory
{
    private static readonly List<WeakReference<ICardMemory>> Owners = [];

    public static void Add(ICardMemory owner) => Owners.Add(new WeakReference<ICardMemory>(owner));

    public static void Remove(ICardMemory owner) => Owners.RemoveAll(known => !known.TryGetTarget(out var other) || other == owner);

    public static void TakeAllBack()
    {
        foreach (var known in Owners)
            if (known.TryGetTarget(out var owner)) owner.TakeBack();
        Owners.Clear();
    }

    /// <summary>Nobody will ask for any of it again.</summary>
    public static void Forget() => Owners.Clear();
}
