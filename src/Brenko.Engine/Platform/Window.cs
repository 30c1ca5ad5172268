using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>The program's window. Until one is opened, and in tests, it is a size without a picture.</summary>
public static class Window
{
    private static WindowDriver _driver = new HeadlessWindow();

    static Window() => StaticState.OnReset(Close);

    public static int Width => Size.x;

    public static int Height => Size.y;

    /// <summary>In pixels.</summary>
    public static Int2 Size => _driver.Size;

    public static bool IsMinimised => _driver.IsMinimised;

    /// <summary>There is a context to draw with.</summary>
    public static bool CanDraw => _driver.Gl is not null;

    /// <summary>The functions of the OpenGL 3.3 core context, for the thread that opened the window.</summary>
    internal static GL Gl => _driver.Gl ?? throw new InvalidOperationException("There is no window to draw in.");

    internal static WindowDriver Driver => _driver;

    public static void Open(string title, Int2 size) => Use(new SdlWindow(title, size, offscreen: false));

    /// <summary>Opens one that no screen shows: the same drawing without a display.</summary>
    public static void OpenOffscreen(Int2 size) => Use(new SdlWindow("", size, offscreen: true));

    public static void Close() => Use(new HeadlessWindow());

    /// <summary>Puts the picture that was drawn on the screen.</summary>
    internal static void Present() => _driver.Present();

    private static void Use(WindowDriver driver)
    {
        _driver.Close();
        _driver = driver;
    }
}
