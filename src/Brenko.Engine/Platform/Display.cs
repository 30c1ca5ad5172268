namespace Brenko.Engine;

/// <summary>The screen on which the window is.</summary>
public static class Display
{
    /// <summary>What it can show, from the smallest to the best. May be empty.</summary>
    public static IReadOnlyList<Resolution> Resolutions => Window.Driver.Resolutions;

    public static Resolution Current => Window.Driver.CurrentResolution;

    /// <summary>Pixels an inch as the system sees them; 0 when it does not know.</summary>
    public static float Dpi => Window.Driver.Dpi;
}
