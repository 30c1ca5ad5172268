namespace Zelk.Input;

public sealed partial class LocalMultiplayerSystem
{
    /// <summary>
    /// Everybody may pause a play, and drives the menu of the pause then. Between plays those who do not drive the menus
    /// may choose the look of their own wheel.
    /// </summary>
    private void HandlePauseFromOtherPlayers()
    {
        var isPlaying = Track.IsPlaying;
        if (ActivePlayers is null || !ZuNavigable.CanUseShortcut || GameStateManager.Instance.Alive()?.CurrentOverrideMenu is not null ||
            !(Track.CanPause || Track.IsPaused || GameStates.LevelComplete.IsActive() || ZuCustomiseMenu.ShouldCustomiseMenuBeActive))
            return;
        var inMenus = _currentActiveMenuPlayer ?? ActivePlayers.GetElementOrDefault(0);
        foreach (var player in ActivePlayers)
        {
            if (!isPlaying && player == inMenus) continue;
            var used = isPlaying ? player.controllers.FindPausing() : player.controllers.Find(static controller => controller.GetKeyDown(ZelkCommands.Context));
            if (used == null) continue;
            InputMapping.SetLastControllerInput(used);
            ZuNavigable.UsedShortcut();
            if (isPlaying) Track.PauseGame();
            else GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseWheelSkin).BecomeActive();
            SetActiveMenuPlayer(player);
            // Of two who press at once, the first is heard.
            return;
        }
    }
}
