/*
 * Gathers the values that tune play in a headset; apart from one shortcut to the tutorial it holds
 * only data. The other parts of the class declare the types that group these values. XRSystem
 * reads them through Settings, which may be missing, so its code carries fallbacks for that case.
 */
namespace Zelk.XR;

/// <summary>The tuning of play in a headset.</summary>
[StoredType("XRSystemSettings")]
public sealed partial class XRSystemSettings : GameSettings
{
    /// <summary>
    /// In seconds since the view went black: it stays black up to min and is clear from max on.
    /// With 1 to 3, two seconds give 0.5. Equal ends keep it black for as long as the fade timer
    /// runs.
    /// </summary>
    public FloatRange fadeTimeOutRange;
    public FilterSettings engagedWheelJitterFilter;
    public FilterSettings disengagedWheelJitterFilter;
    public WheelPositioningValues wheelPositioningValues;
    /// <summary>
    /// Taken from the height of the wheel to place the title menu, which never sinks below 0: a
    /// wheel at 0.5 and a value of 0.2 put the menu at 0.3.
    /// </summary>
    public float moveUIUpFromWheelHeight;
    public MotionDeadZoneConfig deadZoneConfig = new();
    public MotionDeadZoneConfig deadZoneConfigButton = new();
    public MotionDeadZoneConfig deadZoneConfigSecondHand = new();
    public Vector3 playerOffsetFromWheelPreview;
    public Quaternion PreviewWheelRotation;

    // The drumstick in the player's hand.
    public float stickOffFadeTime = 0.2f;
    public float stickAlphaValue;
    public float stickScreenBrightnessValue;
    public Curve? stickFlashOnAlphaCurve;
    public Curve? stickFlashOnScreenBrightnessCurve;
    public Curve? beatClampCurve;

    public float PreviewWheelScale;
    public float PreviewWheelScaleLength;
    public float detachOffset = 0.05f;

    // How large the world is around the player, and where its ground and fog lie.
    public float playerGameScale = 0.5f;
    public float playStateScale = 0.6f;
    /// <summary>
    /// Scales the tracking origin evenly on all axes, during a play as well as in the menus.
    /// </summary>
    public float playerMenuScale = 4f;
    public float fogHeightVR = 1f;
    public float groundHeightOffset;
    public float groundEffectsOffset;
    public float groundEffectsScale = 1f;
    public float groundForwardOffset = 1f;
    public float groundForwardSizeScale = 1f;
    public float playerSplineHeightOffset = 0.75f;
    public float fogDensityScale = 0.85f;

    public SceneObject? playerRig;
    public float stickDefaultLength = 0.25f;
    public SceneObject? stickRayTemplate;
    public float soundFrequency = 0.5f;
    public float soundLength = 0.5f;
    public float soundAmount = 0.5f;
    /// <summary>
    /// Seconds of holding pause until the view recentres. Half of it is the limit of a short press,
    /// here 0.375 seconds.
    /// </summary>
    public float resetViewTime = 0.75f;
    public float wheelToBeatDetectionRange;
    public float beatToWheelDetectionRange;
    public SceneObject? handExternalVisuals;
    public WheelVibrationSettings? vibrationSettings;
    /// <summary>
    /// Only the offset is set here; the other members start at zero, so enabled is false until
    /// something sets it.
    /// </summary>
    public WhooshSettings whooshSettings = new() { sourceOffset = new Vector3(0f, 0f, 0.025f) };
    public UIRaycastSettings? uiRaycastSettings;
    public TouchPlaneRenderingConfig touchPlaneRenderingConfig;
    public float flatCircleRadius = 1.5f;
    public WheelTouchPointConfig? wheelTouchPointConfig;
    public TutorialConfig? tutorialConfig;
    public EndPointVisuals? endPointVisuals;
    public SceneObject? rayEffectTemplate;
    public SceneObject? wheelHitEffectTemplate;
    public Vector3 noteMeshScale = new(1f, 0.75f, 1.75f);

    /// <summary>
    /// Null while the settings are missing as well as when they hold no tutorial.
    /// </summary>
    public static TutorialConfig? Tutorial => XRSystem.Settings.Alive()?.tutorialConfig;
}
