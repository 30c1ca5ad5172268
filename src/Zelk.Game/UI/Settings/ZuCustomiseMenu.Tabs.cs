/*
 * Moves between the settings pages with the shoulder buttons, and keeps the headset page out of
 * reach without a headset. A press goes no further once a popout with navigables is open or a page
 * has gone back by its own rule; otherwise it returns a tab to its first child, or else looks for
 * the next valid tab.
 */
namespace Zelk.UI;

public sealed partial class ZuCustomiseMenu
{
    protected override void ShoulderButtonPressedInDirection(int direction)
    {
        if (GameStates.FindRelativeToDeepestState(StateNames.CustomiseMenu) is not { } menu) return;
        if (PreviewHasUserControl)
        {
            // On other devices the same buttons play.
            if (InputMapping.LastControllerType != GameControllerType.Keyboard) return;
            PreviewHasUserControl = false;
        }
        // The second check also acts: when it returns true it has already gone back, so the tab
        // must stay.
        if (ZuPopoutControlHandler.ActivePopoutHasNavigables || GoBackToConfigDefinedState()) return;

        var (chosen, count) = (menu.DesiredChildIndex, menu.childStates.Length);
        var tab = menu.childStates.GetElementOrDefault(chosen);
        if (tab is { childStates.Length: > 0, DesiredChildIndex: > 0 } && IsValidTab(tab))
        {
            tab.ChangeDesiredActiveChild(0);
            return;
        }
        for (var i = 1; i < count; i++)
        {
            // Wraps at both ends: from tab 0 of 5, direction -1 gives -1 and so tab 4.
            var next = (chosen + direction * i).Repeat(count);
            if (!IsValidTab(menu.childStates[next])) continue;
            menu.ChangeDesiredActiveChild(next);
            return;
        }
    }

    /// <summary>The page for headsets is there only with one.</summary>
    private static bool IsValidTab(GameState tab) =>
        XRSystem.Connected || !tab.IsNamed(StateNames.CustomiseXRSettingsContainer);

    private static void ChooseValidTab(GameState menu)
    {
        var count = menu.childStates.Length;
        for (var i = 0; i < count; i++)
        {
            // Begins at offset 0, so a desired tab that is valid is kept.
            var tab = (menu.DesiredChildIndex + i) % count;
            if (!IsValidTab(menu.childStates[tab])) continue;
            menu.ChangeDesiredActiveChild(tab);
            return;
        }
    }
}
