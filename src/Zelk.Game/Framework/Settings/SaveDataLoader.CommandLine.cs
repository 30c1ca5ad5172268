/*
 * Walks through the start arguments once and writes window mode and size into the stored settings,
 * from which the window later takes them.
 */
namespace Zelk.Framework;

public sealed partial class SaveDataLoader
{
    /// <summary>What the program was started with counts as if the player had set it.</summary>
    public static void ProcessCommandLineArguments(IReadOnlyList<string> arguments)
    {
        var graphics = GraphicsSettingsDataStore.OfWindow;
        for (var i = 0; i < arguments.Count; i++)
        {
            if (arguments[i] == "-disableWacom") InputMapping.disableWacom = true;
            // The switches below need a whole number as the next argument; -disableWacom takes
            // none and is therefore tested before this.
            if (!int.TryParse(arguments.GetElementOrDefault(i + 1), out var value)) continue;
            // 1 asks for exclusive mode, any other number for a borderless window.
            if (arguments[i].Contains("-screen-fullscreen"))
                graphics?.ScreenWindowMode.SetValue(
                    (int)(value == 1 ? WindowMode.ExclusiveFullScreen : WindowMode.FullScreenWindow));
            else if (arguments[i].Contains("-screen-height") && value > 0) graphics?.ResolutionHeight.SetValue(value);
            else if (arguments[i].Contains("-screen-width") && value > 0) graphics?.ResolutionWidth.SetValue(value);
        }
    }
}
