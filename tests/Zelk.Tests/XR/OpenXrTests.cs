/*
 * OpenXrRuntime is run here against TableHeadset, which it reaches through the negotiation
 * function passed to its constructor. Tests announce session states with Enter, step the host so
 * that the runtime can react, and compare the runtime's state with what TableHeadset recorded,
 * such as frames, pictures and open instances. TableHeadset is static, so the constructor resets
 * it before each test. Setting Broken makes a named call fail. Two further tests need no session:
 * one loads a library through a linked manifest, the other checks the memory layout of the
 * structures.
 */
using System.Runtime.InteropServices;
using Zelk.Tests.Engine.Drawing;

namespace Zelk.Tests.XR;

/// <summary>The game speaks to a headset in the words of the standard.</summary>
public sealed class OpenXrTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly OpenXrRuntime _headset = new(static () => TableHeadset.Negotiation);

    public OpenXrTests()
    {
        TableHeadset.Reset();
        Xr.Runtime = _headset;
    }

    /// <summary>
    /// The headset stops first, because its session draws with the graphics that the host owns.
    /// </summary>
    public void Dispose()
    {
        _headset.Stop();
        _host.Dispose();
    }

    [Fact]
    public void Somebody_looks_into_it_until_it_wants_to_end()
    {
        var eye = new SceneObject("eye").Add<Camera>();
        (eye.DrawsHeadset, eye.Background) = (true, new Color(0.2f, 0.4f, 0.6f));
        // The shape fills only the upper part of the view, so that a picture delivered upside down
        // is noticed below.
        var shape = new SceneObject("high up");
        shape.Transform.Position = new Vector3(0f, 3f, 3f);
        shape.Add<MeshFilter>().SharedMesh = Shapes.Quad();
        shape.Transform.LocalScale = new Vector3(3f);
        shape.Add<MeshRenderer>().SharedMaterial = new Material(ContentStore.Load<Shader>("shaders", "basic/unlit"));

        // More than the headset takes.
        _headset.PictureScale = 4f;
        _headset.Start();
        _host.StepWhileLoading(static () => TableHeadset.GraphicsType != 0);
        Assert.Equal((XrState.Starting, 1000048004u), (_headset.State, TableHeadset.GraphicsType));
        // The numbers are session states of OpenXR: 2 is ready, 3 synchronized, 5 focused, 6
        // stopping, 1 idle and 8 exiting. The runtime stays in Starting until the session is
        // ready.
        TableHeadset.Enter(2);
        _host.StepWhileLoading(() => _headset.State == XrState.Running);
        TableHeadset.Enter(5);
        _host.Step(3);

        Assert.True(TableHeadset.FramesWithPictures >= 2);
        var pixels = TableHeadset.ReadPicture();
        // A pixel takes four bytes, so this is column 32 of row 8, and the next line reads the
        // same column of row 56. Three bytes leave out alpha.
        var low = pixels.AsSpan(TableHeadset.Size * 8 * 4 + 32 * 4, 3);
        var high = pixels.AsSpan(TableHeadset.Size * 56 * 4 + 32 * 4, 3);
        // The low pixel shows the background, 0.2 * 255 = 51 in red and 0.6 * 255 = 153 in blue,
        // and the high one the bright shape. Being within 4 leaves room for rounding.
        Assert.True(Math.Abs(low[0] - 51) < 4 && Math.Abs(low[2] - 153) < 4 && high[0] > 240, $"{low[0]} {low[2]} {high[0]}");

        Assert.Contains(_headset.RightHand, InputDevices.All);
        Assert.True(_headset.RightHand is { IsTracked.IsPressed: true, Trigger.Value: 0.75f });
        Assert.Equal(new Vector3(0.5f, 1.7f, 1f), _headset.RightHand.Position.Value);
        // A hand in the engine points along its own +Z, whereas ahead is -Z in OpenXR. A mistake
        // in converting the rotation would turn this direction away from -X.
        var pointed = Vector3.Transform(Vector3.UnitZ, _headset.RightHand.Rotation.Value);
        Assert.True(Vector3.Distance(-Vector3.UnitX, pointed) < 0.001f, $"{pointed}");
        _headset.RightHand.Pulse(0.5f, 0.125f);
        // OpenXR counts durations in nanoseconds, so 0.125 seconds must arrive as 125,000,000.
        Assert.Equal((0.5f, 125_000_000), TableHeadset.Felt);

        TableHeadset.Enter(6);
        TableHeadset.Enter(1);
        TableHeadset.Enter(8);
        _host.Step(4);
        // After the exiting state the runtime has to be off without a call to Stop, and its
        // instance closed.
        Assert.Equal((XrState.Off, 0), (_headset.State, TableHeadset.OpenInstances));
        Assert.DoesNotContain(_headset.RightHand, InputDevices.All);
    }

    [Fact]
    public void Taken_off_it_rests_and_it_is_gone_before_the_window()
    {
        var eye = new SceneObject("eye").Add<Camera>();
        (eye.DrawsHeadset, eye.Background) = (true, new Color(0f, 0f, 1f));
        Run();
        _host.StepWhileLoading(static () => TableHeadset.FramesWithPictures > 0);

        // Many only stop to show what they get.
        TableHeadset.Enter(3);
        _host.Step(3);
        Assert.Equal(XrState.Resting, _headset.State);
        TableHeadset.Enter(5);
        _host.Step(2);

        // While the positions of the eyes are unknown, the session keeps running but must not hand
        // over pictures, so the count stays at what was seen before.
        TableHeadset.KnowsEyes = false;
        var seen = TableHeadset.FramesWithPictures;
        _host.Step(3);
        Assert.Equal((XrState.Running, seen), (_headset.State, TableHeadset.FramesWithPictures));
        // Stopping and idle without exiting means that the headset was only taken off. The
        // instance stays open, so that the ready state further down can begin again without
        // another Start.
        TableHeadset.Enter(6);
        TableHeadset.Enter(1);
        _host.Step(3);
        Assert.Equal((XrState.Resting, 1), (_headset.State, TableHeadset.OpenInstances));
        Assert.True(new Picture()[9, 9].b > 200);

        TableHeadset.KnowsEyes = true;
        TableHeadset.Enter(2);
        _host.StepWhileLoading(() => TableHeadset.FramesWithPictures > seen);
        // Closing the window must end the session and the instance in good order, although nothing
        // here calls Stop first.
        Window.Close();
        Assert.Equal((XrState.Off, 0, false), (_headset.State, TableHeadset.OpenInstances, TableHeadset.WasCutOff));
    }

    /// <summary>The headset says beforehand when the room will have another middle.</summary>
    [Fact]
    public void The_view_is_reset_with_the_first_picture_of_the_new_room()
    {
        var (frames, resets) = (0, new List<int>());
        // The handler notes the value of frames at the moment of the reset. A reset during Run
        // would be noted as 0 and fail the test too.
        _headset.ViewReset += () => resets.Add(frames);
        Run();
        TableHeadset.NewRoomAt = TableHeadset.Now + 3500;
        for (frames = 1; frames <= 6; frames++) _host.Step();
        // The change is announced ahead, so the reset must come neither at the first step nor
        // twice, but once, with the fourth.
        Assert.Equal([4], resets);
    }

    [Theory]
    [InlineData(0.9f, 0f, false, 0f, false)]
    [InlineData(0.9f, 0f, true, 1f, false)]
    [InlineData(0.2f, 0.1f, true, 0f, true)]
    public void A_thumb_that_rests_on_a_pad_means_nothing_until_it_presses(float x, float y, bool isPressed, float stick, bool button)
    {
        // Far from the middle, 0.9 counts as a full push of the stick, but only when pressed. A
        // press near the middle, at 0.2 and 0.1, is the primary button instead and leaves the
        // stick at 0.
        TableHeadset.Thumb = (new Vector2(x, y), isPressed);
        Run();
        Assert.Equal((stick, button), (_headset.LeftHand.Thumbstick.Value.X, _headset.LeftHand.Primary.IsPressed));
    }

    [Theory]
    [InlineData("GetSystem", false)]
    [InlineData("CreateSession", true)]
    public void It_knows_whether_the_headset_is_missing_or_the_graphics_card(string call, bool isAboutGraphics)
    {
        TableHeadset.Broken = call;
        _headset.Start();
        _host.StepWhileLoading(() => _headset.State == XrState.Off);
        // A failing GetSystem concerns the headset, a failing CreateSession the graphics. Both end
        // in Off, so LacksGraphics is what tells them apart.
        Assert.Equal(isAboutGraphics, _headset.LacksGraphics);
    }

    /// <summary>Programs of headsets set a link to the file that lies beside their library.</summary>
    [Fact]
    public void The_library_lies_beside_the_file_that_a_link_leads_to()
    {
        var home = Directory.CreateDirectory(Path.Combine(_host.DataFolder, "headset", "bin")).Parent!.FullName;
        // Loading needs a real shared library with a function that can be found by name, so SDL
        // serves under another name, and the manifest maps the negotiation function to
        // SDL_GetVersion.
        var sdl = Directory.GetFiles(AppContext.BaseDirectory, "libSDL3.so", SearchOption.AllDirectories)
            .First(static f => f.Contains("linux-x64", StringComparison.Ordinal));
        File.Copy(sdl, Path.Combine(home, "bin", "library.so"));
        File.WriteAllText(Path.Combine(home, "runtime.json"), """
            { "runtime": { "library_path": "bin/library.so", "functions": { "xrNegotiateLoaderRuntimeInterface": "SDL_GetVersion" } } }
            """, System.Text.Encoding.UTF8);
        var link = Path.Combine(_host.DataFolder, "active_runtime.json");
        // The link lies one folder above the manifest. Resolved from the link, bin/library.so
        // would not exist; it is found only from the folder of the file that the link leads to.
        File.CreateSymbolicLink(link, Path.Combine("headset", "runtime.json"));
        new OpenXrManifestAccess().SetStaticFields();
        Assert.NotEqual(0, OpenXrManifestAccess.Load.InvokeMethodOrReturnDefault<nint>(link));
    }

    [Theory]
    [InlineData("Negotiate")]
    [InlineData("xrCreateInstance")]
    [InlineData("CreateInstance")]
    [InlineData("xrLocateViews")]
    [InlineData("GetSystem")]
    [InlineData("CreateSession")]
    [InlineData("ListFormats")]
    [InlineData("Make")]
    [InlineData("PollEvent")]
    [InlineData("WaitFrame")]
    [InlineData("LocateSpace")]
    [InlineData("LocateViews")]
    [InlineData("AcquireImage")]
    [InlineData("EndFrame")]
    public void Whatever_fails_the_game_goes_on_without_it(string call)
    {
        // A camera that draws for the headset is needed, so that the calls that deliver pictures
        // are reached as well.
        new SceneObject("eye").Add<Camera>().DrawsHeadset = true;
        TableHeadset.Broken = call;
        // The ready state is announced before the start, so that the session can begin by itself
        // and the calls made in each frame get their chance to fail.
        TableHeadset.Enter(2);
        _headset.Start();
        _host.StepWhileLoading(() => _headset.State == XrState.Off);
        // Being off is not enough: instances must be closed again as well. Only for CreateInstance
        // is the count expected to be one.
        Assert.Equal(call == "CreateInstance" ? 1 : 0, TableHeadset.OpenInstances);
    }

    /// <summary>By the public standard, for 64 bits: the size, then where each field begins.</summary>
    [Theory]
    [InlineData("LoaderInfo", 40, "structSize", 8, "minInterfaceVersion", 16, "minApiVersion", 24)]
    [InlineData("RuntimeRequest", 40, "runtimeInterfaceVersion", 16, "runtimeApiVersion", 24, "getInstanceProcAddr", 32)]
    [InlineData("ExtensionProperties", 152, "extensionName", 16, "extensionVersion", 144)]
    [InlineData("ApplicationInfo", 272, "applicationVersion", 128, "engineName", 132, "engineVersion", 260, "apiVersion", 264)]
    [InlineData("InstanceCreateInfo", 328, "applicationInfo", 24, "enabledApiLayerCount", 296, "enabledExtensionNames", 320)]
    [InlineData("EventDataBuffer", 4016)]
    [InlineData("EventDataSessionStateChanged", 40, "session", 16, "state", 24, "time", 32)]
    [InlineData("GraphicsBindingWin32", 32, "hDC", 16, "hGLRC", 24)]
    [InlineData("GraphicsBindingXlib", 56, "visualid", 24, "glxFBConfig", 32, "glxDrawable", 40, "glxContext", 48)]
    [InlineData("SessionCreateInfo", 32, "systemId", 24)]
    [InlineData("ViewConfigurationView", 40, "recommendedImageRectHeight", 24, "maxSwapchainSampleCount", 36)]
    [InlineData("SwapchainCreateInfo", 64, "usageFlags", 24, "format", 32, "width", 44, "mipCount", 60)]
    [InlineData("ReferenceSpaceCreateInfo", 48, "referenceSpaceType", 16, "poseInReferenceSpace", 20)]
    [InlineData("SpaceLocation", 56, "locationFlags", 16, "pose", 24)]
    [InlineData("FrameState", 40, "predictedDisplayTime", 16, "shouldRender", 32)]
    [InlineData("FrameEndInfo", 40, "environmentBlendMode", 24, "layerCount", 28, "layers", 32)]
    [InlineData("ViewLocateInfo", 40, "displayTime", 24, "space", 32)]
    [InlineData("View", 64, "pose", 16, "fov", 44)]
    [InlineData("ProjectionLayer", 48, "space", 24, "viewCount", 32, "views", 40)]
    [InlineData("ProjectionView", 96, "pose", 16, "fov", 44, "swapchain", 64, "imageRect", 72, "imageArrayIndex", 88)]
    [InlineData("ActionSetCreateInfo", 216, "localizedActionSetName", 80, "priority", 208)]
    [InlineData("ActionCreateInfo", 224, "actionType", 80, "subactionPaths", 88, "localizedActionName", 96)]
    [InlineData("InteractionProfileSuggestedBinding", 40, "countSuggestedBindings", 24, "suggestedBindings", 32)]
    [InlineData("ActionSpaceCreateInfo", 64, "action", 16, "subactionPath", 24, "poseInActionSpace", 32)]
    [InlineData("ActionStateFloat", 40, "currentState", 16, "lastChangeTime", 24, "isActive", 32)]
    [InlineData("ActionStateVector2f", 48, "changedSinceLastSync", 24, "lastChangeTime", 32, "isActive", 40)]
    [InlineData("HapticVibration", 32, "duration", 16, "frequency", 24, "amplitude", 28)]
    public void Structures_lie_in_memory_as_the_standard_says(string name, int size, params object[] fields)
    {
        // The structures are nested in OpenXr, hence the plus sign, and are looked up by name. A
        // renamed structure gives null, and SizeOf then throws.
        var type = typeof(Xr).Assembly.GetType("Brenko.Engine.OpenXr+" + name)!;
        Assert.Equal(size, Marshal.SizeOf(type));
        // The fields come in pairs of name and offset. For HapticVibration, duration takes eight
        // bytes from 16, frequency four from 24 and amplitude four from 28, which ends at the size
        // of 32. The name stands on both sides so that a failure tells which field is misplaced.
        for (var i = 0; i < fields.Length; i += 2) Assert.Equal((fields[i], (int)fields[i + 1]), (fields[i], (int)Marshal.OffsetOf(type, (string)fields[i])));
    }

    /// <summary>
    /// Brings the headset from nothing to focus. It waits for the graphics binding before it
    /// announces ready and focused, and adds one step after focus so that tests start from a
    /// complete frame.
    /// </summary>
    private void Run()
    {
        _headset.Start();
        _host.StepWhileLoading(static () => TableHeadset.GraphicsType != 0);
        TableHeadset.Enter(2);
        TableHeadset.Enter(5);
        _host.StepWhileLoading(() => _headset.HasFocus);
        _host.Step();
    }

    private sealed class OpenXrManifestAccess : EngineAccessType
    {
        /// <summary>
        /// Stays null until SetStaticFields has run, so that call must come before the first use.
        /// </summary>
        public static InternalAccess.ReflectionMethod? Load;
    }
}
