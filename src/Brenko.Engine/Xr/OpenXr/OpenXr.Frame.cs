/*
 * Structures for a session's frame loop, with fields in the order that OpenXR lays down. WaitFrame
 * fills FrameState, whose predicted time then serves to locate the views and goes back in
 * FrameEndInfo. Each located View supplies the pose and angles of a ProjectionView, and a
 * ProjectionLayer points to those.
 */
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

    /// <summary>Of a place: its position and its rotation can be used. Without them they may hold anything.</summary>
    public const ulong PlaceValid = 3;

    public struct SpaceLocation
    {
        public Head head;
        public ulong locationFlags;
        public Posef pose;

        /// <summary>
        /// Both bits must be set: flags of 15 pass, while 1 alone does not.
        /// </summary>
        public readonly bool IsValid => (locationFlags & PlaceValid) == PlaceValid;
    }

    public struct FrameState
    {
        public Head head;
        public long predictedDisplayTime, predictedDisplayPeriod;
        /// <summary>
        /// When this is zero, the frame must still be begun and ended, only without drawing.
        /// </summary>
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

        public readonly bool IsValid => (viewStateFlags & PlaceValid) == PlaceValid;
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
        /// <summary>
        /// The pose and angles that the picture was drawn with, since the headset corrects from
        /// them for later movement of the head.
        /// </summary>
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
        /// <summary>
        /// Pointers to layers rather than the layers themselves, because OpenXR allows layers of
        /// different kinds and sizes. All must stay in place until EndFrame returns.
        /// </summary>
        public ProjectionLayer** layers;
    }
}
