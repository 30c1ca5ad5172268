namespace Zelk.Gameplay;

/// <summary>How touches, sticks and shakes turn the wheel.</summary>
public sealed partial class GameplayInputSettings
{
    /// <summary>Degrees of the wheel for a pixel of a pen or of a touch that is not on the screen itself.</summary>
    public float sensitivity = 2f;
    public float controllerSensitivity = 2f;
    public float controllerFrictionScale = 0.1f;

    /// <summary>The part of its speed that the wheel has left after a second.</summary>
    public float wheelFriction = 0.005f;
    public float spinningFrictionScale = 2f;

    /// <summary>In degrees: what one swing of a shake must cover.</summary>
    public float shakeWheelRotationAngle = 10f;

    public ShakeWheelSettings[] shakeWheelSettingsList =
    [
        new() { intervalBetweenRotationSpeedChange = 0.15f, intervalsNeeded = 4 },
        new() { intervalBetweenRotationSpeedChange = 0.25f, intervalsNeeded = 8 },
        new()
        {
            intervalBetweenRotationSpeedChange = 0.5f,
            intervalsNeeded = 2,
            enabledInState = Wheel.ShakeWheelState.ShakeBonus,
        },
    ];
    public TouchWheelSettings wheelSettings = TouchWheelSettings.Defaults;
    public SimpleControllerSettings simpleControllerSettings = new();

    /// <summary>Those of the tuning in use.</summary>
    public static GameplayInputSettings Instance => GameplayVariables.Instance.gameplayInputSettings;

    public float ControllerFriction => wheelFriction * controllerFrictionScale;

    public float SpinningFriction => wheelFriction * spinningFrictionScale;

    /// <summary>One way to shake the wheel.</summary>
    public struct ShakeWheelSettings
    {
        /// <summary>In seconds: the longest time that one swing may take.</summary>
        public float intervalBetweenRotationSpeedChange;

        /// <summary>So often the wheel must turn back.</summary>
        public int intervalsNeeded;

        /// <summary>Counts only while the wheel has all of these.</summary>
        public Wheel.ShakeWheelState enabledInState;
    }

    /// <summary>How touch play shares the screen between the wheel and the beats.</summary>
    public struct TouchWheelSettings
    {
        /// <summary>The smallest part of the screen that is left to beats.</summary>
        public float minimumBeatSize;

        /// <summary>How near to the wheel the player may move the border, upright and lying.</summary>
        public float wheelAboveOffset, wheelBelowOffset, wheelHorizontalOffset;

        public static TouchWheelSettings Defaults => new()
        {
            minimumBeatSize = 0.1f,
            wheelAboveOffset = 0.05f,
            wheelBelowOffset = -0.2f,
            wheelHorizontalOffset = 0.25f,
        };
    }
}
