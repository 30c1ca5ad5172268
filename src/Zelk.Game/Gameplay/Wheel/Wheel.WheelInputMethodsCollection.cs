namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>
    /// All ways to play one wheel, in the order in which they are asked: the first that taps in a frame provides the tap.
    /// </summary>
    public sealed class WheelInputMethodsCollection : List<WheelInputMethod>
    {
        public WheelInputMethodsCollection()
        {
            Add(new MouseWheelInput());
            Add(new ButtonWheelAndDrumInput());
            for (var i = Count - 1; i >= 0; i--) this[i].SetEnabled(true);
        }

        /// <summary>Fingers are on the screen.</summary>
        public bool HasTouches => false;

        /// <summary>Enables the methods that the player has chosen, or the computer player alone.</summary>
        public void ApplySettings(PlayState playState)
        {
            var isPlayed = !playState.wheelState.IsCpuControlled;
            foreach (var method in this) method.SetEnabled(isPlayed);
        }
    }
}
