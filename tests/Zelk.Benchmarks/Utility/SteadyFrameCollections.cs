/*
 * Measures common collection operations, each in a benchmark of its own that returns a result, so
 * that the work cannot be optimised away. The lists in the fields are made once, outside the
 * measured calls, while _window, _frame and _shownScore carry their values from one call to the
 * next.
 */
namespace Zelk.Benchmarks.Utility;

/// <summary>
/// What gameplay does with its collections in every frame, a thousand times over. The column "Allocated" must stay
/// empty in each row.
/// </summary>
[MemoryDiagnoser]
public class SteadyFrameCollections
{
    private const int Steps = 1000;

    private readonly List<int> _notes = [.. Enumerable.Range(0, Steps)];
    private readonly GrowingList<int> _window = [];
    private int _frame;
    private int? _shownScore;

    [Benchmark]
    public int Ranges()
    {
        var sum = 0;
        foreach (var index in IntRange.FromCount(Steps)) sum += index;
        foreach (var index in new IntRange(0, Steps).GetEnumerator(-1)) sum -= index;
        return sum;
    }

    [Benchmark]
    public int ListsByEnumerator()
    {
        var sum = 0;
        foreach (var (note, index) in _notes.GetBasicEnumeratorWithIndex()) sum += note - index;
        return sum;
    }

    [Benchmark]
    public int SortedSearches()
    {
        var sum = 0;
        // Subtracting cannot overflow here, as keys and notes both lie between 0 and 999.
        for (var i = 0; i < Steps; i++) sum += _notes.BinarySearchIterative(i, static (key, note) => key - note);
        return sum;
    }

    [Benchmark]
    public int PooledLists()
    {
        var count = 0;
        for (var i = 0; i < Steps; i++)
        {
            using var due = ListPool<int>.GetBorrowBlock();
            using var hit = ListPool<int>.OnDemand;
            due.Add(i);
            foreach (var note in due) hit.Add(note);
            count += hit.Count;
        }
        return count;
    }

    [Benchmark]
    public int GrowingLists()
    {
        for (var i = 0; i < Steps; i++)
        {
            _window.Add(++_frame);
            // Old entries are dropped after each addition, so the window stays short however often
            // the benchmark is called.
            _window.RemoveBeforeIndex(_window.ActiveRange.max - 20);
            _window[_window.ActiveRange.min]++;
        }
        var sum = 0;
        foreach (var value in _window) sum += value;
        return sum;
    }

    [Benchmark]
    public int ChangeDetectingSetters()
    {
        var changes = 0;
        // The value changes at every tenth step, which makes 100 changes a call; a later call
        // starts with one too, from 99 back to 0.
        for (var i = 0; i < Steps; i++)
            if (Utils.UpdateValue(ref _shownScore, i / 10))
                changes++;
        return changes;
    }
}
