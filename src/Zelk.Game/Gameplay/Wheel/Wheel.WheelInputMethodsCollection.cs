namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>
    /// All ways to play one wheel, in the order in which they are asked: the first that taps in a frame provides the tap.
    /// </summary>
    public sealed class WheelInputMethodsCollection : List<WheelInputMethod>
    {
        public void ApplySettings(PlayState playState)
        {
        }
    }
}
