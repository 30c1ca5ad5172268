/*
 * Flags that a shake rule can ask for before DetectWheelShake applies it.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    [Flags]
    public enum ShakeWheelState
    {
        /// <summary>
        /// Asks for no flag, so such a rule applies in every state.
        /// </summary>
        Default = 0,
        ShakeBonus = 1,
    }
}
