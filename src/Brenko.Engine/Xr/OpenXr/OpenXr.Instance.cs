/*
 * Structures for finding the headset's library, creating an instance and hearing its events.
 * LoaderInfo and RuntimeRequest serve the first handshake, which yields the function that
 * OpenXrFunctions looks everything up with. Later, PollEvent fills an EventDataBuffer, and the
 * type in its head tells which event structure to read it as.
 */
namespace Brenko.Engine;

/// <summary>What the first words between the game and the programs of the headset need.</summary>
internal static unsafe partial class OpenXr
{
    public struct LoaderInfo
    {
        /// <summary>
        /// The handshake has no Head: type, version and size in bytes identify the structure
        /// instead.
        /// </summary>
        public uint structType, structVersion;
        public nuint structSize;
        public uint minInterfaceVersion, maxInterfaceVersion;
        public ulong minApiVersion, maxApiVersion;
    }

    public struct RuntimeRequest
    {
        public uint structType, structVersion;
        public nuint structSize;
        public uint runtimeInterfaceVersion;
        public ulong runtimeApiVersion;
        public delegate* unmanaged<ulong, byte*, void**, int> getInstanceProcAddr;
    }

    public struct ExtensionProperties
    {
        public Head head;
        public fixed byte extensionName[128];
        public uint extensionVersion;
    }

    public struct ApplicationInfo
    {
        /// <summary>
        /// Lies within InstanceCreateInfo by value, so a change of size here would move all fields
        /// after it.
        /// </summary>
        public fixed byte applicationName[128];
        public uint applicationVersion;
        public fixed byte engineName[128];
        public uint engineVersion;
        public ulong apiVersion;
    }

    public struct InstanceCreateInfo
    {
        public Head head;
        public ulong createFlags;
        public ApplicationInfo applicationInfo;
        public uint enabledApiLayerCount;
        public byte** enabledApiLayerNames;
        public uint enabledExtensionCount;
        public byte** enabledExtensionNames;
    }

    public struct SystemGetInfo
    {
        public Head head;
        public uint formFactor;
    }

    public struct EventDataBuffer
    {
        /// <summary>
        /// Type and next must be set afresh before each poll, because an event overwrites the type
        /// with its own.
        /// </summary>
        public Head head;
        public fixed byte varying[4000];
    }

    /// <summary>From that time on places are told in another way.</summary>
    public struct EventDataReferenceSpaceChangePending
    {
        public Head head;
        public ulong session;
        public ReferenceSpace referenceSpaceType;
        public long changeTime;
        public uint poseValid;
        /// <summary>
        /// Holds something usable only if poseValid is not zero.
        /// </summary>
        public Posef poseInPreviousSpace;
    }

    public struct EventDataSessionStateChanged
    {
        public Head head;
        public ulong session;
        /// <summary>
        /// Drives the session: Ready calls for BeginSession and Stopping for EndSession.
        /// </summary>
        public SessionState state;
        public long time;
    }
}
