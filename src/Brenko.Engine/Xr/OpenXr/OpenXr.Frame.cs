namespace Brenko.Engine;

/// <summary>What is said in every frame.</summary>
internal static unsafe partial class OpenXr
{
    public struct SessionBeginInfo
    {
        public Head head;
        public uint primaryViewConfigurationType;
    }

    public struct ReferenceSpaceCreateInfo
    {
        public Head head;
        public ReferenceSpace referenceSpaceType;
        public Posef poseInReferenceSpace;
    }

    public struct SpaceLocation
    {
        public const ulong OrientationValid = 1, PositionValid = 2;

        public Head head;
        public ulong locationFlags;
        public Posef pose;

        public readonly bool IsValid => (locationFlags & (OrientationValid | PositionValid)) == (OrientationValid | PositionValid);
    }

    public struct FrameState
    {
        public Head head;
        public long predictedDisplayTime, predictedDisplayPeriod;
        public uint shouldRender;
    }

    public struct ViewLocateInfo
    {
        public Head head;
        public uint viewConfigurationType;
        public long displayTime;
        public ulong space;
    }

    public struct ViewState
    {
        public Head head;
        public ulong viewStateFlags;
    }

    public struct View
    {
        public Head head;
        public Posef pose;
        public Fovf fov;
    }

    public struct ProjectionView
    {
        public Head head;
        public Posef pose;
        public Fovf fov;
        public ulong swapchain;
        public RectInt imageRect;
        public uint imageArrayIndex;
    }

    public struct ProjectionLayer
    {
        public Head head;
        public ulong layerFlags, space;
        public uint viewCount;
        public ProjectionView* views;
    }

    public struct FrameEndInfo
    {
        public Head head;
        public long displayTime;
        public uint environmentBlendMode, layerCount;
        public ProjectionLayer** layers;
    }
}
