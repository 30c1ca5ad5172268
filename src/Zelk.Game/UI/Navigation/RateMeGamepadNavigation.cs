/*
 * Selects a usable rating button when enabled, then each frame lets Cancel press a close button,
 * and Submit a rating button while nothing is selected.
 */
namespace Zelk.UI;

/// <summary>Lets keys and gamepads answer a question about the game.</summary>
public sealed class RateMeGamepadNavigation : Behaviour
{
    public Button[] _leaveRatingButtons = [], _closeButtons = [];

    protected override void OnEnable() => FindUsable(_leaveRatingButtons)?.Select();

    protected override void OnUpdate()
    {
        if (InputMapping.GetKeyDown(ZelkCommands.Cancel)) FindUsable(_closeButtons)?.Clicked.Invoke();
        // What is selected is pressed anyway.
        if (EventSystem.Current?.SelectedObject == null && InputMapping.GetKeyDown(ZelkCommands.Submit)) FindUsable(_leaveRatingButtons)?.Clicked.Invoke();
    }

    /// <summary>
    /// Array order decides: the first that is alive, active and interactable wins. With null the
    /// callers do nothing.
    /// </summary>
    private static Button? FindUsable(Button[] buttons)
    {
        foreach (var button in buttons)
            if (button.IsAlive() && button.SceneObject.ActiveInHierarchy && button.IsInteractable()) return button;
        return null;
    }
}
