namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    /// <summary>Stays empty: what is answered while input is blocked.</summary>
    public static readonly List<IGameController> emptyGameControllersList = [];

    private readonly List<IGameController> allGameControllers = [];
    private readonly List<IGameController> controllersForMenu = [];
    private int _controllerPlayerIdForMenus;

    /// <summary>Says which bindings act now. Without it those of menus do.</summary>
    public static Func<ActionSets>? CurrentActionSetFunc { get; set; }

    /// <summary>Whose controllers drive the menus; -1 for everybody's.</summary>
    public int ControllerPlayerIdForMenus
    {
        get => _controllerPlayerIdForMenus;
        set
        {
            if (Utils.UpdateValue(ref _controllerPlayerIdForMenus, value)) UpdateControllersForMenus();
        }
    }

    /// <summary>The controllers that menus and the first player listen to, or none while input is blocked.</summary>
    public static List<IGameController> GetAllGameControllersForMainPlayer() =>
        InputMapping.IsEnabled && Instance is { } manager ? manager.controllersForMenu : emptyGameControllersList;

    public List<IGameController> GetAllGameControllers() =>
        InputMapping.IsEnabled ? allGameControllers : emptyGameControllersList;

    /// <summary>Adds the controllers of a player, or of everybody for -1.</summary>
    /// <param name="alwaysIncludeIdZero">Also those of the first player, and those that may always drive menus.</param>
    public void GetAllControllersForPlayerId(
        List<IGameController> gameControllers, int playerId, bool alwaysIncludeIdZero)
    {
        foreach (var controller in allGameControllers)
        {
            var id = controller.GetPlayerId();
            if (id == playerId || playerId == -1 ||
                (alwaysIncludeIdZero && (id == 0 || (controller.CanAlwaysControlMenus() && !IsOfAnotherPlayer(id)))))
                gameControllers.Add(controller);
        }
    }

    public ActionSets GetCurrentInputActionSet() => CurrentActionSetFunc?.Invoke() ?? ActionSets.Menu;

    /// <summary>Who shares the screen with others chooses with it what is their own.</summary>
    private static bool IsOfAnotherPlayer(int playerId) => playerId > 0 && LocalMultiplayerSystem.IsShared;

    private void UpdateInput()
    {
        allGameControllers.Clear();
        foreach (var service in GetProviders<IInputService>()) service.GetAllGameControllers(allGameControllers);
        var set = GetCurrentInputActionSet();
        foreach (var controller in allGameControllers) controller.SetActionSet(set);
        UpdateControllersForMenus();
    }

    private void UpdateControllersForMenus()
    {
        controllersForMenu.Clear();
        GetAllControllersForPlayerId(controllersForMenu, _controllerPlayerIdForMenus, alwaysIncludeIdZero: true);
    }

    private void LateUpdateControllers()
    {
        foreach (var controller in allGameControllers) controller.LateUpdateController();
    }
}
