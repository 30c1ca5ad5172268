namespace Zelk.Rendering;

/// <summary>Objects register when they are enabled. Without the system nothing moves them.</summary>
public static class TimeReactiveObjectExtention
{
    public static void RegisterTimeReactive(this ITimeReactiveObject added) =>
        TimeReactiveObjectSystem.Instance?.AddTimeReactiveObject(added);

    public static void UnregisterTimeReactive(this ITimeReactiveObject removed) =>
        TimeReactiveObjectSystem.Instance?.RemoveTimeReactiveObject(removed);
}
