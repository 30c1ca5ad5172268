/*
 * Run swaps the two lists before it rebuilds anything, so whatever Add brings in meanwhile lands
 * in the other list. The set holds what is waiting and keeps out duplicates.
 */
namespace Brenko.Engine;

/// <summary>Elements that wait for their turn, each once. What registers during a run waits for the next one.</summary>
internal sealed class CanvasQueue
{
    private static readonly Comparison<ICanvasElement> OuterFirst = static (a, b) => Depth(a).CompareTo(Depth(b));

    private readonly HashSet<ICanvasElement> _known = [];
    private List<ICanvasElement> _waiting = [];
    private List<ICanvasElement> _running = [];

    public int Count => _waiting.Count;

    public void Add(ICanvasElement element)
    {
        if (_known.Add(element)) _waiting.Add(element);
    }

    public void Clear()
    {
        _known.Clear();
        _waiting.Clear();
    }

    public void Run(CanvasPhase first, CanvasPhase last)
    {
        if (_waiting.Count == 0) return;
        (_waiting, _running) = (_running, _waiting);
        // Emptied before the rebuilding, so that an element can register again from within its own
        // Rebuild.
        _known.Clear();
        // Parents go before their children: a root has depth 1, its child 2. A run of a single
        // phase keeps the order of registration.
        if (first != last) _running.Sort(OuterFirst);
        for (var phase = first; phase <= last; phase++)
            for (var i = 0; i < _running.Count; i++)
                Rebuild(_running[i], phase);
        _running.Clear();
    }

    private static void Rebuild(ICanvasElement element, CanvasPhase phase)
    {
        if (!EngineObject.IsLive(element)) return;
        try
        {
            element.Rebuild(phase);
        }
        catch (Exception e)
        {
            // One element that fails does not cost the others their turn.
            Log.Exception(e, $"{phase} of {element}");
        }
    }

    private static int Depth(ICanvasElement element)
    {
        var depth = 0;
        for (var at = element.Transform; at is not null; at = at.Parent) depth++;
        return depth;
    }
}
