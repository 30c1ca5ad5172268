namespace Brenko.Engine;

/// <summary>Stored settings keep the numbers.</summary>
public enum WindowMode
{
    /// <summary>The screen changes to the window's resolution, and nothing else shares it.</summary>
    ExclusiveFullScreen = 0,

    /// <summary>A window without a frame as large as the screen.</summary>
    FullScreenWindow = 1,
    MaximisedWindow = 2,
    Windowed = 3,
}
