/*
 * Opens a window with its OpenGL context through SDL and keeps what the engine asks about it. The
 * constructor brings up video, window and context in a fixed order, then measures the window;
 * unless it is offscreen, it also attaches input, sizes the window and shows it. After that,
 * PumpEvents carries SDL's events to Handle, which keeps the size, safe area and minimised state
 * current, and then to the input. Present ends a picture by swapping buffers. Questions of
 * resolution and window mode go on to SdlScreen.
 */
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>The one real window with its OpenGL context, current on the thread that opened it.</summary>
internal sealed unsafe class SdlWindow : WindowDriver
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly SdlInput? _input;
    private readonly SdlScreen _screen;
    private readonly FrameQueue _queue;
    /// <summary>
    /// In pixels, not in SDL's window units. Measure alone writes it, so between two calls of
    /// PumpEvents it stays the same.
    /// </summary>
    private Int2 _size;
    private Rect _safeArea;
    private bool _isMinimised;

    public SdlWindow(string title, Int2 size, bool offscreen)
    {
        Memory.KeepLargeBlocksApart();
        // SDL picks its video driver while the subsystem starts, so this hint must come before
        // SDL_InitSubSystem.
        if (offscreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        // Hardly any headset takes the context of a Wayland window.
        else if (Xr.Runtime is not null && OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SdlSystem.Check(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO), "display");
        // SDL chooses the window's pixel format from these attributes, so they must be set before
        // the window is made.
        AskForContext();
        _window = SDL_CreateWindow(title, size.x, size.y, SDL_WindowFlags.SDL_WINDOW_OPENGL |
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY |
            SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        SdlSystem.Check(_window != null, "window");
        _context = CreateContext(_window);
        SdlSystem.Check(_context != null, "OpenGL 3.3 context");
        // Creating the context has also made it current on this thread, which looking up the
        // functions relies on.
        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        _queue = new FrameQueue(Gl);
        _screen = new SdlScreen(_window);
        // No event has been read yet, so without this call size and safe area would be empty.
        Measure();
        // An offscreen window stays hidden and has no input, which is why _input may be null.
        if (offscreen) return;
        _input = new SdlInput(_window);
        WindowsSession.Listen(_window);
        SetVSync(Window.VSyncCount);
        SdlIcon.Show(_window, "icon");
        SDL_SetWindowMinimumSize(_window, 640, 360);
        _screen.SetSize(size.x, size.y);
        // Its frame comes with the first picture, and needs some room above.
        SDL_SetWindowPosition(_window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        SDL_ShowWindow(_window);
    }

    public override GL Gl { get; }
    public override Int2 Size => _size;
    public override Rect SafeArea => _safeArea;
    public override bool IsMinimised => _isMinimised;
    public override WindowMode Mode => _screen.Mode;
    public override IReadOnlyList<Resolution> Resolutions => _screen.Resolutions;
    public override Resolution CurrentResolution => _screen.Current;
    public override float Dpi => _screen.Dpi;

    public override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void SetMode(Resolution resolution, WindowMode mode) => _screen.SetMode(resolution, mode);

    public override void SetVSync(int count) => SDL_GL_SetSwapInterval(count);

    public override void ShowCursor(bool visible)
    {
        if (visible) SDL_ShowCursor();
        else SDL_HideCursor();
    }

    public override void HoldCursor(bool held) => SDL_SetWindowRelativeMouseMode(_window, held);

    /// <summary>
    /// Takes pixels counted from the bottom, while SDL wants window units from the top. With a
    /// density of 2 and a height of 1440, (200, 1340) becomes (100, 50).
    /// </summary>
    public override void MoveCursor(Vector2 position)
    {
        var density = SDL_GetWindowPixelDensity(_window);
        SDL_WarpMouseInWindow(_window, position.X / density, (_size.y - position.Y) / density);
    }

    public override void EditText(bool active)
    {
        if (active) SDL_StartTextInput(_window);
        else SDL_StopTextInput(_window);
    }

    public override void Raise()
    {
        if (_isMinimised) SDL_RestoreWindow(_window);
        // Windows would leave it behind the window that the player uses.
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8);
        SDL_RaiseWindow(_window);
    }

    public override void PumpEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            Handle(e);
            _input?.Handle(e);
        }
        // Only after the queue is empty: the input may still need the noted times while events are
        // handled.
        X11InputTimes.Forget();
    }

    public override void Present()
    {
        SDL_GL_SwapWindow(_window);
        _queue.Limit(Window.MaxQueuedFrames);
    }

    /// <summary>
    /// Goes backwards through the constructor: GL is released while its context still exists, the
    /// context before its window, and video last.
    /// </summary>
    public override void Close()
    {
        _input?.Close();
        Gl.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static SDL_GLContextState* CreateContext(SDL_Window* window)
    {
        // Some headsets want more than the game itself.
        if (Xr.Runtime is not null)
        {
            AskForVersion(4, 5);
            var newer = SDL_GL_CreateContext(window);
            if (newer != null) return newer;
            // The attributes outlast the failed attempt, so without this the second one would ask
            // for 4.5 again.
            AskForVersion(3, 3);
        }
        return SDL_GL_CreateContext(window);
    }

    private static void AskForVersion(int major, int minor)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, major);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, minor);
    }

    private static void AskForContext()
    {
        AskForVersion(3, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        // Cameras draw into targets of their own: the window's frame takes only the finished picture.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 0);
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: App.Quit(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: App.ReportFocus(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: App.ReportFocus(false); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: _isMinimised = true; break;
            // A minimised window may come back maximised, so either event ends that state.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                _isMinimised = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                Measure();
                break;
        }
    }

    /// <summary>
    /// Turns SDL's safe area, in window units from the top left, into pixels from the bottom left.
    /// With a density of 2 and a height of 1440, an area at y 20 that is 680 high gets the lower
    /// edge 1440 - 700 * 2 = 40 and the height 1360.
    /// </summary>
    private void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        _size = new Int2(width, height);
        SDL_Rect area;
        if (!SDL_GetWindowSafeArea(_window, &area)) area = new SDL_Rect { w = width, h = height };
        var density = SDL_GetWindowPixelDensity(_window);
        _safeArea = new Rect(area.x * density, height - (area.y + area.h) * density, area.w * density, area.h * density);
    }
}
