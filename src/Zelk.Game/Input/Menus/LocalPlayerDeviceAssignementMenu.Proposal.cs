namespace Zelk.Input;

public sealed partial class LocalPlayerDeviceAssignementMenu
{
    private static readonly ZelkCommands[] LeavingCommands = [ZelkCommands.Cancel, ZelkCommands.Exit];

    /// <summary>The devices that have been used since the question was asked.</summary>
    private static readonly HashSet<int> Heard = [];
    private static LocalPlayerDeviceAssignementMenu? _shown;

    /// <summary>
    /// Players press something to see which device is theirs. That must answer nothing, so it is told before the menus hear
    /// of it. Whoever has just opened the question may leave it at once.
    /// </summary>
    internal static void HearFirstPresses()
    {
        if (!_shown.IsAlive() || !InputMapping.IsEnabled) return;
        foreach (var controller in _shown._currentControllers)
        {
            // Whoever points has seen where.
            if (controller.GetControllerType() == GameControllerType.Mouse || Heard.Contains(controller.UniqueId)) continue;
            var isLeaving = HasPressed(controller, LeavingCommands);
            if (!isLeaving && !HasPressed(controller, AnyKeyCommands)) continue;
            Heard.Add(controller.UniqueId);
            if (!isLeaving || controller != InputMapping.LastControllerInput) ZuNavigable.UsedShortcut();
        }
    }

    /// <summary>Gives everybody a device, as far as there are enough.</summary>
    /// <param name="keepsPlayers">Whoever has one keeps it.</param>
    internal static void ProposeDevices(bool keepsPlayers)
    {
        var controllers = AllControllers;
        if (keepsPlayers)
        {
            _chosenAtStart ??= new(PlayerForControllerId);
            foreach (var controller in controllers) PlayerForControllerId[controller.UniqueId] = controller.GetPlayerId();
        }
        else
        {
            (PlayerForControllerId, _chosenAtStart) = (_chosenAtStart ?? PlayerForControllerId, null);
            if (!HasEverybodyOne(controllers)) SeatAnew(controllers);
        }
        for (var i = controllers.Count - 1; i >= 0; i--)
            if (PlayerForControllerId.GetValueOrDefault(controllers[i].UniqueId, Nobody) == Nobody)
                PlayerForControllerId[controllers[i].UniqueId] = FindPlayerWithout(controllers);
    }

    /// <summary>
    /// Keyboard and mouse lie before one person, unless more want to play than there are gamepads. Whoever has a gamepad gets
    /// nothing beside it: they would not be missed when its battery is empty. What is nobody's still drives menus. Whoever has
    /// opened the question is the first player.
    /// </summary>
    private static void SeatAnew(List<IGameController> controllers)
    {
        foreach (var controller in controllers) PlayerForControllerId[controller.UniqueId] = Nobody;
        var opener = InputMapping.LastControllerInput;
        var pads = controllers.FindAll(static c => !c.IsAtDesk());
        if (opener != null && pads.Remove(opener)) pads.Insert(0, opener);
        var arePadsFirst = pads.Count >= PlayerCount || pads.GetElementOrDefault(0) == opener;
        var desk = controllers.FindAll(GameControllerExtensions.IsAtDesk);
        desk.Sort(static (a, b) => a.GetControllerType().CompareTo(b.GetControllerType()));
        if (!arePadsFirst) GiveNext(desk.GetElementOrDefault(0));
        foreach (var pad in pads) GiveNext(pad);
        foreach (var device in desk)
        {
            if (PlayerForControllerId[device.UniqueId] != Nobody) continue;
            GiveNext(device);
            if (PlayerForControllerId[device.UniqueId] == Nobody) PlayerForControllerId[device.UniqueId] = PlayerForControllerId[desk[0].UniqueId];
        }

        void GiveNext(IGameController? device)
        {
            if (device != null) PlayerForControllerId[device.UniqueId] = FindPlayerWithout(controllers);
        }
    }

    private static int FindPlayerWithout(List<IGameController> controllers)
    {
        for (var player = 0; player < PlayerCount; player++)
            if (!HasDevice(controllers, player)) return player;
        return Nobody;
    }

    private static bool HasEverybodyOne(List<IGameController> controllers) => FindPlayerWithout(controllers) == Nobody;

    private static bool HasDevice(List<IGameController> controllers, int player)
    {
        foreach (var controller in controllers)
            if (Math.Min(PlayerForControllerId.GetValueOrDefault(controller.UniqueId, Nobody), PlayerCount - 1) == player) return true;
        return false;
    }

    private static bool HasPressed(IGameController controller, ZelkCommands[] commands)
    {
        foreach (var command in commands)
            if (controller.GetKeyDown(command)) return true;
        return false;
    }
}
