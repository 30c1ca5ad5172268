using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>The program's window. Until one is opened, and in tests, it is a size without a picture.</summary>
public static class Window
{
    private static int _vSyncCount = 1;

    static Window() => StaticState.OnReset(static () =>
    {
        Close();
        SafeAreaOverride = null;
        _vSyncCount = 1;
        MaxQueuedFrames = 0;
    });

    public static int Width => Size.x;

    public static int Height => Size.y;

    /// <summary>In pixels, the same for a whole frame.</summary>
    public static Int2 Size => Driver.Size;

    /// <summary>The part that no notch and no rounded corner covers, in pixels from the lower left corner.</summary>
    public static Rect SafeArea => SafeAreaOverride ?? Driver.SafeArea;

    /// <summary>Shows how a screen looks that is not at hand.</summary>
    public static Rect? SafeAreaOverride { get; set; }

    public static bool IsMinimised => Driver.IsMinimised;

    /// <summary>The one that it has, which may be another than it was last given.</summary>
    public static WindowMode Mode => Driver.Mode;

    /// <summary>Refreshes of the screen for each picture, from 1 to 4; 0 shows pictures as soon as they are drawn.</summary>
    public static int VSyncCount
    {
        get => _vSyncCount;
        set
        {
            _vSyncCount = Numbers.Clamp(value, 0, 4);
            ApplyVSync();
        }
    }

    /// <summary>
    /// How many pictures may wait to be drawn: fewer show sooner what the player does, more keep the rhythm. 0 leaves it to
    /// the driver.
    /// </summary>
    public static int MaxQueuedFrames { get; set; }

    /// <summary>There is a context to draw with.</summary>
    public static bool CanDraw => Driver.Gl is not null;

    internal static WindowDriver Driver { get; private set; } = new HeadlessWindow();

    /// <summary>The functions of the OpenGL 3.3 core context, for the thread that opened the window.</summary>
    internal static GL Gl => Driver.Gl ?? throw new InvalidOperationException("There is no window to draw in.");

    public static void Open(string title, Int2 size) => Use(() => new SdlWindow(title, size, offscreen: false));

    /// <summary>Opens one that no screen shows: the same drawing without a display.</summary>
    public static void OpenOffscreen(Int2 size) => Use(() => new SdlWindow("", size, offscreen: true));

    /// <summary>Opens none, but draws with functions from elsewhere: for measurements.</summary>
    public static void OpenHeadless(Func<string, nint> findFunction) => Use(() => new HeadlessWindow(GL.GetApi(findFunction)));

    public static void Close() => Use(static () => new HeadlessWindow());

    /// <summary>Closes it for good: what only the graphics card has goes with it, where reading it back would hold up the end.</summary>
    public static void End()
    {
        CardMemory.Forget();
        Close();
    }

    /// <summary>A full-screen window takes the size of its screen, whatever is asked for.</summary>
    public static void SetMode(Resolution resolution, WindowMode mode) => Driver.SetMode(resolution, mode);

    /// <summary>The picture as it was drawn last, row by row from the bottom. Slow: for tests and screenshots.</summary>
    public static unsafe Color32[] ReadPicture()
    {
        RenderPipeline.CatchUp();
        var pixels = new Color32[Width * Height];
        GpuDevice.Current.BindFrame(0, new RectInt(0, 0, Width, Height));
        fixed (Color32* start = pixels)
            Gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        return pixels;
    }

    /// <summary>Who wears a headset must not wait for the screen.</summary>
    internal static void ApplyVSync() => Driver.SetVSync(Xr.IsRunning ? 0 : _vSyncCount);

    private static void Use(Func<WindowDriver> open)
    {
        // The headset draws with the context of this window.
        Xr.Runtime?.Stop();
        // Once another window is open, its context is asked, and knows nothing of what this one's was given.
        if (CanDraw) CardMemory.TakeAllBack();
        var driver = open();
        Driver.Close();
        Driver = driver;
        if (CanDraw) RenderPipeline.Install();
    }
}
