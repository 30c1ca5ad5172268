namespace Brenko.Utility;

/// <summary>The first moment of a frame: per-frame state is reset here before any component's update.</summary>
public static class EarliestExecutionOrder
{
    static EarliestExecutionOrder()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            OnUpdate = null;
            Hook();
        });
    }

    /// <summary>
    /// Raised in order of subscription. Who subscribes or leaves while it is raised does so from the next frame on.
    /// </summary>
    public static event Action? OnUpdate;

    private static void Hook() => FrameLoop.Add(FramePhase.Earliest, static () => OnUpdate?.Invoke());
}
