namespace Brenko.Engine;

/// <summary>Components in order of registration. Leaving costs nothing; the gaps go before the next pass.</summary>
internal sealed class HookList
{
    public sealed class Entry(HookList list, Component component)
    {
        public Component? Component { get; private set; } = component;

        public void Remove()
        {
            Component = null;
            list._hasGaps = true;
        }
    }

    private bool _hasGaps;

    public List<Entry> Entries { get; } = [];

    public Entry Add(Component c)
    {
        var entry = new Entry(this, c);
        Entries.Add(entry);
        return entry;
    }

    public void Sweep()
    {
        if (!_hasGaps) return;
        _hasGaps = false;
        Entries.RemoveAll(static e => e.Component is null);
    }

    /// <summary>Runs a step of each. What joins meanwhile has its first turn in the next pass.</summary>
    public void Each(Action<Component> step)
    {
        Sweep();
        for (int i = 0, count = Entries.Count; i < count; i++)
        {
            if (Entries[i].Component is not { } c) continue;
            try
            {
                step(c);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"step of {c}");
            }
        }
    }

    public void Clear() => Entries.Clear();
}
