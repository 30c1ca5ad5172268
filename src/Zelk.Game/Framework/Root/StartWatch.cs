namespace Zelk.Framework;

/// <summary>
/// A start that hangs shows only as a window that stays empty. This says in the log what it waits for.
/// </summary>
internal sealed class StartWatch
{
    private const double Patience = 8.0;

    private readonly double _startedAt = Clock.UnscaledNow;
    private int _reports;

    public void Update(List<GameSystem> systems)
    {
        if (Clock.UnscaledNow - _startedAt < Patience * (_reports + 1)) return;
        _reports++;
        foreach (var folder in AssetBundleManager.Loading) Log.Warning($"The game has not started yet: it waits for the content of {folder}.");
        foreach (var system in systems)
        {
            if (!system.IsInitialized)
                Log.Warning($"The game has not started yet: {system.SystemName} waits for {system.WaitsFor}.");
            // Those behind it only wait for their turn.
            if (system.BlockSubsequentSystemsFromInitialising) return;
        }
    }
}
