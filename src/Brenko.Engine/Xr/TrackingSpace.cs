namespace Brenko.Engine;

/// <summary>The room in which the headset knows head and hands, wherever the game puts it in its world.</summary>
public sealed class TrackingSpace : Behaviour
{
    /// <summary>Moves the middle of the tracked room; head and hands lie below it.</summary>
    public Transform? floorOffset;

    public Camera? camera;
}
