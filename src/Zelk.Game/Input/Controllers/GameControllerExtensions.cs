namespace Zelk.Input;

public static class GameControllerExtensions
{
    private static int _nextUniqueControllerId = 1;

    public static int GetNextUniqueControllerId() => _nextUniqueControllerId++;

    public static bool HasOneOf(this List<IGameController> controllers, int playerId)
    {
        foreach (var controller in controllers)
            if (controller.GetPlayerId() == playerId) return true;
        return false;
    }
}
