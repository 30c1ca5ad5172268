namespace Zelk.UI;

/// <summary>Does something of its own when the shortcut of its navigable is used.</summary>
public interface INavigableShortcutHandler
{
    /// <returns>False lets the shortcut press the button.</returns>
    bool OnShortcutUsed();
}
