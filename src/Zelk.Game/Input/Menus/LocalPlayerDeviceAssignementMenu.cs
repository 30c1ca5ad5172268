namespace Zelk.Input;

/// <summary>
/// Asks in the dialog who plays with what. Every device can move its own choice, and lights up when it is used. The game
/// goes on once everybody has one.
/// </summary>
public sealed partial class LocalPlayerDeviceAssignementMenu : Behaviour
{
    public const string ElementName = "LocalPlayerDevices";

    private const int Nobody = -1;

    private static readonly Dictionary<int, int> PlayerForControllerId = [];
    private static readonly List<IGameController> _allControllers = [];

    /// <summary>With a <see cref="ZuNavigableOptionMultiChoice"/>.</summary>
    public SceneObject? playerChoiceTemplate;

    private readonly List<IGameController> _currentControllers = [];
    private readonly List<ChoiceInstance> playerChoices = [];
    private readonly List<string> _playerNameTranslations = [];
    [NotStored] private ParentComponentGetter<ModalMessageDialog> _parentMessage;

    static LocalPlayerDeviceAssignementMenu() => StaticState.OnReset(static () =>
    {
        PlayerForControllerId.Clear();
        _allControllers.Clear();
    });

    public static List<IGameController> AllControllers
    {
        get
        {
            InteractiveInputBindingMenu.CollectControllers(_allControllers);
            return _allControllers;
        }
    }

    private static int PlayerCount => LocalMultiplayerSystem.ActivePlayerCount;

    /// <summary>From now on the devices play for whom they were given to.</summary>
    public static void AssignControllerPlayerIds()
    {
        foreach (var controller in AllControllers)
            if (PlayerForControllerId.TryGetValue(controller.UniqueId, out var player)) controller.SetPlayerId(Math.Clamp(player, Nobody, PlayerCount - 1));
    }

    protected override void OnEnable()
    {
        _currentControllers.Clear();
        _playerNameTranslations.Clear();
        _playerNameTranslations.Add("-");
        for (var player = 0; player < PlayerCount; player++) _playerNameTranslations.Add(MakePlayerText(player));
        CheckForControllerChanges();
    }

    protected override void OnUpdate()
    {
        CheckForControllerChanges();
        var accept = FindButtonToAccept();
        for (var i = 0; i < _currentControllers.Count && i < playerChoices.Count; i++)
        {
            playerChoices[i].Update();
            if (accept == null || !_currentControllers[i].GetKeyDown(ZelkCommands.Submit)) continue;
            ZuNavigable.UsedShortcut();
            accept.BecomeSelected();
            accept = null;
        }
    }

    /// <summary>Each player's name stands in a column of its own.</summary>
    private static string MakePlayerText(int player)
    {
        var key = $"MultiplayerPlayer_{player}";
        var name = TranslationSystem.Instance?.GetTranslationOrKey(key) ?? key;
        return string.Join(" ", Enumerable.Range(0, PlayerCount).Select(column => column == player ? name : "-"));
    }

    private void CheckForControllerChanges()
    {
        var controllers = AllControllers;
        // Also one that has just come begins with the player that it has.
        foreach (var controller in controllers) PlayerForControllerId.TryAdd(controller.UniqueId, controller.GetPlayerId());
        if (_parentMessage.GetValue(this) is { affirmativeButton: { } accept })
            accept.Alive()?.SceneObject.SetActiveIfNeeded(HasEverybodyOne(controllers));
        if (InteractiveInputBindingMenu.IsSame(controllers, _currentControllers)) return;
        _currentControllers.Clear();
        _currentControllers.AddRange(controllers);
        ShowChoices();
    }

    private static bool HasEverybodyOne(List<IGameController> controllers)
    {
        for (var player = 0; player < PlayerCount; player++)
        {
            var has = false;
            foreach (var controller in controllers) has |= Math.Min(PlayerForControllerId[controller.UniqueId], PlayerCount - 1) == player;
            if (!has) return false;
        }
        return true;
    }

    private void ShowChoices()
    {
        if (!playerChoiceTemplate.IsAlive()) return;
        while (playerChoices.Count < _currentControllers.Count)
            playerChoices.Add(new ChoiceInstance(SceneObject.Instantiate(playerChoiceTemplate, Transform), _playerNameTranslations));
        for (var i = 0; i < playerChoices.Count; i++) playerChoices[i].Show(_currentControllers.GetElementOrDefault(i), _currentControllers);
    }

    private ZuNavigable? FindButtonToAccept()
    {
        if (!ZuNavigable.CanUseShortcut || _parentMessage.GetValue(this) is not { } dialog) return null;
        if (dialog.cancelButton.Alive()?.SceneObject.Get<ZuNavigable>() is { IsSelected: true }) return null;
        return dialog.affirmativeButton.Alive()?.SceneObject.Get<ZuNavigable>() is { IsSelected: false, IsActiveAndEnabled: true } accept ? accept : null;
    }
}
