/*
 * Passes the OpenGL context that is current on the calling thread to OpenXR, as a binding
 * structure. Describe takes Windows, or else tries X11 and then EGL, and hands the binding to the
 * callback as a bare address. That binding lives on the stack of the method that filled it, so
 * whatever needs it must happen inside the callback, as OpenXrInstance.CreateSession does. Native
 * functions are looked up by name at each call, and nothing is kept in between.
 */
using System.Runtime.InteropServices;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>
/// Hands the window's own context over to the headset. Which words describe it depends on who made it: Windows, X11, or EGL.
/// </summary>
internal static unsafe class OpenXrGraphics
{
    public const string Extension = "XR_KHR_opengl_enable";

    /// <summary>Needed where the context comes from EGL.</summary>
    public const string EglExtension = "XR_MNDX_egl_enable";

    /// <summary>
    /// The number in the head tells the runtime which structure it was given, so each must stay
    /// with its own binding.
    /// </summary>
    private const uint Win32Type = 1000023000, XlibType = 1000023001, EglType = 1000048004;
    private const int GlxConfigId = 0x8013, EglConfigId = 0x3028, EglNone = 0x3038;

    /// <summary>Runs on the thread of the window.</summary>
    /// <param name="use">Gets the description, which is gone afterwards.</param>
    public static void Describe(Action<nint> use)
    {
        // A Try method that returns false has not called the callback, so the next one may. The
        // flag on the exception ends up in OpenXrRuntime.LacksGraphics.
        if (OperatingSystem.IsWindows()) DescribeWindows(use);
        else if (!TryDescribeX11(use) && !TryDescribeEgl(use)) throw new OpenXrException("the window has no context for it", isAboutGraphics: true);
    }

    private static void DescribeWindows(Action<nint> use)
    {
        var gl = NativeLibrary.Load("opengl32.dll");
        var binding = new GraphicsBindingWin32
        {
            head = new Head(Win32Type),
            hDC = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(gl, "wglGetCurrentDC"))(),
            hGLRC = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(gl, "wglGetCurrentContext"))(),
        };
        use((nint)(&binding));
    }

    private static bool TryDescribeX11(Action<nint> use)
    {
        if (!NativeLibrary.TryLoad("libGL.so.1", out var gl)) return false;
        var context = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(gl, "glXGetCurrentContext"))();
        var display = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(gl, "glXGetCurrentDisplay"))();
        // GLX answers for the calling thread. A zero means that no context of its kind is current
        // here, which leaves the turn to EGL.
        if (context == 0 || display == 0) return false;

        int id, count;
        ((delegate* unmanaged<nint, nint, int, int*, int>)NativeLibrary.GetExport(gl, "glXQueryContext"))(display, context, GlxConfigId, &id);
        // The context tells only the number of its configuration, but the binding wants the
        // configuration itself. So the number becomes a search: a key, its value, and a 0 that
        // ends the list.
        var wanted = stackalloc int[] { GlxConfigId, id, 0 };
        var configs = ((delegate* unmanaged<nint, int, int*, int*, nint*>)NativeLibrary.GetExport(gl, "glXChooseFBConfig"))(display, 0, wanted, &count);
        if (configs == null || count == 0) return false;
        var visual = ((delegate* unmanaged<nint, nint, nint*>)NativeLibrary.GetExport(gl, "glXGetVisualFromFBConfig"))(display, configs[0]);
        var binding = new GraphicsBindingXlib
        {
            head = new Head(XlibType),
            xDisplay = display,
            // The number of a visual stands behind the pointer to it.
            visualid = visual == null ? 0 : (uint)visual[1],
            glxFBConfig = configs[0],
            glxDrawable = ((delegate* unmanaged<nuint>)NativeLibrary.GetExport(gl, "glXGetCurrentDrawable"))(),
            glxContext = context,
        };
        use((nint)(&binding));
        return true;
    }

    private static bool TryDescribeEgl(Action<nint> use)
    {
        if (!NativeLibrary.TryLoad("libEGL.so.1", out var egl)) return false;
        var context = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(egl, "eglGetCurrentContext"))();
        var display = ((delegate* unmanaged<nint>)NativeLibrary.GetExport(egl, "eglGetCurrentDisplay"))();
        if (context == 0 || display == 0) return false;

        int id, count;
        nint config;
        ((delegate* unmanaged<nint, nint, int, int*, uint>)NativeLibrary.GetExport(egl, "eglQueryContext"))(display, context, EglConfigId, &id);
        // The same search as for X11, ended by EGL's own mark. One place for a result is enough,
        // as the number belongs to a single configuration. Without a match the binding goes out
        // with a config of 0.
        var wanted = stackalloc int[] { EglConfigId, id, EglNone };
        ((delegate* unmanaged<nint, int*, nint*, int, int*, uint>)NativeLibrary.GetExport(egl, "eglChooseConfig"))(display, wanted, &config, 1, &count);
        var binding = new GraphicsBindingEgl
        {
            head = new Head(EglType),
            getProcAddress = NativeLibrary.GetExport(egl, "eglGetProcAddress"),
            display = display,
            config = count > 0 ? config : 0,
            context = context,
        };
        use((nint)(&binding));
        return true;
    }
}
