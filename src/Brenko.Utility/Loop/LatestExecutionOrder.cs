namespace Brenko.Utility;

/// <summary>
/// The last moments of a frame's updates and late updates, for work that needs everybody else's to be done.
/// </summary>
public static class LatestExecutionOrder
{
    static LatestExecutionOrder()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            OnUpdate = null;
            OnLateUpdate = null;
            Hook();
        });
    }

    /// <summary>After every component's update.</summary>
    public static event Action? OnUpdate;

    /// <summary>After every component's late update.</summary>
    public static event Action? OnLateUpdate;

    private static void Hook()
    {
        FrameLoop.Add(FramePhase.Latest, static () => OnUpdate?.Invoke());
        FrameLoop.Add(FramePhase.LatestLate, static () => OnLateUpdate?.Invoke());
    }
}
