namespace Zelk.Input;

public static class GameControllerExtensions
{
    private static int _nextUniqueControllerId = 1;

    public static int GetNextUniqueControllerId() => _nextUniqueControllerId++;

    /// <summary>It is there for everybody, whoever plays with it.</summary>
    public static bool IsAtDesk(this IGameController controller) =>
        controller.GetControllerType() is GameControllerType.Keyboard or GameControllerType.Mouse;

    public static bool HasOneOf(this List<IGameController> controllers, int playerId)
    {
        foreach (var controller in controllers)
            if (controller.GetPlayerId() == playerId) return true;
        return false;
    }

    /// <summary>
    /// The controller with which somebody who plays asks for a pause. What leads out of menus does so, too, but not on
    /// gamepads: these are buttons to play with there.
    /// </summary>
    public static IGameController? FindPausing(this List<IGameController> controllers)
    {
        foreach (var controller in controllers)
            if (controller.GetKeyDown(ZelkCommands.Pause) || (controller.GetControllerType() != GameControllerType.Controller &&
                (controller.GetKeyDown(ZelkCommands.Cancel) || controller.GetKeyDown(ZelkCommands.Exit)))) return controller;
        return null;
    }
}
