using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>The one real window with its OpenGL context, current on the thread that opened it.</summary>
internal sealed unsafe class SdlWindow : WindowDriver
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;

    public SdlWindow(string title, Int2 size, bool offscreen)
    {
        if (offscreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        Check(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO), "display");
        AskForContext();
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE |
            SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        _window = SDL_CreateWindow(title, size.x, size.y, flags);
        Check(_window != null, "window");
        _context = SDL_GL_CreateContext(_window);
        Check(_context != null, "OpenGL 3.3 context");
        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        SDL_GL_SetSwapInterval(1);
        if (!offscreen) SDL_ShowWindow(_window);
    }

    public override GL Gl { get; }

    public override Int2 Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return new Int2(width, height);
        }
    }

    public override bool IsMinimised => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    public override void Present() => SDL_GL_SwapWindow(_window);

    public override void PumpEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            if (e.Type is SDL_EventType.SDL_EVENT_QUIT) App.Quit();
    }

    public override void Close()
    {
        Gl.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void AskForContext()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        // Cameras draw into targets of their own: the window's frame takes only the finished picture.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 0);
    }

    private static void Check(bool succeeded, string wanted)
    {
        if (!succeeded) throw new PlatformException($"The system gave no {wanted}: {SDL_GetError()}");
    }
}
