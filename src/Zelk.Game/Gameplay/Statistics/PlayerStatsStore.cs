namespace Zelk.Gameplay;

/// <summary>What the player has done in all plays together.</summary>
public sealed class PlayerStatsStore : DataStore<PlayerStatsStore>
{
    /// <summary>With it begin the keys of all statistics.</summary>
    public const string Prefix = "Stat.";

    public IPlayerValue? WheelRotations, GamesStarted, GamesCompleted, GamesFailed, GamesRestarted;
    public IPlayerValue? TotalPointsInThousands, LargestCombo;

    // Points that do not make a thousand yet.
    private int _pointAccumulator;

    public override string KeyPrefix => Prefix;

    public void OnGotNewPoints(int newPoints)
    {
        _pointAccumulator += Math.Max(newPoints, 0);
        if (_pointAccumulator < 1000) return;
        TotalPointsInThousands.AddValue(_pointAccumulator / 1000);
        _pointAccumulator %= 1000;
    }
}
