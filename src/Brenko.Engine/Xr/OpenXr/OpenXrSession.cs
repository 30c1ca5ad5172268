using System.Runtime.CompilerServices;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>Play in the headset, from the first picture to the last. All of it happens on the thread that draws.</summary>
internal sealed unsafe class OpenXrSession
{
    /// <summary>Where the floor is taken to be below a head whose headset knows no floor, in metres.</summary>
    private const float GuessedHeight = 1.5f;

    /// <summary>How long a headset that was asked to end may take, in milliseconds.</summary>
    private const long LongestEnd = 500;

    private const uint SessionStateChanged = 18, ReferenceSpaceChangePending = 40, InstanceLossPending = 17;

    private readonly OpenXrInstance _instance;
    private readonly ulong _handle, _head, _deviceRoom, _floorRoom;
    private readonly Int2 _wantedSize, _largestSize;
    private readonly OpenXrSwapchain?[] _pictures = new OpenXrSwapchain?[2];
    private FrameState _frame;
    private bool _isFrameOpen, _hasBeenSeen;
    private long? _roomChangesAt;
    private View _left, _right;

    public OpenXrSession(OpenXrInstance instance, HandController left, HandController right)
    {
        _instance = instance;
        _handle = instance.CreateSession();
        try
        {
            _head = CreateSpace(ReferenceSpace.View, 0f);
            _deviceRoom = CreateSpace(ReferenceSpace.Local, 0f);
            _floorRoom = TryCreateSpace(ReferenceSpace.Stage, 0f, out var stage) ? stage : CreateSpace(ReferenceSpace.Local, -GuessedHeight);
            (_wantedSize, _largestSize) = instance.GetPictureSizes();
            Hands = new OpenXrHands(instance, _handle, left, right);
        }
        catch
        {
            Xr.DestroySession(_handle);
            GpuDevice.Current.TakeBack();
            throw;
        }
    }

    public OpenXrHands Hands { get; }

    /// <summary>The headset wants pictures.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>It has wanted some before, so it rests when it wants none.</summary>
    public bool HasRun { get; private set; }

    /// <summary>It keeps the pace of frames, but shows none any more: many are taken off without another word.</summary>
    public bool IsUnseen { get; private set; }

    /// <summary>It hears what the hands do.</summary>
    public bool HasFocus { get; private set; }

    /// <summary>It wants none any more, and never will.</summary>
    public bool HasEnded { get; private set; }

    public XrOrigin Origin { get; set; }

    private OpenXrFunctions Xr => _instance.Functions;

    private ulong Room => Origin == XrOrigin.Floor ? _floorRoom : _deviceRoom;

    public void HandleEvents()
    {
        while (_instance.TryGetEvent(out var happened))
        {
            switch (happened.head.type)
            {
                case SessionStateChanged:
                    Enter(Unsafe.As<EventDataBuffer, EventDataSessionStateChanged>(ref happened).state);
                    break;
                case ReferenceSpaceChangePending:
                    _roomChangesAt = Unsafe.As<EventDataBuffer, EventDataReferenceSpaceChangePending>(ref happened).changeTime;
                    break;
                case InstanceLossPending: HasEnded = true; break;
            }
            if (HasEnded) break;
        }
    }

    /// <summary>Waits until the headset wants the next picture, and reads head and hands for the moment at which it will be seen.</summary>
    /// <returns>Whether the player has asked for a new middle of the room, and this frame is the first one with it.</returns>
    public bool BeginFrame(Headset headset)
    {
        OpenFrame();
        var place = new SpaceLocation { head = new Head(42) };
        OpenXrInstance.Check(Xr.LocateSpace(_head, Room, _frame.predictedDisplayTime, &place), "find the head");
        headset.Report(place.pose.ToPose(), place.IsValid);
        Hands.Read(Room, _frame.predictedDisplayTime);
        // The old middle counts until then, and what is told of a later one would be wrong.
        if (!(_frame.predictedDisplayTime >= _roomChangesAt)) return false;
        _roomChangesAt = null;
        return true;
    }

    public bool TryGetEyes(float scale, out XrEye left, out XrEye right)
    {
        (left, right) = (default, default);
        if (!_isFrameOpen || _frame.shouldRender == 0) return false;
        var info = new ViewLocateInfo { head = new Head(6), viewConfigurationType = StereoView, displayTime = _frame.predictedDisplayTime, space = Room };
        var state = new ViewState { head = new Head(11) };
        var views = stackalloc View[2];
        views[0].head = views[1].head = new Head(7);
        uint count;
        OpenXrInstance.Check(Xr.LocateViews(_handle, &info, &state, 2, &count, views), "find the eyes");
        if (!state.IsValid) return false;
        (_left, _right) = (views[0], views[1]);
        var size = new Int2(Scale(_wantedSize.x, _largestSize.x), Scale(_wantedSize.y, _largestSize.y));
        left = new XrEye(_left.pose.ToPose(), _left.fov.ToView(), size);
        right = new XrEye(_right.pose.ToPose(), _right.fov.ToView(), size);
        return true;

        int Scale(int wanted, int largest) => Math.Max(Math.Min((int)(wanted * scale), largest), 1);
    }

    public void Show(RenderTexture left, RenderTexture right)
    {
        var views = stackalloc ProjectionView[2];
        views[0] = Fill(ref _pictures[0], left, _left);
        views[1] = Fill(ref _pictures[1], right, _right);
        var layer = new ProjectionLayer { head = new Head(35), space = Room, viewCount = 2, views = views };
        EndFrame(&layer);
    }

    public void Close()
    {
        try
        {
            if (IsRunning) AskToEnd();
        }
        finally
        {
            foreach (var picture in _pictures) picture?.Close();
            Xr.DestroySession(_handle);
            if (Window.CanDraw) GpuDevice.Current.TakeBack();
        }
    }

    /// <summary>The headset may want to lead the player out of the game, and gets pictures until it has done so.</summary>
    private void AskToEnd()
    {
        if (Failed(Xr.RequestExitSession(_handle))) return;
        for (var start = Environment.TickCount64; IsRunning && Environment.TickCount64 - start < LongestEnd;)
        {
            OpenFrame();
            EndFrame(null);
            HandleEvents();
        }
    }

    private void Enter(SessionState state)
    {
        HasFocus = state == SessionState.Focused;
        switch (state)
        {
            case SessionState.Ready:
                var info = new SessionBeginInfo { head = new Head(10), primaryViewConfigurationType = StereoView };
                OpenXrInstance.Check(Xr.BeginSession(_handle, &info), "begin");
                IsRunning = HasRun = true;
                break;
            case SessionState.Stopping:
                // It only rests, for one when it is taken off, and may ask for pictures again.
                if (_isFrameOpen) EndFrame(null);
                OpenXrInstance.Check(Xr.EndSession(_handle), "rest");
                GpuDevice.Current.TakeBack();
                IsRunning = false;
                break;
            case SessionState.Synchronized:
                IsUnseen = _hasBeenSeen;
                break;
            case SessionState.Visible or SessionState.Focused:
                (IsUnseen, _hasBeenSeen) = (false, true);
                break;
            case SessionState.LossPending or SessionState.Exiting:
                (IsRunning, HasEnded) = (false, true);
                break;
        }
    }

    private ProjectionView Fill(ref OpenXrSwapchain? into, RenderTexture picture, in View view)
    {
        var size = new Int2(picture.Width, picture.Height);
        if (into is null || into.Size != size)
        {
            into?.Close();
            into = null;
            into = new OpenXrSwapchain(Xr, _handle, size);
        }
        into.Fill(picture);
        return new ProjectionView
        {
            head = new Head(48), pose = view.pose, fov = view.fov, swapchain = into.Handle, imageRect = new RectInt(0, 0, size.x, size.y),
        };
    }

    private void OpenFrame()
    {
        if (_isFrameOpen) EndFrame(null);
        var plain = new Head(33);
        var frame = new FrameState { head = new Head(44) };
        OpenXrInstance.Check(Xr.WaitFrame(_handle, &plain, &frame), "set the pace");
        plain = new Head(46);
        OpenXrInstance.Check(Xr.BeginFrame(_handle, &plain), "begin a picture");
        (_frame, _isFrameOpen) = (frame, true);
        GpuDevice.Current.TakeBack();
    }

    private void EndFrame(ProjectionLayer* layer)
    {
        _isFrameOpen = false;
        var info = new FrameEndInfo
        {
            head = new Head(12), displayTime = _frame.predictedDisplayTime, environmentBlendMode = OpaqueBlend,
            layerCount = layer == null ? 0u : 1u, layers = &layer,
        };
        OpenXrInstance.Check(Xr.EndFrame(_handle, &info), "show a picture");
        GpuDevice.Current.TakeBack();
    }

    private ulong CreateSpace(ReferenceSpace type, float height) =>
        TryCreateSpace(type, height, out var space) ? space : throw new OpenXrException($"it knows no {type} space");

    private bool TryCreateSpace(ReferenceSpace type, float height, out ulong space)
    {
        var info = new ReferenceSpaceCreateInfo { head = new Head(37), referenceSpaceType = type, poseInReferenceSpace = Posef.Identity };
        info.poseInReferenceSpace.position.Y = height;
        ulong created = 0;
        var result = Xr.CreateReferenceSpace(_handle, &info, &created);
        space = created;
        return !Failed(result);
    }
}
