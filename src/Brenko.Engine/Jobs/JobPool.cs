namespace Brenko.Engine;

/// <summary>Job records that wait for their next use.</summary>
internal static class JobPool<T> where T : JobRecord, new()
{
    private static readonly Stack<T> Idle = new();

    public static T Take()
    {
        lock (Idle)
            if (Idle.TryPop(out var record)) return record;
        return new T();
    }

    public static void Return(T record)
    {
        lock (Idle) Idle.Push(record);
    }
}
