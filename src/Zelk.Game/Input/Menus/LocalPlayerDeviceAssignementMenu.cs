namespace Zelk.Input;

/// <summary>
/// Asks in the dialog who plays with what. Every device can move its own choice, and lights up when it is used. The game
/// goes on once everybody has one.
/// </summary>
public sealed partial class LocalPlayerDeviceAssignementMenu : Behaviour
{
    public const string ElementName = "LocalPlayerDevices";

    private const int Nobody = -1;

    private static Dictionary<int, int> PlayerForControllerId = [];
    private static readonly List<IGameController> _allControllers = [];

    /// <summary>Once somebody has lost their device: what stands in for it is forgotten on the next evening.</summary>
    private static Dictionary<int, int>? _chosenAtStart;

    /// <summary>With a <see cref="ZuNavigableOptionMultiChoice"/>.</summary>
    public SceneObject? playerChoiceTemplate;

    /// <summary>Names those who have nothing yet, and holds the place of the button that goes on.</summary>
    public ZuNavigable? missingPlayers;

    private readonly List<IGameController> _currentControllers = [];
    private readonly List<ChoiceInstance> playerChoices = [];
    private readonly List<string> _playerNameTranslations = [];
    [NotStored] private ParentComponentGetter<ModalMessageDialog> _parentMessage;
    [NotStored] private int? _playersWithout;

    static LocalPlayerDeviceAssignementMenu() => StaticState.OnReset(static () =>
    {
        PlayerForControllerId.Clear();
        _chosenAtStart = null;
        _allControllers.Clear();
        Heard.Clear();
        _shown = null;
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
            if (PlayerForControllerId.TryGetValue(controller.UniqueId, out var player)) controller.SetPlayerId(player.Clamp(Nobody, PlayerCount - 1));
    }

    /// <summary>A gamepad that has just come to a player is theirs on the next evening, too, in place of what they had before.</summary>
    internal static void ProposeNextTime(IGameController gamepad)
    {
        var chosen = _chosenAtStart ?? PlayerForControllerId;
        foreach (var (id, player) in chosen)
            if (player == gamepad.GetPlayerId()) chosen.Remove(id);
        chosen[gamepad.UniqueId] = gamepad.GetPlayerId();
    }

    protected override void OnEnable()
    {
        _shown = this;
        Heard.Clear();
        _playersWithout = null;
        _currentControllers.Clear();
        _playerNameTranslations.Clear();
        _playerNameTranslations.Add("-");
        for (var player = 0; player < PlayerCount; player++) _playerNameTranslations.Add(MakePlayerText(player));
        CheckForControllerChanges();
    }

    protected override void OnDisable()
    {
        if (_shown == this) _shown = null;
    }

    protected override void OnUpdate()
    {
        CheckForControllerChanges();
        var accept = FindButtonToAccept();
        for (var i = 0; i < _currentControllers.Count && i < playerChoices.Count; i++)
        {
            playerChoices[i].Update();
            if (accept == null || !_currentControllers[i].GetKeyDown(ZelkCommands.Submit) || !ZuNavigable.CanUseShortcut) continue;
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
        // One that has just come is for somebody who has none.
        foreach (var controller in controllers)
            if (!PlayerForControllerId.ContainsKey(controller.UniqueId)) PlayerForControllerId[controller.UniqueId] = FindPlayerWithout(controllers);
        ShowPlayersWithout(controllers);
        if (controllers.EqualsList(_currentControllers)) return;
        _currentControllers.Clear();
        _currentControllers.AddRange(controllers);
        ShowChoices();
    }

    /// <summary>The way on is there once everybody has something to play with. No press that came too early may hit the way back.</summary>
    private void ShowPlayersWithout(List<IGameController> controllers)
    {
        var without = 0;
        for (var player = 0; player < PlayerCount; player++)
            if (!HasDevice(controllers, player)) without |= 1 << player;
        if (!Utils.UpdateValue(ref _playersWithout, without)) return;
        var accept = _parentMessage.GetValue(this)?.affirmativeButton.Alive();
        accept?.SceneObject.SetActiveIfNeeded(without == 0);
        if (missingPlayers.IsAlive())
        {
            missingPlayers.SceneObject.SetActiveIfNeeded(without != 0);
            if (missingPlayers.SceneObject.FindInDescendants<SdfText>(inactiveToo: true) is { } text)
                text.Text = LocalMultiplayerSystem.NamePlayersWithout("Players_WithoutDevice", without);
        }
        if (without == 0) accept.BecomeSelected();
        else missingPlayers.Alive()?.BecomeSelected();
    }

    private void ShowChoices()
    {
        if (!playerChoiceTemplate.IsAlive()) return;
        while (playerChoices.Count < _currentControllers.Count)
            playerChoices.Add(new ChoiceInstance(SceneObject.Instantiate(playerChoiceTemplate, Transform), _playerNameTranslations));
        if (missingPlayers.IsAlive()) missingPlayers.Transform.SiblingIndex = int.MaxValue;
        for (var i = 0; i < playerChoices.Count; i++) playerChoices[i].Show(_currentControllers.GetElementOrDefault(i), _currentControllers);
    }

    private ZuNavigable? FindButtonToAccept()
    {
        if (!ZuNavigable.CanUseShortcut || _parentMessage.GetValue(this) is not { } dialog) return null;
        if (dialog.cancelButton.Alive()?.SceneObject.Get<ZuNavigable>() is { IsSelected: true }) return null;
        return dialog.affirmativeButton.Alive()?.SceneObject.Get<ZuNavigable>() is { IsSelected: false, IsActiveAndEnabled: true } accept ? accept : null;
    }
}
