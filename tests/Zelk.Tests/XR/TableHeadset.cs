/*
 * Plays the part of an OpenXR runtime inside the test process. Negotiation leads to Find, Find
 * gives a function pointer for each name asked, and those functions read and write the standard's
 * structures by byte offset. They share static state: tests set Broken, KnowsEyes, NewRoomAt and
 * Thumb, queue session states with Enter, and afterwards look at the counters and at ReadPicture.
 * Reset has to come before a test, since that state outlives it. Whatever touches textures or
 * calls Disturb needs a current OpenGL context on the calling thread.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zelk.Tests.XR;

/// <summary>
/// A headset made of a table of functions, as its library would offer them. It writes bytes at the places that the standard
/// gives, and knows nothing of how the game lays them out.
/// </summary>
internal static unsafe class TableHeadset
{
    /// <summary>
    /// Width and height of an eye's picture in pixels. ListViews recommends it, ListImages makes
    /// textures of it, and EndFrame checks for it.
    /// </summary>
    public const int Size = 64;

    /// <summary>
    /// The casts turn typed pointers into plain numbers, so each caller must use the very signature
    /// written here. Names missing from the table still get a pointer from Find.
    /// </summary>
    private static readonly Dictionary<string, nint> Functions = new()
    {
        ["xrEnumerateInstanceExtensionProperties"] = (nint)(delegate* unmanaged<byte*, uint, uint*, byte*, int>)&ListExtensions,
        ["xrCreateInstance"] = (nint)(delegate* unmanaged<byte*, ulong*, int>)&CreateInstance,
        ["xrGetSystem"] = (nint)(delegate* unmanaged<ulong, byte*, ulong*, int>)&GetSystem,
        ["xrPollEvent"] = (nint)(delegate* unmanaged<ulong, byte*, int>)&PollEvent,
        ["xrBeginSession"] = (nint)(delegate* unmanaged<ulong, byte*, int>)&BeginSession,
        ["xrRequestExitSession"] = (nint)(delegate* unmanaged<ulong, int>)&RequestExit,
        ["xrDestroySession"] = (nint)(delegate* unmanaged<ulong, int>)&DestroySession,
        ["xrCreateSession"] = (nint)(delegate* unmanaged<ulong, byte*, ulong*, int>)&CreateSession,
        ["xrEnumerateViewConfigurationViews"] = (nint)(delegate* unmanaged<ulong, ulong, uint, uint, uint*, byte*, int>)&ListViews,
        ["xrEnumerateSwapchainFormats"] = (nint)(delegate* unmanaged<ulong, uint, uint*, long*, int>)&ListFormats,
        ["xrEnumerateSwapchainImages"] = (nint)(delegate* unmanaged<ulong, uint, uint*, byte*, int>)&ListImages,
        ["xrAcquireSwapchainImage"] = (nint)(delegate* unmanaged<ulong, byte*, uint*, int>)&AcquireImage,
        ["xrGetOpenGLGraphicsRequirementsKHR"] = (nint)(delegate* unmanaged<ulong, ulong, byte*, int>)&GetRequirements,
        ["xrBeginFrame"] = (nint)(delegate* unmanaged<ulong, byte*, int>)&BeginFrame,
        ["xrEndSession"] = (nint)(delegate* unmanaged<ulong, int>)&EndSession,
        ["xrWaitFrame"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, int>)&WaitFrame,
        ["xrLocateSpace"] = (nint)(delegate* unmanaged<ulong, ulong, long, byte*, int>)&LocateSpace,
        ["xrLocateViews"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, uint, uint*, byte*, int>)&LocateViews,
        ["xrEndFrame"] = (nint)(delegate* unmanaged<ulong, byte*, int>)&EndFrame,
        ["xrCreateAction"] = (nint)(delegate* unmanaged<ulong, byte*, ulong*, int>)&CreateAction,
        ["xrReleaseSwapchainImage"] = (nint)(delegate* unmanaged<ulong, byte*, int>)&ReleaseImage,
        ["xrGetActionStateBoolean"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, int>)&GetButton,
        ["xrGetActionStateVector2f"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, int>)&GetPlace,
        ["xrGetActionStateFloat"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, int>)&GetFloat,
        ["xrApplyHapticFeedback"] = (nint)(delegate* unmanaged<ulong, byte*, byte*, int>)&Pulse,
        ["xrDestroyInstance"] = (nint)(delegate* unmanaged<ulong, int>)&DestroyInstance,
    };

    /// <summary>Calls that make something new all answer in the same way.</summary>
    private static readonly string[] Makers =
        ["xrStringToPath", "xrCreateReferenceSpace", "xrCreateSwapchain", "xrCreateActionSet", "xrCreateActionSpace"];

    private static readonly Queue<uint> States = new();
    private static readonly Dictionary<ulong, string> Actions = [];
    /// <summary>
    /// In the order in which ListImages made them. ReadPicture takes the first as the left eye's,
    /// so the left swapchain must be listed first.
    /// </summary>
    private static uint[] _textures = [];
    /// <summary>
    /// The last handle given out. Reset leaves it alone, so a later test can't be given a handle
    /// that still has an old entry in Actions.
    /// </summary>
    private static ulong _handles;
    /// <summary>
    /// These follow the order of calls: the first lets CreateSession through, the second pairs
    /// BeginFrame with EndFrame, the third lets DestroySession notice a session that was not ended.
    /// </summary>
    private static bool _hasToldNeeds, _isFrameOpen, _isRunning;

    /// <summary>The call that fails from now on.</summary>
    public static string? Broken { get; set; }

    /// <summary>Whether it knows where the eyes are.</summary>
    public static bool KnowsEyes { get; set; }

    /// <summary>When the picture that is drawn will be seen. Each comes 1000 after the last one.</summary>
    public static long Now { get; private set; }

    /// <summary>From then on places are told from a new middle of the room.</summary>
    public static long? NewRoomAt { get; set; }

    /// <summary>Where the thumb lies on a pad, and whether it presses.</summary>
    public static (Vector2 Place, bool IsPressed) Thumb { get; set; }

    /// <summary>It was let go while the player still looked into it.</summary>
    public static bool WasCutOff { get; private set; }

    public static int OpenInstances { get; private set; }

    public static uint GraphicsType { get; private set; }

    public static int FramesWithPictures { get; private set; }

    public static (float Amplitude, long Duration) Felt { get; private set; }

    public static nint Negotiation => (nint)(delegate* unmanaged<byte*, byte*, int>)&Negotiate;

    /// <summary>
    /// KnowsEyes becomes true here but is false before the first call, so a test without Reset
    /// would get no eye poses.
    /// </summary>
    public static void Reset()
    {
        States.Clear();
        _textures = [];
        (Broken, OpenInstances, GraphicsType, FramesWithPictures, Felt) = (null, 0, 0, 0, default);
        (KnowsEyes, _hasToldNeeds, _isFrameOpen, _isRunning, WasCutOff) = (true, false, false, false, false);
        (Now, NewRoomAt, Thumb) = (0, null, default);
    }

    /// <summary>Tells of another state of the session, by its number.</summary>
    public static void Enter(uint state) => States.Enqueue(state);

    /// <summary>Bytes of the picture that the left eye got last, from the bottom up.</summary>
    public static byte[] ReadPicture()
    {
        var pixels = new byte[Size * Size * 4];
        ((delegate* unmanaged<uint, uint, void>)Gl("glBindTexture"))(0x0DE1, _textures[0]);
        fixed (byte* first = pixels) ((delegate* unmanaged<uint, int, uint, uint, byte*, void>)Gl("glGetTexImage"))(0x0DE1, 0, 0x1908, 0x1401, first);
        return pixels;
    }

    /// <summary>
    /// Gives a reference into the caller's memory, so one call can read a field or assign to it.
    /// Offsets follow the 64-bit layout: type at 0, next pointer at 8, the first own field mostly
    /// at 16.
    /// </summary>
    private static ref T At<T>(byte* structure, int offset) where T : unmanaged => ref Unsafe.AsRef<T>(structure + offset);

    private static nint Gl(string name)
    {
        var egl = NativeLibrary.Load("libEGL.so.1");
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return ((delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(egl, "eglGetProcAddress"))(text);
    }

    /// <summary>It draws with the game's own context, and leaves it as it likes.</summary>
    private static void Disturb()
    {
        // Scissor test, sRGB writing, depth test and blending go on. With a scissor of one pixel,
        // a depth test that never passes and only red writable, a game that trusts its earlier
        // OpenGL state draws next to nothing, and ReadPicture shows it.
        foreach (var state in (uint[])[0x0C11, 0x8DB9, 0x0B71, 0x0BE2]) ((delegate* unmanaged<uint, void>)Gl("glEnable"))(state);
        ((delegate* unmanaged<int, int, int, int, void>)Gl("glScissor"))(0, 0, 1, 1);
        ((delegate* unmanaged<int, int, int, int, void>)Gl("glViewport"))(0, 0, 1, 1);
        ((delegate* unmanaged<uint, void>)Gl("glDepthFunc"))(0x0200);
        ((delegate* unmanaged<byte, byte, byte, byte, void>)Gl("glColorMask"))(1, 0, 0, 0);
        ((delegate* unmanaged<uint, void>)Gl("glUseProgram"))(0);
        ((delegate* unmanaged<uint, void>)Gl("glBindVertexArray"))(0);
        ((delegate* unmanaged<uint, uint, void>)Gl("glBindFramebuffer"))(0x8D40, 0);
        // Empties units 0 to 15 and leaves 15 active, so code that binds a texture without
        // choosing a unit first binds it there.
        for (var unit = 0u; unit < 16; unit++)
        {
            ((delegate* unmanaged<uint, void>)Gl("glActiveTexture"))(0x84C0 + unit);
            ((delegate* unmanaged<uint, uint, void>)Gl("glBindTexture"))(0x0DE1, 0);
        }
    }

    /// <summary>
    /// The compiler fills in the calling method's name, so setting Broken to "CreateSession" makes
    /// that function return -1. Find compares Broken with the xr name instead.
    /// </summary>
    private static int Answer([CallerMemberName] string caller = "") => Broken == caller ? -1 : 0;

    [UnmanagedCallersOnly]
    private static int Negotiate(byte* loader, byte* request)
    {
        // Each structure must show its type at 0 and its size of 40 at 8. Only then does the
        // pointer to Find go into the request's last field, at 32.
        if (At<uint>(loader, 0) != 1 || At<ulong>(loader, 8) != 40 || At<uint>(request, 0) != 3 || At<ulong>(request, 8) != 40) return -1;
        At<nint>(request, 32) = (nint)(delegate* unmanaged<ulong, byte*, nint*, int>)&Find;
        return Answer();
    }

    /// <summary>
    /// Looks for a function of its own first, then for the shared Make, and falls back on Agree, so
    /// the pointer is set in each case. With Broken as "xrEndFrame" only that lookup returns -7.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int Find(ulong instance, byte* name, nint* function)
    {
        var wanted = Marshal.PtrToStringUTF8((nint)name)!;
        *function = Functions.TryGetValue(wanted, out var own) ? own
            : Makers.Contains(wanted) ? (nint)(delegate* unmanaged<ulong, byte*, ulong*, int>)&Make
            : (nint)(delegate* unmanaged<ulong, int>)&Agree;
        return wanted == Broken ? -7 : 0;
    }

    [UnmanagedCallersOnly]
    private static int Agree(ulong handle) => 0;

    /// <summary>
    /// Serves the names in Makers. Answer sees them all as "Make", so to fail a single one Broken
    /// must hold its xr name, which fails the lookup.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int Make(ulong parent, byte* info, ulong* made)
    {
        *made = ++_handles;
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int ListExtensions(byte* layer, uint capacity, uint* count, byte* properties)
    {
        string[] names = ["XR_KHR_opengl_enable", "XR_MNDX_egl_enable"];
        *count = 2;
        // An entry takes 152 bytes with its name at 16, so the second name starts at 168. Capacity
        // 0 only asks for the count, and more than 2 would run past the names. No closing zero is
        // written, so the buffer must come zeroed.
        for (var i = 0; i < capacity; i++) Encoding.ASCII.GetBytes(names[i], new Span<byte>(properties + i * 152 + 16, 128));
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int CreateInstance(byte* info, ulong* instance)
    {
        // Wants API version 1.0.0, a 1 in the top 16 bits, at 264 within the application info that
        // starts at 24, and two enabled extensions. A call refused here is not counted as open.
        if (At<uint>(info, 0) != 3 || At<ulong>(info, 24 + 264) != 1UL << 48 || At<uint>(info, 312) != 2) return -1;
        OpenInstances++;
        *instance = ++_handles;
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int DestroyInstance(ulong instance)
    {
        OpenInstances--;
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int GetSystem(ulong instance, byte* info, ulong* system)
    {
        *system = 1;
        return At<uint>(info, 16) == 1 ? Answer() : -1;
    }

    [UnmanagedCallersOnly]
    private static int GetRequirements(ulong instance, ulong system, byte* needs)
    {
        _hasToldNeeds = true;
        return At<uint>(needs, 0) == 1000023005 ? Answer() : -1;
    }

    [UnmanagedCallersOnly]
    private static int CreateSession(ulong instance, byte* info, ulong* session)
    {
        // The standard wants the graphics requirements asked for first. Leaving here keeps the
        // queue and the OpenGL state untouched.
        if (!_hasToldNeeds) return -50;
        GraphicsType = *(uint*)At<nint>(info, 8);
        *session = ++_handles;
        // State 1 is idle. Apart from the 6 that RequestExit queues, later states come from the
        // test through Enter.
        States.Enqueue(1);
        Disturb();
        return At<ulong>(info, 24) == 1 ? Answer() : -1;
    }

    [UnmanagedCallersOnly]
    private static int BeginSession(ulong session, byte* info)
    {
        _isRunning = true;
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int RequestExit(ulong session)
    {
        // 6 is the stopping state. The session still counts as running until EndSession is called.
        States.Enqueue(6);
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int DestroySession(ulong session)
    {
        WasCutOff |= _isRunning;
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int PollEvent(ulong instance, byte* buffer)
    {
        // A change of room goes ahead of waiting states and is told once, as the assignment clears
        // NewRoomAt. The event has type 40, the kind of space at 24 and the time of the change at
        // 32.
        if (NewRoomAt is { } time)
        {
            (At<uint>(buffer, 0), At<uint>(buffer, 24), At<long>(buffer, 32), NewRoomAt) = (40, 3, time, null);
            return 0;
        }
        // 4 means that there is no event, so the caller can stop polling. A broken PollEvent fails
        // only here, after the queued states were told.
        if (!States.TryDequeue(out var state)) return Broken == nameof(PollEvent) ? -1 : 4;
        (At<uint>(buffer, 0), At<uint>(buffer, 24)) = (18, state);
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int ListViews(ulong instance, ulong system, uint type, uint capacity, uint* count, byte* views)
    {
        *count = 2;
        // A view takes 40 bytes. The four numbers from 16 on are recommended and greatest width,
        // then the same for height.
        for (var i = 0; i < capacity; i++) new Span<uint>(views + i * 40 + 16, 4).Fill(Size);
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int ListFormats(ulong session, uint capacity, uint* count, long* formats)
    {
        *count = 1;
        if (capacity > 0) *formats = 0x8C43;
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int ListImages(ulong swapchain, uint capacity, uint* count, byte* images)
    {
        *count = 1;
        // Asking for the count ends here, and this is where a broken ListImages fails.
        if (capacity == 0) return Answer();
        uint texture;
        ((delegate* unmanaged<int, uint*, void>)Gl("glGenTextures"))(1, &texture);
        ((delegate* unmanaged<uint, uint, void>)Gl("glBindTexture"))(0x0DE1, texture);
        ((delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Gl("glTexImage2D"))(
            0x0DE1, 0, 0x8C43, Size, Size, 0, 0x1908, 0x1401, null);
        ((delegate* unmanaged<uint, uint, void>)Gl("glBindTexture"))(0x0DE1, 0);
        At<uint>(images, 16) = texture;
        // Each listing with room makes a new texture, so listing one swapchain twice would shift
        // the places of those after it.
        _textures = [.. _textures, texture];
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int AcquireImage(ulong swapchain, byte* info, uint* index)
    {
        *index = 0;
        Disturb();
        return Answer();
    }

    /// <summary>
    /// Moves the clock: the first frame will be seen at 1000, the second at 2000. The 1 at 32 tells
    /// the game to draw.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int WaitFrame(ulong session, byte* info, byte* state)
    {
        (At<long>(state, 16), At<uint>(state, 32)) = (Now += 1000, 1);
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int BeginFrame(ulong session, byte* info)
    {
        if (_isFrameOpen) return -37;
        _isFrameOpen = true;
        Disturb();
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int EndSession(ulong session)
    {
        _isRunning = false;
        Disturb();
        return _isFrameOpen ? -37 : Answer();
    }

    [UnmanagedCallersOnly]
    private static int ReleaseImage(ulong swapchain, byte* info)
    {
        Disturb();
        return 0;
    }

    /// <summary>Everything is a metre before the middle of the room, and turned a quarter to the left.</summary>
    [UnmanagedCallersOnly]
    private static int LocateSpace(ulong space, ulong room, long time, byte* location)
    {
        // 15 marks orientation and position as both valid and tracked. A turn of +90 degrees about
        // Y takes forward, (0, 0, -1), to (-1, 0, 0), which is left.
        At<ulong>(location, 16) = 15;
        (At<Quaternion>(location, 24), At<Vector3>(location, 40)) =
            (Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2f), new Vector3(0.5f, 1.7f, -1f));
        // Only the time that the last WaitFrame gave is accepted, so a pose asked for with a stale
        // time fails.
        return time == Now ? Answer() : -1;
    }

    [UnmanagedCallersOnly]
    private static int LocateViews(ulong session, byte* info, byte* state, uint capacity, uint* count, byte* views)
    {
        *count = 2;
        // The call still succeeds with two views, but writes neither flags nor poses, so the
        // caller has to look at the flags.
        if (!KnowsEyes) return Answer();
        At<ulong>(state, 16) = 3;
        // Views take 64 bytes. The left eye sits at -0.03 and the right at 0.03. The angles run
        // left, right, up, down, and 0.8 against 0.7 makes the view lopsided on purpose of the
        // projection.
        for (var i = 0; i < 2; i++)
        {
            (At<Quaternion>(views, i * 64 + 16), At<Vector3>(views, i * 64 + 32)) = (Quaternion.Identity, new Vector3(i * 0.06f - 0.03f, 0f, 0f));
            At<Vector4>(views, i * 64 + 44) = new Vector4(-0.8f, 0.7f, 0.75f, -0.75f);
        }
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int EndFrame(ulong session, byte* info)
    {
        if (!_isFrameOpen) return -37;
        _isFrameOpen = false;
        Disturb();
        if (At<uint>(info, 28) == 0) return Answer();
        var layer = *(byte**)At<nint>(info, 32);
        var views = (byte*)At<nint>(layer, 40);
        // Counts a projection layer (35) with two views. A view takes 96 bytes, so 96 is where the
        // second one's type lies and 96 + 80 the width of its image.
        if (At<uint>(layer, 0) == 35 && At<uint>(layer, 32) == 2 && At<uint>(views, 96) == 48 && At<int>(views, 96 + 80) == Size) FramesWithPictures++;
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int CreateAction(ulong set, byte* info, ulong* made)
    {
        *made = ++_handles;
        Actions[*made] = Marshal.PtrToStringUTF8((nint)(info + 16))!;
        return Answer();
    }

    /// <summary>
    /// The action at 16 must come from CreateAction, or the lookup throws. Only "pad_press" follows
    /// Thumb; other buttons read as released, yet active, by the 1 at 32. The hand asked for plays
    /// no part.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int GetButton(ulong session, byte* info, byte* state)
    {
        (At<uint>(state, 16), At<uint>(state, 32)) = (Thumb.IsPressed && Actions[At<ulong>(info, 16)] == "pad_press" ? 1u : 0u, 1);
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int GetPlace(ulong session, byte* info, byte* state)
    {
        (At<Vector2>(state, 16), At<uint>(state, 40)) = (Actions[At<ulong>(info, 16)] == "pad" ? Thumb.Place : Vector2.Zero, 1);
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int GetFloat(ulong session, byte* info, byte* state)
    {
        (At<float>(state, 16), At<uint>(state, 32)) = (0.75f, 1);
        return Answer();
    }

    [UnmanagedCallersOnly]
    private static int Pulse(ulong session, byte* motor, byte* pulse)
    {
        Felt = (At<float>(pulse, 28), At<long>(pulse, 16));
        return 0;
    }
}
