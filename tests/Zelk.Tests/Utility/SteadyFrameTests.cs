/*
 * Runs typical frame work over pooled lists, a sliding window and an unordered array, and demands
 * that it allocates nothing. The fields outlive a frame, so storage that has grown once is used
 * again.
 */
namespace Zelk.Tests.Utility;

public class SteadyFrameTests
{
    private readonly List<int> _notes = [.. Enumerable.Range(0, 100)];
    private readonly GrowingList<int> _window = [];
    private readonly UnorderedArray<(int, int)> _pulses = new();
    private (int, Vector2)? _shown;
    private DayOfWeek _day;

    [Fact]
    public void A_frame_that_only_uses_its_collections_allocates_nothing()
    {
        // The first run lets the pools and collections reach their full size; only the following
        // runs are measured.
        RunFrames();
        Assert.Equal(0, Allocation.OfSteady(RunFrames));
    }

    private void RunFrames()
    {
        for (var i = 0; i < 100; i++)
            RunFrame(i);
    }

    private void RunFrame(int frame)
    {
        // Both lists return to the pool when the frame ends; otherwise the next frame would need
        // new ones.
        using var due = ListPool<int>.GetBorrowBlock();
        using var hit = ListPool<int>.OnDemand;
        foreach (var index in _notes.GetIndexRange().ClampMin(50))
            due.Add(_notes.GetElementOrDefault(index));
        // Note 70 is found at index 70, and 70 - 50 = 20 is its place in due. The key is passed as
        // an argument so that the static lambda captures nothing and needs no closure.
        foreach (var (note, index) in due.GetEnumerator().Reversed.WithIndex())
            if (index == _notes.BinarySearchIterative(note, static (key, element) => key - element) - 50)
                hit.Add(note);

        _window.Add(hit.Count);
        _window.RemoveBeforeIndex(_window.ActiveRange.max - 20);
        foreach (var count in _window)
            _pulses.Add((frame, count));
        // Walking backward lets each element be removed on the spot, which leaves the array empty
        // for the next frame.
        var pulses = _pulses.GetEnumerator().Reversed;
        while (pulses.MoveNext())
            _pulses.RemoveAt(pulses.CurrentIndex);

        Utils.UpdateValue(ref _shown, (frame / 10, Vector2.One));
        Utils.UpdateStruct(ref _day, (DayOfWeek)(frame % 7));
    }
}
