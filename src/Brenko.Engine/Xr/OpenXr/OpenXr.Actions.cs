/*
 * Structures for the action calls in OpenXrFunctions, laid out as the C headers of OpenXR have
 * them, so the order and width of fields must not change. An action set and its actions are
 * created first, then bindings are suggested, then the set is attached to the session. After that,
 * each sync refreshes the states that the GetActionState calls copy out.
 */
namespace Brenko.Engine;

/// <summary>What hands do and feel.</summary>
internal static unsafe partial class OpenXr
{
    public struct ActionSetCreateInfo
    {
        /// <summary>
        /// The head's type must be set before a call, or the headset's library rejects the
        /// structure.
        /// </summary>
        public Head head;
        /// <summary>
        /// Names are UTF-8 and end with a zero byte, which counts towards the 64.
        /// </summary>
        public fixed byte actionSetName[64];
        public fixed byte localizedActionSetName[128];
        public uint priority;
    }

    public struct ActionCreateInfo
    {
        public Head head;
        public fixed byte actionName[64];
        public ActionType actionType;
        public uint countSubactionPaths;
        public ulong* subactionPaths;
        public fixed byte localizedActionName[128];
    }

    public struct ActionSuggestedBinding
    {
        public ulong action, binding;
    }

    public struct InteractionProfileSuggestedBinding
    {
        public Head head;
        public ulong interactionProfile;
        public uint countSuggestedBindings;
        public ActionSuggestedBinding* suggestedBindings;
    }

    public struct ActionSetsAttachInfo
    {
        public Head head;
        public uint countActionSets;
        public ulong* actionSets;
    }

    public struct ActiveActionSet
    {
        public ulong actionSet, subactionPath;
    }

    public struct ActionsSyncInfo
    {
        public Head head;
        public uint countActiveActionSets;
        public ActiveActionSet* activeActionSets;
    }

    public struct ActionSpaceCreateInfo
    {
        public Head head;
        public ulong action, subactionPath;
        /// <summary>
        /// A default Posef has a rotation of all zeros, which is no rotation; start from
        /// Posef.Identity.
        /// </summary>
        public Posef poseInActionSpace;
    }

    /// <summary>Asks for a state, or says which motor is meant.</summary>
    public struct ActionInfo
    {
        public Head head;
        public ulong action, subactionPath;
    }

    public struct ActionStateBoolean
    {
        public Head head;
        /// <summary>
        /// Truth values are 32 bits wide in OpenXR, hence uint and not bool.
        /// </summary>
        public uint currentState, changedSinceLastSync;
        public long lastChangeTime;
        /// <summary>
        /// Zero while no device feeds the action; the current state then says nothing.
        /// </summary>
        public uint isActive;
    }

    public struct ActionStateFloat
    {
        public Head head;
        public float currentState;
        public uint changedSinceLastSync;
        public long lastChangeTime;
        public uint isActive;
    }

    public struct ActionStateVector2f
    {
        public Head head;
        public Vector2 currentState;
        public uint changedSinceLastSync;
        public long lastChangeTime;
        public uint isActive;
    }

    public struct HapticVibration
    {
        public Head head;
        /// <summary>
        /// In nanoseconds, so half a second is 500,000,000.
        /// </summary>
        public long duration;
        public float frequency, amplitude;
    }
}
