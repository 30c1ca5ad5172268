namespace Zelk.Tests;

/// <summary>Counts what frames allocate on the thread of the test.</summary>
internal static class Allocation
{
    /// <summary>
    /// The bytes of the thriftiest of several stretches. The runtime lays something aside for itself now and then, at a
    /// moment that the machine chooses; what frames allocate shows in every stretch.
    /// </summary>
    public static long OfSteady(Action stretch, int times = 4)
    {
        var least = long.MaxValue;
        for (var i = 0; i < times && least > 0; i++) least = Math.Min(least, Of(stretch));
        return least;
    }

    public static long Of(Action stretch)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        stretch();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
