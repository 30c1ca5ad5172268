/*
 * Turns groups of settings on and off by the input devices found, in every update, so that a
 * device plugged in or removed shows at once. OnUpdate also watches the stored vibration strength
 * and shakes the controllers when it changes. UpdateState can be called from elsewhere too, as it
 * reads everything anew.
 */
namespace Zelk.UI;

/// <summary>Shows on the page of the controls what the player's devices can do, and lets them feel how strongly they shake.</summary>
public sealed class SimpleInputSettingsHadler : Behaviour
{
    private const float ShakeSeconds = 0.1f, ShakeFrequency = 100f;

    /// <summary>Says that it is about the stick, where other sensitivities are about.</summary>
    public TranslatedText? stickSensitivityLabel;
    public SceneObject[] touchControlsPortrait = [], touchControlsHorizontal = [],
        touchControls = [], mouseControls = [], motionControls = [], gamepadControls = [];

    /// <summary>The bindings.</summary>
    public SceneObject[] mappingEntry = [];
    public SceneObject[] vibrationEnabled = [];

    [NotStored] private int? knownVibrationValue;

    protected override void OnEnable()
    {
        // Forgets the old strength, so that a change made while the page was closed shakes
        // nothing.
        knownVibrationValue = null;
        UpdateState();
    }

    protected override void OnUpdate()
    {
        PreviewVibration();
        UpdateState();
    }

    public void UpdateState()
    {
        var mouse = ZuInputModule.Instance.Alive()?.Input.MousePresent == true;
        // Counts once a touch has been seen, but not while VR is connected.
        var touch = InputMapping.LastHadTouchAtUnscaledTime != null && !BuildCondition.BuildFlags.IsVRConnected.IsFlagActive();
        var isUpright = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
        var motion = (PlayerInputSettingsProfileStore.Instance?.UseMotionControls).GetValue() > 0;
        var (hasControllers, gamepad) = (false, false);
        foreach (var section in InteractiveInputBindingMenu.GetValidControllers())
        {
            // One valid section is enough for the bindings and vibration, whatever its controllers
            // are; the gamepad settings need a controller of a fitting type.
            hasControllers = true;
            foreach (var controller in section.controllerCollection)
                gamepad |= controller.GetControllerType() is GameControllerType.Midi or GameControllerType.Controller;
        }

        Show(mappingEntry, hasControllers);
        Show(vibrationEnabled, hasControllers);
        Show(mouseControls, mouse);
        Show(touchControls, touch);
        Show(touchControlsPortrait, touch && isUpright);
        Show(touchControlsHorizontal, touch && !isUpright);
        Show(motionControls, motion);
        Show(gamepadControls, gamepad);
        // Mouse and gamepad together give 2, so the label names the stick; a gamepad alone gives 1
        // and the plain label.
        var count = (mouse ? 1 : 0) + (touch ? 1 : 0) + (gamepad ? 1 : 0) + (motion ? 1 : 0);
        if (stickSensitivityLabel.IsAlive()) stickSensitivityLabel.Translation = count > 1 ? "Option_SensitivityStick" : "ControllerConfig_Sensitivity";
    }

    private static void Show(SceneObject[] objects, bool isShown)
    {
        foreach (var o in objects) o.SetActiveIfNeeded(isShown);
    }

    private void PreviewVibration()
    {
        var value = (PlayerInputSettingsProfileStore.Instance?.HapticFeedbackEnable).GetValue();
        // Null means that this is the first look since enabling: it is remembered below without a
        // shake.
        if (knownVibrationValue is { } known && known != value)
        {
            // Full strength is half of the motors' range here: 100 gives 0.5 and 50 gives 0.25.
            var strength = value.Clamp(0, 100) / 200f;
            foreach (var controller in InputMapping.AllControllers) controller.TriggerVibration(strength, strength, ShakeSeconds, ShakeFrequency);
        }
        knownVibrationValue = value;
    }
}
