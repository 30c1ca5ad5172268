namespace Zelk.UI;

public static class ZuInputModuleExtensions
{
    /// <summary>The player steps from one thing to the next.</summary>
    public static bool IsAxisNavigation(this ZuInputModule.NavigationMode mode) =>
        mode is >= ZuInputModule.NavigationMode.Midi and <= ZuInputModule.NavigationMode.Digital;
}
