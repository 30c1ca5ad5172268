namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>Lets the player's display answer what the wheel does. The trigger is the hash of its name.</summary>
    public static void TriggerHudAnim(PlayState playState, int trigger) => playState.Hud?.Trigger(trigger);
}
