namespace Zelk.Input;

/// <summary>Asks who plays with what, also when somebody has lost their device.</summary>
public sealed partial class LocalMultiplayerSystem
{
    private static readonly List<IGameController> _plugged = [];

    private ModalMessageDialog.ModalMessage? _questionAboutDevices, _questionAboutLoss;

    /// <summary>Those of whom it has been said that they have nothing to play with, a bit for each.</summary>
    private int _toldOfLoss;

    static LocalMultiplayerSystem() => StaticState.OnReset(_plugged.Clear);

    private static IInputServiceWithControllerReassignment? Devices =>
        PlayerServiceManager.Instance?.GetPreferredServiceProvider<IInputServiceWithControllerReassignment>();

    private bool IsAskingEverybody => IsAsked(_questionAboutDevices) || IsAsked(_questionAboutLoss);

    /// <summary>Says who has nothing to play with.</summary>
    /// <param name="players">A bit for each.</param>
    internal static string NamePlayersWithout(string key, int players) => new TranslationReference(key).Formated(string.Join(", ",
        Enumerable.Range(0, ActivePlayerCount).Where(player => (players & 1 << player) != 0)
            .Select(static player => Strings.GetMPPlayer(player)?.Translation)));

    /// <summary>Also while input is blocked.</summary>
    private static bool HasDevice(ActivePlayer player)
    {
        InteractiveInputBindingMenu.CollectControllers(_plugged);
        return _plugged.HasOneOf(player.controllerId);
    }

    private static bool IsAsked(ModalMessageDialog.ModalMessage? question) =>
        question != null && ModalMessageDialog.Instance?.IsMessageObjectQueuedOrCurrent(question) == true;

    /// <param name="isNewGame">They choose a song afterwards. Else they go on where they are.</param>
    private void AskWhoPlaysWithWhat(bool isNewGame)
    {
        LocalPlayerDeviceAssignementMenu.ProposeDevices(keepsPlayers: !isNewGame);
        _questionAboutDevices = new ModalMessageDialog.ModalMessage
        {
            headerTranslation = new TranslationReference("AssignDevicesToPlayers_Header"),
            message = new TranslationReference("AssignDevicesToPlayers_Description").Translation,
            affirmativeCallback = isNewGame ? OnDevicesAssigned : LocalPlayerDeviceAssignementMenu.AssignControllerPlayerIds,
            affirmativeText = new TranslationReference("Accept"),
            cancelCallback = isNewGame ? PlayAlone : ModalMessageDialog.EmptyCallback, cancelText = new TranslationReference("Cancel"),
            elements = [LocalPlayerDeviceAssignementMenu.ElementName],
        };
        ModalMessageDialog.Instance?.AddMessage(_questionAboutDevices);
    }

    private static void OnDevicesAssigned()
    {
        LocalPlayerDeviceAssignementMenu.AssignControllerPlayerIds();
        GameStates.LevelSelect.BecomeActive();
    }

    /// <summary>A battery that dies stops the song for all. Once somebody has their device again the question goes by itself.</summary>
    private void LookForLostDevices()
    {
        if (!IsShared || GameStates.MainMenu.ShouldBeActive() || Devices is not { } devices || !devices.MissingControllerForPlayerCount(ActivePlayerCount))
        {
            TakeBackQuestion();
            return;
        }
        var lost = 0;
        foreach (var player in ActivePlayers!)
            if (!HasDevice(player)) lost |= 1 << player.index;
        // A song on its way waits for the question: it stays until the next one can be asked.
        if (GameStateManager.Instance?.ScreenTransitioner.IsTransitioning == true) return;
        // Somebody else has lost theirs, too, or has it again: the question names others now.
        if (_toldOfLoss != lost && IsAsked(_questionAboutLoss)) TakeBackQuestion();
        _toldOfLoss &= lost;
        if (_toldOfLoss == lost || ModalMessageDialog.Instance is not { IsActive: false } dialog) return;
        if (GameStates.PlayingTrack.IsActive()) Track.PauseGame();
        if (devices.CheckPlayerCount(ActivePlayerCount)) return;
        _toldOfLoss = lost;
        dialog.AddMessage(_questionAboutLoss = new ModalMessageDialog.ModalMessage
        {
            message = NamePlayersWithout("Players_DeviceLost", lost),
            affirmativeCallback = () => AskWhoPlaysWithWhat(isNewGame: false),
            affirmativeText = new TranslationReference("AssignDevicesToPlayers_Header"),
            altCallback = GameStates.MainMenu.BecomeActive, altText = Strings.ExitToMainMenu,
            cancelCallback = ModalMessageDialog.EmptyCallback, cancelText = Strings.Cancel,
        });
    }

    private void TakeBackQuestion()
    {
        _toldOfLoss = 0;
        if (_questionAboutLoss != null) ModalMessageDialog.Instance?.Withdraw(_questionAboutLoss);
        _questionAboutLoss = null;
    }
}
