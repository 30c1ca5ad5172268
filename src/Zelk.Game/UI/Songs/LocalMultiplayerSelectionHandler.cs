/*
 * Counts the players anew on each update and switches the places to match, so that controllers can
 * come and go.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>Shows a place for each further player who could join at this device.</summary>
public sealed class LocalMultiplayerSelectionHandler : Behaviour
{
    public SceneObject[] playerSelections = [];
    public SceneObject[] enableIfMultipleControllersConnected = [];

    private readonly List<int> _uniqueControllerPlayerIds = [];

    protected override void OnEnable() => Refresh();

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        _uniqueControllerPlayerIds.Clear();
        // Ids below 0 count as player 0, and controllers with the same id count once.
        if (LocalMultiplayerSystem.CanDropInOut)
            foreach (var controller in PlayerServiceManager.Instance?.GetAllGameControllers() ?? [])
                _uniqueControllerPlayerIds.AddUnique(Math.Max(controller.GetPlayerId(), 0));
        var players = XRSystem.Connected ? 0 : Math.Max(_uniqueControllerPlayerIds.Count, LocalMultiplayerSystem.ActivePlayerCount);
        // The first player has no place here: with 3 players, places 0 and 1 are shown. With a
        // headset connected there are none.
        for (var i = 0; i < playerSelections.Length; i++) playerSelections[i].Alive()?.SetActiveIfNeeded(i + 1 < players);
        foreach (var o in enableIfMultipleControllersConnected)
            o.Alive()?.SetActiveIfNeeded(LocalMultiplayerSystem.CanDropInOut && LocalMultiplayerSystem.ActivePlayerCount > 1);
    }
}
