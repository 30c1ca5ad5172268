namespace Zelk.Input;

/// <summary>Knows which players sit at this device, which controllers are whose, and who drives the menus.</summary>
public sealed partial class LocalMultiplayerSystem : GameSystemSingletonNoSetting<LocalMultiplayerSystem>
{
    /// <summary>Stands for the controllers of all: of somebody who plays alone, and of a question to everybody.</summary>
    public const int Everybody = -1;

    /// <summary>Players may come and go between songs. Here they are chosen in the first menu.</summary>
    public static bool CanDropInOut => false;

    private ActivePlayer? _currentActiveMenuPlayer;

    /// <summary>The players in their order; null until the first game was started.</summary>
    public List<ActivePlayer>? ActivePlayers { get; private set; }

    /// <summary>The player whose controllers drive the menus; without one the first player's do.</summary>
    public ActivePlayer? ActiveMenuPlayer => _currentActiveMenuPlayer;

    public static int ActiveMenuPlayerIndex => Instance?._currentActiveMenuPlayer?.index ?? 0;

    public static int ActivePlayerCount => Instance?.ActivePlayers?.Count ?? 0;

    /// <summary>Several play, each with devices of their own.</summary>
    public static bool IsShared => ActivePlayerCount > 1;

    public void SetActiveMenuPlayer(ActivePlayer? player)
    {
        _currentActiveMenuPlayer = player;
        LetDriveMenus();
    }

    public ActivePlayer? GetPlayerForControllerId(int controllerId) =>
        ActivePlayers?.Find(p => p.controllerId == controllerId);

    /// <summary>Begins anew with so many players, whose controllers carry the ids from 0 on, and lets them choose a song.</summary>
    public bool EnterLevelSelectWhenPlayerCountReached(int playerCount)
    {
        if (playerCount < 2) PlayAlone();
        else SeatPlayers(playerCount);
        if (playerCount > 1 && !ZelkGame.IsMobile)
        {
            AskWhoPlaysWithWhat(isNewGame: true);
            return false;
        }
        GameStates.LevelSelect.BecomeActive();
        return true;
    }

    /// <summary>Who plays alone plays with everything that is there.</summary>
    public void PlayAlone()
    {
        (ActivePlayers ??= []).Clear();
        ActivePlayers.Add(new ActivePlayer { controllerId = Everybody });
        SetActiveMenuPlayer(null);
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
        LookForLostDevices();
        LocalPlayerDeviceAssignementMenu.HearFirstPresses();
        HandlePauseFromOtherPlayers();
        LetDriveMenus();
    }

    protected override void Init_Internal() => XRSystem.OnConnectionChanged += OnHeadsetChanged;

    protected override void Shutdown_Internal() => XRSystem.OnConnectionChanged -= OnHeadsetChanged;

    private void SeatPlayers(int playerCount)
    {
        (ActivePlayers ??= []).Clear();
        for (var i = 0; i < playerCount; i++) ActivePlayers.Add(new ActivePlayer { index = i, controllerId = i });
        Devices?.DisconnectExtraPlayers(playerCount);
        SetActiveMenuPlayer(null);
    }

    /// <summary>One person wears it, and sees nothing of a shared screen.</summary>
    private void OnHeadsetChanged(bool isConnected)
    {
        if (!isConnected) return;
        if (IsShared && GameStates.PlayingGameRoot.ShouldBeActive()) GameStates.LevelSelect.BecomeActive();
        if (_questionAboutDevices != null) ModalMessageDialog.Instance?.Withdraw(_questionAboutDevices);
        PlayAlone();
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
                if (player.controllerId == Everybody || controller.GetPlayerId() == player.controllerId) player.controllers.Add(controller);
        }
    }

    private void LetDriveMenus()
    {
        if (PlayerServiceManager.Instance is not { } manager) return;
        var isForAll = !IsShared || Track.IsEditing || IsAskingEverybody || !HasDevice(_currentActiveMenuPlayer ?? ActivePlayers![0]);
        manager.ControllerPlayerIdForMenus = isForAll ? Everybody : _currentActiveMenuPlayer?.controllerId ?? 0;
    }
}
