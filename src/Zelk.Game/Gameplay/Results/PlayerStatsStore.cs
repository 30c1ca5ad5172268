/*
 * Receives points, combos, wheel turns and game events without keeping them; Instance is null, so
 * callers have to allow for that.
 */
namespace Zelk.Gameplay;

public sealed class PlayerStatsStore
{
    public static PlayerStatsStore? Instance => null;

    public void OnGotNewPoints(int newPoints)
    {
    }

    public void OnReachedCombo(int combo)
    {
    }

    public void OnTurnedWheel(int revolutions)
    {
    }

    public void OnStartedGame()
    {
    }

    public void OnRestartedGame()
    {
    }

    public void OnCompletedGame(bool success)
    {
    }
}
