namespace Zelk.Input;

/// <summary>Whose gamepad is whose.</summary>
public sealed partial class EngineInputSystemService
{
    private const int Nobody = -1;

    private readonly List<IGameController> _plugged = [];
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
        foreach (var controller in Controllers)
            if (_countsAnew) controller.InitialPlayerId = null;
        foreach (var controller in Controllers)
            if (controller.InitialPlayerId is null) controller.SetPlayerId(controller.DeviceType == EngineDeviceType.Gamepad ? FindPlaceForNew() : 0);
    }

    private int FindPlaceForNew()
    {
        if (LocalMultiplayerSystem.IsShared) InteractiveInputBindingMenu.CollectControllers(_plugged);
        else
        {
            _plugged.Clear();
            _plugged.AddRange(Controllers);
        }
        // Those that are as new have no place yet.
        _plugged.RemoveAll(static c => c is EngineInputSystemController { InitialPlayerId: null } or EngineInputSystemController { DeviceType: not EngineDeviceType.Gamepad });
        var player = FindPlayerWithout(_plugged);
        return LocalMultiplayerSystem.IsShared && player >= LocalMultiplayerSystem.ActivePlayerCount ? Nobody : player;
    }

    private static int FindPlayerWithout(List<IGameController> controllers)
    {
        for (var player = 0; ; player++)
        {
            var has = false;
            foreach (var controller in controllers) has |= controller.GetPlayerId() == player;
            if (!has) return player;
        }
    }
}
