namespace Zelk.Input;

/// <summary>Knows which players sit at this device, which controllers are whose, and who drives the menus.</summary>
public sealed partial class LocalMultiplayerSystem : GameSystemSingletonNoSetting<LocalMultiplayerSystem>
{
    /// <summary>Players may come and go between songs. The game is for one.</summary>
    public static bool CanDropInOut => false;

    private ActivePlayer? _currentActiveMenuPlayer;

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

    /// <summary>Begins anew with so many players, whose controllers carry the ids from 0 on, and lets them choose a song.</summary>
    public bool EnterLevelSelectWhenPlayerCountReached(int playerCount)
    {
        (ActivePlayers ??= []).Clear();
        for (var i = 0; i < playerCount; i++) ActivePlayers.Add(new ActivePlayer { index = i, controllerId = i });
        if (playerCount > 1 && !ZelkGame.IsMobile)
        {
            AskWhoPlaysWithWhat();
            return false;
        }
        // Who plays alone plays with everything that is there.
        if (playerCount == 1)
            foreach (var controller in InputMapping.AllControllers) controller.SetPlayerId(0);
        GameStates.LevelSelect.BecomeActive();
        return true;
    }

    /// <summary>Counts the song for whoever was best at it.</summary>
    public void ProcessSongComplete()
    {
        if (Track.HighestScoringPlayState is { } best && ActivePlayers.GetElementOrDefault(best.playerIndex) is { } winner)
            winner.totalWins++;
    }

    public override void UpdateInitialised()
    {
        if (_currentActiveMenuPlayer != null && !GameStates.PausedTrack.ShouldBeActive() && !ZuCustomiseMenu.ShouldCustomiseMenuBeActive)
            SetActiveMenuPlayer(null);
        FindControllers();
        HandlePauseFromOtherPlayers();
        LetDriveMenus(_currentActiveMenuPlayer?.controllerId ?? 0);
    }

    private static void AskWhoPlaysWithWhat() => ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
    {
        headerTranslation = new TranslationReference("AssignDevicesToPlayers_Header"),
        message = new TranslationReference("AssignDevicesToPlayers_Description").Translation,
        affirmativeCallback = OnDevicesAssigned, affirmativeText = new TranslationReference("Accept"),
        cancelCallback = ModalMessageDialog.EmptyCallback, cancelText = new TranslationReference("Cancel"),
        elements = [LocalPlayerDeviceAssignementMenu.ElementName],
    });

    private static void OnDevicesAssigned()
    {
        LocalPlayerDeviceAssignementMenu.AssignControllerPlayerIds();
        GameStates.LevelSelect.BecomeActive();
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
