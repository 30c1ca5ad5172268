namespace Zelk.Framework;

public sealed class InputAccessibilityPlayerSettings : XROverridablePlayerSettings<InputAccessibilityPlayerSettings>
{
    /// <summary>Help with steering by motion, in percent.</summary>
    [Default(25, WithHeadset = 100)] public IPlayerValue? MotionAimAssist;
}
