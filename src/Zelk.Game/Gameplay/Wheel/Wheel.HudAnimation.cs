namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>Tells the display, which answers with a movement of its own.</summary>
    public static void TriggerHudAnim(PlayState playState, int trigger)
    {
    }
}
