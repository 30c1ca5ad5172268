/*
 * Hands out ids for controllers, counting up from 1.
 */
namespace Zelk.Input;

public static class GameControllerExtensions
{
    private static int _nextUniqueControllerId = 1;

    public static int GetNextUniqueControllerId() => _nextUniqueControllerId++;
}
