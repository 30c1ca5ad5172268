/*
 * Structures that tie an OpenGL context to a session and describe the swapchains whose images the
 * headset shows. One of the three bindings, according to the platform, hangs on the next pointer
 * of SessionCreateInfo's head.
 */
namespace Brenko.Engine;

/// <summary>How pictures reach the headset.</summary>
internal static unsafe partial class OpenXr
{
    public struct GraphicsRequirements
    {
        public Head head;
        /// <summary>
        /// Versions are packed as ApiVersion is: major from bit 48, minor from bit 32. OpenGL 4.3
        /// is (4UL &lt;&lt; 48) | (3UL &lt;&lt; 32).
        /// </summary>
        public ulong minApiVersionSupported, maxApiVersionSupported;
    }

    public struct GraphicsBindingWin32
    {
        public Head head;
        public nint hDC, hGLRC;
    }

    public struct GraphicsBindingXlib
    {
        public Head head;
        public nint xDisplay;
        public uint visualid;
        public nint glxFBConfig;
        public nuint glxDrawable;
        public nint glxContext;
    }

    public struct GraphicsBindingEgl
    {
        public Head head;
        public nint getProcAddress, display, config, context;
    }

    public struct SessionCreateInfo
    {
        public Head head;
        public ulong createFlags, systemId;
    }

    public struct ViewConfigurationView
    {
        public Head head;
        public uint recommendedImageRectWidth, maxImageRectWidth, recommendedImageRectHeight, maxImageRectHeight;
        public uint recommendedSwapchainSampleCount, maxSwapchainSampleCount;
    }

    public struct SwapchainCreateInfo
    {
        public Head head;
        public ulong createFlags, usageFlags;
        /// <summary>
        /// Must be one of those that EnumerateSwapchainFormats lists for the session.
        /// </summary>
        public long format;
        public uint sampleCount, width, height, faceCount, arraySize, mipCount;
    }

    public struct SwapchainImage
    {
        /// <summary>
        /// The caller sets the type in every element of the array before the images are enumerated.
        /// </summary>
        public Head head;
        /// <summary>
        /// The name of an OpenGL texture that belongs to the swapchain and goes with it.
        /// </summary>
        public uint image;
    }

    public struct SwapchainImageWaitInfo
    {
        public Head head;
        public long timeout;
    }
}
