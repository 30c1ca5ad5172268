/*
 * Passes a wish on only when it differs from ShouldBeOpen, so repeating it is harmless; a missing
 * or dead group gives false.
 */
namespace Zelk.UI;

public static class ZelkMenuGroupExtensions
{
    /// <returns>Whether the wish has changed.</returns>
    public static bool SetShouldBeOpen(this ZelkMenuGroup? group, bool open, bool immediately)
    {
        if (!group.IsAlive() || group.ShouldBeOpen == open) return false;
        if (open) group.OpenMenu(immediately);
        else group.CloseMenu(immediately);
        return true;
    }
}
