namespace Brenko.Engine;

/// <summary>
/// The words of the OpenXR standard that the game speaks: its numbers, and its structures as they lie in memory. Handles are
/// plain numbers.
/// </summary>
internal static unsafe partial class OpenXr
{
    /// <summary>1.0.0</summary>
    public const ulong ApiVersion = 1UL << 48;

    public const int Success = 0, EventUnavailable = 4;
    public const uint StereoView = 2, HeadMounted = 1, OpaqueBlend = 1;
    public const long NoTimeout = long.MaxValue;

    /// <summary>The names of textures that show their bytes as a screen does.</summary>
    public const long ScreenColorFormat = 0x8C43;

    public static bool Failed(int result) => result < Success;

    public enum ReferenceSpace : uint { View = 1, Local = 2, Stage = 3 }

    public enum SessionState : uint { Unknown, Idle, Ready, Synchronized, Visible, Focused, Stopping, LossPending, Exiting }

    public enum ActionType : uint { Boolean = 1, Float = 2, Vector2 = 3, Pose = 4, Vibration = 100 }

    /// <summary>Says what a structure is. The next one of a chain would add to it.</summary>
    public struct Head(uint type)
    {
        public uint type = type;
        public void* next;
    }

    /// <summary>Right-handed: forward is minus z.</summary>
    public struct Posef
    {
        public Quaternion orientation;
        public Vector3 position;

        public static Posef Identity => new() { orientation = Quaternion.Identity };

        public readonly Pose ToPose() => new(
            new Vector3(position.X, position.Y, -position.Z), new Quaternion(-orientation.X, -orientation.Y, orientation.Z, orientation.W));
    }

    /// <summary>Angles in radians.</summary>
    public struct Fovf
    {
        public float angleLeft, angleRight, angleUp, angleDown;

        public readonly Rect ToView() =>
            Rect.MinMax(MathF.Tan(angleLeft), MathF.Tan(angleDown), MathF.Tan(angleRight), MathF.Tan(angleUp));
    }
}
