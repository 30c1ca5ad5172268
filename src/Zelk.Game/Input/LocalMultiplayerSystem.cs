namespace Zelk.Input;

/// <summary>Knows which players sit at this device, which controllers are whose, and who drives the menus.</summary>
public sealed partial class LocalMultiplayerSystem : GameSystemSingletonNoSetting<LocalMultiplayerSystem>
{
    private ActivePlayer? _currentActiveMenuPlayer;

    /// <summary>While it is asked whether to end the game for want of a controller, everybody may answer.</summary>
    private bool lettingAnyPlayerQuit;

    /// <summary>The players in their order; null until the first game was started.</summary>
    public List<ActivePlayer>? ActivePlayers { get; private set; }

    /// <summary>The player whose controllers drive the menus; without one the first player's do.</summary>
    public ActivePlayer? ActiveMenuPlayer => _currentActiveMenuPlayer;

    public static int ActiveMenuPlayerIndex => Instance?._currentActiveMenuPlayer?.index ?? 0;

    public static int ActivePlayerCount => Instance?.ActivePlayers?.Count ?? 0;

    public void SetActiveMenuPlayer(ActivePlayer? player)
    {
        _currentActiveMenuPlayer = player;
        LetDriveMenus(player?.controllerId ?? 0);
    }

    public ActivePlayer? GetPlayerForControllerId(int controllerId) =>
        ActivePlayers?.Find(p => p.controllerId == controllerId);

    public override void UpdateInitialised()
    {
        FindControllers();
        LetDriveMenus(lettingAnyPlayerQuit ? -1 : _currentActiveMenuPlayer?.controllerId ?? 0);
    }

    /// <summary>Starts anew with so many players, whose controllers carry the ids from 0 on.</summary>
    public void SetPlayers(int playerCount)
    {
        (ActivePlayers ??= []).Clear();
        for (var i = 0; i < playerCount; i++) ActivePlayers.Add(new ActivePlayer { index = i, controllerId = i });
    }

    private void FindControllers()
    {
        if (ActivePlayers is null || PlayerServiceManager.Instance is not { } manager) return;
        for (var i = 0; i < ActivePlayers.Count; i++)
        {
            var player = ActivePlayers[i];
            player.index = i;
            player.controllers.Clear();
            foreach (var controller in manager.GetAllGameControllers())
                if (controller.GetPlayerId() == player.controllerId) player.controllers.Add(controller);
        }
    }

    private static void LetDriveMenus(int playerId)
    {
        if (PlayerServiceManager.Instance is { } manager) manager.ControllerPlayerIdForMenus = playerId;
    }
}
