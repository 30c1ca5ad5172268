namespace Brenko.Engine;

/// <summary>
/// Static state lives as long as the process; tests want it fresh. Whoever keeps some registers its reset beside the
/// declaration, and the test host runs them all.
/// </summary>
public static class StaticState
{
    private static readonly List<Action> Resets = [];

    public static void OnReset(Action reset)
    {
        lock (Resets) Resets.Add(reset);
    }

    public static void ResetAll()
    {
        Action[] all;
        lock (Resets) all = [.. Resets];
        foreach (var reset in all) reset();
    }
}
