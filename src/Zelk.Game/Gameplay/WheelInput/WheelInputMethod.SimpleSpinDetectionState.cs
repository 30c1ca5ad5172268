namespace Zelk.Gameplay;

public abstract partial class WheelInputMethod
{
    /// <summary>Finds in the movement of one input the flick that starts a spin.</summary>
    public sealed class SimpleSpinDetectionState
    {
    }
}
