/*
 * Opens an OpenXR instance without the standard loader and wraps the calls that belong to it. The
 * constructor negotiates with the runtime for its function finder, creates the instance with the
 * OpenGL extension, loads the other functions and looks for a headset. Only then can paths, action
 * sets, events and the session be asked for. Failures pass through Check and become
 * OpenXrExceptions, which OpenXrRuntime catches. OpenXrRuntime runs the constructor on a task
 * beside the game, but CreateSession needs the thread that holds the window's context.
 */
using System.Text;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>The conversation with the programs of the headset. Opening it may start them, and take long.</summary>
internal sealed unsafe class OpenXrInstance
{
    private const uint LoaderInfoType = 1, RuntimeRequestType = 3, InterfaceVersion = 1;

    private readonly ulong _handle;
    private readonly ulong _system;

    /// <param name="negotiate">The function with which every conversation begins.</param>
    /// <exception cref="OpenXrException">There is no headset to play with.</exception>
    public OpenXrInstance(nint negotiate)
    {
        var find = Negotiate(negotiate);
        _handle = Create(find);
        // Found before the rest, so that the instance can still be ended when loading the
        // functions or finding a headset fails. The caller gets no object then, and could not call
        // Close.
        var destroy = (delegate* unmanaged<ulong, int>)OpenXrFunctions.Find(find, _handle, "xrDestroyInstance");
        try
        {
            Functions = new OpenXrFunctions(find, _handle);
            var wanted = new SystemGetInfo { head = new Head(4), formFactor = HeadMounted };
            ulong system;
            // A runtime may well be installed with no headset to be had. This is where that shows.
            Check(Functions.GetSystem(_handle, &wanted, &system), "find a headset");
            _system = system;
        }
        catch
        {
            destroy(_handle);
            throw;
        }
    }

    public OpenXrFunctions Functions { get; }

    /// <exception cref="OpenXrException">It failed.</exception>
    public static void Check(int result, string what, bool isAboutGraphics = false)
    {
        // Not every result other than plain success is a failure. EventUnavailable, for one,
        // passes here, and TryGetEvent then looks at it.
        if (Failed(result)) throw new OpenXrException($"it could not {what} ({result})", isAboutGraphics);
    }

    public ulong GetPath(string path)
    {
        ulong id;
        // Native code reads up to a zero byte, which C# strings do not bring into their UTF-8
        // bytes, so it is added by hand.
        fixed (byte* text = Encoding.UTF8.GetBytes(path + '\0')) Check(Functions.StringToPath(_handle, text, &id), $"name {path}");
        return id;
    }

    /// <summary>On the thread that draws: the headset takes over the window's context.</summary>
    public ulong CreateSession()
    {
        var needs = new GraphicsRequirements { head = new Head(1000023005) };
        // The standard demands this question before a session is created, even from a program that
        // would not care about the answer.
        Check(Functions.GetGraphicsRequirements(_handle, _system, &needs), "say which OpenGL it needs");
        var gl = Window.Gl;
        // Packed as OpenXR packs versions, with the major number from bit 48, the minor from bit
        // 32 and the patch below. OpenGL 4.6 becomes 4 << 48 | 6 << 32, so a plain comparison puts
        // versions in order.
        var version = (ulong)gl.GetInteger(Silk.NET.OpenGL.GetPName.MajorVersion) << 48 |
            (ulong)gl.GetInteger(Silk.NET.OpenGL.GetPName.MinorVersion) << 32;
        if (needs.minApiVersionSupported > version) throw new OpenXrException("it needs a newer OpenGL", isAboutGraphics: true);
        ulong session = 0;
        // The session is created inside the callback because the binding is gone once Describe
        // returns.
        OpenXrGraphics.Describe(binding =>
        {
            var info = new SessionCreateInfo { head = new Head(8) { next = (void*)binding }, systemId = _system };
            // A local of its own, since the address of a variable that the lambda captures cannot
            // simply be taken.
            ulong created;
            var result = Functions.CreateSession(_handle, &info, &created);
            // Comes before the check, so that it also happens when creating the session has failed
            // and the game goes on without a headset.
            GpuDevice.Current.TakeBack();
            Check(result, "draw with this graphics card", isAboutGraphics: true);
            session = created;
        });
        return session;
    }

    /// <summary>In pixels: how the headset would have each eye's picture, and the largest that it takes.</summary>
    public (Int2 Wanted, Int2 Largest) GetPictureSizes()
    {
        var views = stackalloc ViewConfigurationView[2];
        // The runtime fills these structures but reads their heads first, so both must be set
        // before the call.
        views[0].head = views[1].head = new Head(41);
        uint count;
        Check(Functions.EnumerateViewConfigurationViews(_handle, _system, StereoView, 2, &count, views), "say how large its pictures are");
        // The first view speaks for both eyes.
        return (new Int2((int)views[0].recommendedImageRectWidth, (int)views[0].recommendedImageRectHeight),
            new Int2((int)views[0].maxImageRectWidth, (int)views[0].maxImageRectHeight));
    }

    /// <returns>False when nothing has happened.</returns>
    public bool TryGetEvent(out EventDataBuffer happened)
    {
        // Made anew for each call, because an event overwrites the head with its own type.
        var buffer = new EventDataBuffer { head = new Head(16) };
        var result = Functions.PollEvent(_handle, &buffer);
        Check(result, "tell what happens");
        happened = buffer;
        // One call takes at most one event from the queue, so a caller that wants them all repeats
        // it until this is false.
        return result != EventUnavailable;
    }

    /// <summary>
    /// The result is dropped on purpose of the profiles: a runtime that refuses one kind of stick
    /// must not keep the others from being suggested.
    /// </summary>
    public void Suggest(InteractionProfileSuggestedBinding bindings) => Functions.SuggestInteractionProfileBindings(_handle, &bindings);

    public ulong CreateActionSet(ActionSetCreateInfo info)
    {
        ulong set;
        Check(Functions.CreateActionSet(_handle, &info, &set), "take actions");
        return set;
    }

    /// <summary>
    /// Ends everything made from this instance, so the session is closed first, as
    /// OpenXrRuntime.Stop does.
    /// </summary>
    public void Close() => Functions.DestroyInstance(_handle);

    /// <summary>Fills a fixed text of a structure.</summary>
    public static void Write(string text, byte* into, int size) =>
        Encoding.UTF8.GetBytes(text.AsSpan(), new Span<byte>(into, size - 1));

    private static delegate* unmanaged<ulong, byte*, void**, int> Negotiate(nint negotiate)
    {
        // The range keeps the major number of ApiVersion and leaves the minor (up to 4095) and the
        // patch open, so newer runtimes of the same major version fit. The instance itself is
        // still created for exactly ApiVersion.
        var info = new LoaderInfo
        {
            structType = LoaderInfoType, structVersion = 1, structSize = (nuint)sizeof(LoaderInfo),
            minInterfaceVersion = InterfaceVersion, maxInterfaceVersion = InterfaceVersion,
            minApiVersion = ApiVersion, maxApiVersion = ApiVersion | 0xFFFUL << 32 | uint.MaxValue,
        };
        var request = new RuntimeRequest { structType = RuntimeRequestType, structVersion = 1, structSize = (nuint)sizeof(RuntimeRequest) };
        Check(((delegate* unmanaged<LoaderInfo*, RuntimeRequest*, int>)negotiate)(&info, &request), "agree on a language");
        // Every other function is found through this one, so without it there is nothing to go on
        // with.
        return request.getInstanceProcAddr != null ? request.getInstanceProcAddr : throw new OpenXrException("it has no functions");
    }

    private static ulong Create(delegate* unmanaged<ulong, byte*, void**, int> find)
    {
        var offered = GetExtensions(find);
        if (!offered.Contains(OpenXrGraphics.Extension)) throw new OpenXrException("it takes no OpenGL", isAboutGraphics: true);
        // No instance exists yet, hence the 0. The standard answers that only for the few
        // functions that are needed to create one.
        var create = (delegate* unmanaged<InstanceCreateInfo*, ulong*, int>)OpenXrFunctions.Find(find, 0, "xrCreateInstance");
        // OpenGL is a must and was checked above. EGL is enabled only where it is offered, since
        // asking for an unknown extension makes the creation fail.
        var info = new InstanceCreateInfo { head = new Head(3), enabledExtensionCount = offered.Contains(OpenXrGraphics.EglExtension) ? 2u : 1u };
        info.applicationInfo.apiVersion = ApiVersion;
        Write(SdlSystem.ProgramName is { Length: > 0 } name ? name : "Game", info.applicationInfo.applicationName, 128);
        Write("Brenko", info.applicationInfo.engineName, 128);
        fixed (byte* drawing = Encoding.UTF8.GetBytes(OpenXrGraphics.Extension + '\0'), egl = Encoding.UTF8.GetBytes(OpenXrGraphics.EglExtension + '\0'))
        {
            // Holds both names in any case. With a count of 1 the runtime never reads the second,
            // so OpenGL has to stay first.
            var names = stackalloc byte*[] { drawing, egl };
            info.enabledExtensionNames = names;
            ulong instance;
            Check(create(&info, &instance), "start");
            return instance;
        }
    }

    private static HashSet<string> GetExtensions(delegate* unmanaged<ulong, byte*, void**, int> find)
    {
        var list = (delegate* unmanaged<byte*, uint, uint*, ExtensionProperties*, int>)OpenXrFunctions.Find(find, 0, "xrEnumerateInstanceExtensionProperties");
        uint count;
        // Asked twice, as is usual in OpenXR: with no room the call tells only the count, and with
        // an array of that size it fills in the entries.
        Check(list(null, 0, &count, null), "say what it knows");
        var properties = new ExtensionProperties[count];
        // Each entry needs its head before the runtime will fill it.
        Array.Fill(properties, new ExtensionProperties { head = new Head(2) });
        var names = new HashSet<string>();
        fixed (ExtensionProperties* first = properties)
        {
            Check(list(null, count, &count, first), "say what it knows");
            // The second call writes count again, so the smaller number keeps the loop inside the
            // array.
            for (var i = 0; i < Math.Min(count, properties.Length); i++) names.Add(Encoding.UTF8.GetString(Read(first[i].extensionName, 128)));
        }
        return names;
    }

    /// <summary>
    /// Cuts a fixed field at its first zero, or takes all of it when there is none. The span points
    /// into the caller's memory and must be used while that is pinned.
    /// </summary>
    private static ReadOnlySpan<byte> Read(byte* text, int size)
    {
        var all = new ReadOnlySpan<byte>(text, size);
        return all.IndexOf((byte)0) is >= 0 and var end ? all[..end] : all;
    }
}
