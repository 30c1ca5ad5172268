namespace Brenko.Engine;

/// <summary>Objects that die at the end of the frame, or later.</summary>
internal static class DestructionQueue
{
    private static readonly List<(EngineObject Target, double At)> Waiting = [];

    static DestructionQueue() => StaticState.OnReset(Waiting.Clear);

    public static void Add(EngineObject target, float delay) =>
        Waiting.Add((target, delay > 0f ? Clock.Now + delay : double.NegativeInfinity));

    public static void Run()
    {
        // A hook of a dying object may add more: they join this pass.
        for (var i = 0; i < Waiting.Count; i++)
        {
            var (target, at) = Waiting[i];
            if (at > Clock.Now) continue;
            Waiting.RemoveAt(i--);
            try
            {
                EngineObject.DestroyNow(target);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"destruction of {target}");
            }
        }
    }
}
