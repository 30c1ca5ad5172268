/*
 * Binds the OpenXR functions that the game calls to typed function pointers. The constructor looks
 * up each one by name for a given instance and throws an OpenXrException at the first that is
 * missing, so a finished object has no null pointer. The static Find does the lookup and also
 * works by itself, for functions needed before there is an instance. The pointers belong to that
 * instance and must not be called once it is destroyed. Results are plain numbers to be tested
 * with Failed.
 */
using System.Text;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>The calls of the headset's own library, found by their names.</summary>
internal sealed unsafe class OpenXrFunctions
{
    /// <summary>
    /// The first argument is the handle of what is meant: an instance, a session or a swapchain.
    /// The compiler sees only numbers and can't catch a mix-up.
    /// </summary>
    public readonly delegate* unmanaged<ulong, int> DestroyInstance, DestroySession, DestroySwapchain, EndSession, RequestExitSession;
    /// <summary>
    /// Returns EventUnavailable, which is 4 and so no failure, when the queue is empty. A loop has
    /// to compare with Success.
    /// </summary>
    public readonly delegate* unmanaged<ulong, EventDataBuffer*, int> PollEvent;
    public readonly delegate* unmanaged<ulong, SystemGetInfo*, ulong*, int> GetSystem;
    public readonly delegate* unmanaged<ulong, ulong, GraphicsRequirements*, int> GetGraphicsRequirements;
    public readonly delegate* unmanaged<ulong, byte*, ulong*, int> StringToPath;
    public readonly delegate* unmanaged<ulong, SessionCreateInfo*, ulong*, int> CreateSession;
    public readonly delegate* unmanaged<ulong, SessionBeginInfo*, int> BeginSession;
    public readonly delegate* unmanaged<ulong, ReferenceSpaceCreateInfo*, ulong*, int> CreateReferenceSpace;
    /// <summary>
    /// Takes the space, the space to measure from, and the time in nanoseconds. Success alone
    /// doesn't make the pose usable; SpaceLocation.IsValid tells.
    /// </summary>
    public readonly delegate* unmanaged<ulong, ulong, long, SpaceLocation*, int> LocateSpace;

    /// <summary>
    /// The uint before the uint* is the room in the array. By OpenXR's custom, a first call with 0
    /// and null gives the count, and a second fills the array. The other calls that list things
    /// work likewise.
    /// </summary>
    public readonly delegate* unmanaged<ulong, ulong, uint, uint, uint*, ViewConfigurationView*, int> EnumerateViewConfigurationViews;
    public readonly delegate* unmanaged<ulong, ViewLocateInfo*, ViewState*, uint, uint*, View*, int> LocateViews;
    public readonly delegate* unmanaged<ulong, uint, uint*, long*, int> EnumerateSwapchainFormats;
    public readonly delegate* unmanaged<ulong, SwapchainCreateInfo*, ulong*, int> CreateSwapchain;
    public readonly delegate* unmanaged<ulong, uint, uint*, SwapchainImage*, int> EnumerateSwapchainImages;
    /// <summary>
    /// For each image the order is acquire, wait, draw, release. Drawing before the wait has
    /// succeeded could touch an image that the headset is still reading.
    /// </summary>
    public readonly delegate* unmanaged<ulong, Head*, uint*, int> AcquireSwapchainImage;
    public readonly delegate* unmanaged<ulong, SwapchainImageWaitInfo*, int> WaitSwapchainImage;
    /// <summary>
    /// BeginFrame must follow a WaitFrame, and EndFrame must follow it. Null is allowed for the
    /// Head here.
    /// </summary>
    public readonly delegate* unmanaged<ulong, Head*, int> ReleaseSwapchainImage, BeginFrame;
    public readonly delegate* unmanaged<ulong, Head*, FrameState*, int> WaitFrame;
    public readonly delegate* unmanaged<ulong, FrameEndInfo*, int> EndFrame;

    public readonly delegate* unmanaged<ulong, ActionSetCreateInfo*, ulong*, int> CreateActionSet;
    public readonly delegate* unmanaged<ulong, ActionCreateInfo*, ulong*, int> CreateAction;
    public readonly delegate* unmanaged<ulong, InteractionProfileSuggestedBinding*, int> SuggestInteractionProfileBindings;
    /// <summary>
    /// Works once per session, and afterwards neither new actions nor new bindings are accepted, so
    /// all of them must be ready by then.
    /// </summary>
    public readonly delegate* unmanaged<ulong, ActionSetsAttachInfo*, int> AttachSessionActionSets;
    public readonly delegate* unmanaged<ulong, ActionSpaceCreateInfo*, ulong*, int> CreateActionSpace;
    /// <summary>
    /// Until this is called, the GetActionState calls go on giving the same values.
    /// </summary>
    public readonly delegate* unmanaged<ulong, ActionsSyncInfo*, int> SyncActions;
    public readonly delegate* unmanaged<ulong, ActionInfo*, ActionStateBoolean*, int> GetActionStateBoolean;
    public readonly delegate* unmanaged<ulong, ActionInfo*, ActionStateFloat*, int> GetActionStateFloat;
    public readonly delegate* unmanaged<ulong, ActionInfo*, ActionStateVector2f*, int> GetActionStateVector2f;
    public readonly delegate* unmanaged<ulong, ActionInfo*, HapticVibration*, int> ApplyHapticFeedback;

    /// <param name="find">The headset's own function for it.</param>
    public OpenXrFunctions(delegate* unmanaged<ulong, byte*, void**, int> find, ulong instance)
    {
        // The type in each cast must equal that of the field and the C signature behind the name.
        // Find returns void*, so a wrong name would compile and corrupt the call.
        DestroyInstance = (delegate* unmanaged<ulong, int>)Find("xrDestroyInstance");
        DestroySession = (delegate* unmanaged<ulong, int>)Find("xrDestroySession");
        DestroySwapchain = (delegate* unmanaged<ulong, int>)Find("xrDestroySwapchain");
        EndSession = (delegate* unmanaged<ulong, int>)Find("xrEndSession");
        RequestExitSession = (delegate* unmanaged<ulong, int>)Find("xrRequestExitSession");
        PollEvent = (delegate* unmanaged<ulong, EventDataBuffer*, int>)Find("xrPollEvent");
        GetSystem = (delegate* unmanaged<ulong, SystemGetInfo*, ulong*, int>)Find("xrGetSystem");
        // Belongs to an extension, so it is found only if the instance was created with OpenGL
        // enabled. OpenXR demands this call before CreateSession.
        GetGraphicsRequirements = (delegate* unmanaged<ulong, ulong, GraphicsRequirements*, int>)Find("xrGetOpenGLGraphicsRequirementsKHR");
        StringToPath = (delegate* unmanaged<ulong, byte*, ulong*, int>)Find("xrStringToPath");
        CreateSession = (delegate* unmanaged<ulong, SessionCreateInfo*, ulong*, int>)Find("xrCreateSession");
        BeginSession = (delegate* unmanaged<ulong, SessionBeginInfo*, int>)Find("xrBeginSession");
        CreateReferenceSpace = (delegate* unmanaged<ulong, ReferenceSpaceCreateInfo*, ulong*, int>)Find("xrCreateReferenceSpace");
        LocateSpace = (delegate* unmanaged<ulong, ulong, long, SpaceLocation*, int>)Find("xrLocateSpace");
        EnumerateViewConfigurationViews =
            (delegate* unmanaged<ulong, ulong, uint, uint, uint*, ViewConfigurationView*, int>)Find("xrEnumerateViewConfigurationViews");
        LocateViews = (delegate* unmanaged<ulong, ViewLocateInfo*, ViewState*, uint, uint*, View*, int>)Find("xrLocateViews");
        EnumerateSwapchainFormats = (delegate* unmanaged<ulong, uint, uint*, long*, int>)Find("xrEnumerateSwapchainFormats");
        CreateSwapchain = (delegate* unmanaged<ulong, SwapchainCreateInfo*, ulong*, int>)Find("xrCreateSwapchain");
        EnumerateSwapchainImages = (delegate* unmanaged<ulong, uint, uint*, SwapchainImage*, int>)Find("xrEnumerateSwapchainImages");
        AcquireSwapchainImage = (delegate* unmanaged<ulong, Head*, uint*, int>)Find("xrAcquireSwapchainImage");
        WaitSwapchainImage = (delegate* unmanaged<ulong, SwapchainImageWaitInfo*, int>)Find("xrWaitSwapchainImage");
        ReleaseSwapchainImage = (delegate* unmanaged<ulong, Head*, int>)Find("xrReleaseSwapchainImage");
        BeginFrame = (delegate* unmanaged<ulong, Head*, int>)Find("xrBeginFrame");
        WaitFrame = (delegate* unmanaged<ulong, Head*, FrameState*, int>)Find("xrWaitFrame");
        EndFrame = (delegate* unmanaged<ulong, FrameEndInfo*, int>)Find("xrEndFrame");
        CreateActionSet = (delegate* unmanaged<ulong, ActionSetCreateInfo*, ulong*, int>)Find("xrCreateActionSet");
        CreateAction = (delegate* unmanaged<ulong, ActionCreateInfo*, ulong*, int>)Find("xrCreateAction");
        SuggestInteractionProfileBindings =
            (delegate* unmanaged<ulong, InteractionProfileSuggestedBinding*, int>)Find("xrSuggestInteractionProfileBindings");
        AttachSessionActionSets = (delegate* unmanaged<ulong, ActionSetsAttachInfo*, int>)Find("xrAttachSessionActionSets");
        CreateActionSpace = (delegate* unmanaged<ulong, ActionSpaceCreateInfo*, ulong*, int>)Find("xrCreateActionSpace");
        SyncActions = (delegate* unmanaged<ulong, ActionsSyncInfo*, int>)Find("xrSyncActions");
        GetActionStateBoolean = (delegate* unmanaged<ulong, ActionInfo*, ActionStateBoolean*, int>)Find("xrGetActionStateBoolean");
        GetActionStateFloat = (delegate* unmanaged<ulong, ActionInfo*, ActionStateFloat*, int>)Find("xrGetActionStateFloat");
        GetActionStateVector2f = (delegate* unmanaged<ulong, ActionInfo*, ActionStateVector2f*, int>)Find("xrGetActionStateVector2f");
        ApplyHapticFeedback = (delegate* unmanaged<ulong, ActionInfo*, HapticVibration*, int>)Find("xrApplyHapticFeedback");

        void* Find(string name) => OpenXrFunctions.Find(find, instance, name);
    }

    /// <summary>
    /// OpenXR lets the instance be 0 for the few functions that work without one, such as
    /// xrCreateInstance.
    /// </summary>
    public static void* Find(delegate* unmanaged<ulong, byte*, void**, int> find, ulong instance, string name)
    {
        void* function = null;
        // GetBytes adds no end mark, so the zero that C expects is part of the string. The array
        // is pinned only during the call, which is as long as the name is needed.
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            if (Failed(find(instance, text, &function)) || function == null) throw new OpenXrException($"it has no {name}");
        return function;
    }
}
