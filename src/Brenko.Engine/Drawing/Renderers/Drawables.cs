/*
 * Keeps the drawables in a list without gaps, and the index of each in a dictionary, so that
 * adding and removing need no search.
 */
namespace Brenko.Engine;

/// <summary>Everything that could be drawn in this frame.</summary>
public static class Drawables
{
    private static readonly List<IDrawable> Items = [];
    private static readonly Dictionary<IDrawable, int> Places = [];

    static Drawables() => StaticState.OnReset(static () =>
    {
        Items.Clear();
        Places.Clear();
    });

    internal static ReadOnlySpan<IDrawable> Span => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Items);

    public static void Add(IDrawable drawable)
    {
        if (Places.TryAdd(drawable, Items.Count)) Items.Add(drawable);
    }

    public static void Remove(IDrawable drawable)
    {
        if (!Places.Remove(drawable, out var place)) return;
        // The last item fills the gap, which changes the order: removing A from A, B, C leaves C,
        // B.
        var last = Items[^1];
        Items.RemoveAt(Items.Count - 1);
        if (last == drawable) return;
        Items[place] = last;
        Places[last] = place;
    }
}
