namespace Zelk.Input;

/// <summary>Whose gamepad is whose.</summary>
public sealed partial class EngineInputSystemService
{
    private const int Nobody = -1;

    private readonly List<IGameController> _plugged = [];

    /// <summary>What each player had last, of those who have lost something.</summary>
    private readonly SortedList<int, InputDevice> _lostDevices = [];
    private bool _countsAnew;

    public void SetControllerReassignmentEnabled(bool enabled)
    {
        if (Utils.UpdateValue(ref _countsAnew, enabled) && enabled) _controllerListUpToDate = false;
    }

    /// <summary>A device that nobody has is not taken for somebody: players choose that themselves.</summary>
    public bool CheckPlayerCount(int launch) => !MissingControllerForPlayerCount(launch);

    /// <summary>A keyboard or a mouse is a device, too.</summary>
    public bool MissingControllerForPlayerCount(int launch)
    {
        InteractiveInputBindingMenu.CollectControllers(_plugged);
        return FindPlayerWithout(_plugged) < launch;
    }

    public bool DisconnectExtraPlayers(int abovePlayerCount)
    {
        var hasDisconnected = false;
        foreach (var controller in Controllers)
        {
            if (controller.GetPlayerId() < abovePlayerCount) continue;
            controller.SetPlayerId(Nobody);
            hasDisconnected = true;
        }
        return hasDisconnected;
    }

    private void GiveToPlayers()
    {
        if (_countsAnew) _lostDevices.Clear();
        foreach (var controller in Controllers)
            if (_countsAnew) controller.InitialPlayerId = null;
        foreach (var controller in Controllers)
        {
            if (controller.InitialPlayerId is not null) continue;
            var isGamepad = controller.DeviceType == EngineDeviceType.Gamepad;
            controller.SetPlayerId(isGamepad ? FindPlaceForNew(controller.Device!) : 0);
            if (!isGamepad || _countsAnew || !LocalMultiplayerSystem.IsShared) continue;
            LeaveDesk(controller.GetPlayerId());
            LocalPlayerDeviceAssignementMenu.ProposeNextTime(controller);
        }
    }

    /// <summary>Whoever has their gamepad again needs no keyboard in its place. With both, nobody would miss the gamepad the next time.</summary>
    private void LeaveDesk(int player)
    {
        foreach (var other in _plugged)
            if (other.GetPlayerId() == player && other.IsAtDesk()) other.SetPlayerId(Nobody);
    }

    private int FindPlaceForNew(InputDevice device)
    {
        if (LocalMultiplayerSystem.IsShared) InteractiveInputBindingMenu.CollectControllers(_plugged);
        else
        {
            _plugged.Clear();
            _plugged.AddRange(Controllers);
        }
        // Those that are as new have no place yet.
        _plugged.RemoveAll(
            static c => c is EngineInputSystemController { InitialPlayerId: null } or EngineInputSystemController { DeviceType: not EngineDeviceType.Gamepad });
        if (FindOwner(device, isWithout: true) is { } owner) return owner;
        var player = FindPlayerWithout(_plugged);
        return !LocalMultiplayerSystem.IsShared || player < LocalMultiplayerSystem.ActivePlayerCount ? player : FindOwner(device, isWithout: false) ?? Nobody;
    }

    /// <summary>Two who have lost theirs at once get them back in any order. Pads that do not say which they are may still be of different makes.</summary>
    /// <param name="isWithout">They have nothing else to play with.</param>
    private int? FindOwner(InputDevice device, bool isWithout)
    {
        foreach (var (player, lost) in _lostDevices)
            if (lost.Serial == device.Serial && lost.DisplayName == device.DisplayName && (device.Serial != null || _plugged.HasOneOf(player) != isWithout))
                return player;
        return null;
    }

    private static int FindPlayerWithout(List<IGameController> controllers)
    {
        var player = 0;
        while (controllers.HasOneOf(player)) player++;
        return player;
    }
}
