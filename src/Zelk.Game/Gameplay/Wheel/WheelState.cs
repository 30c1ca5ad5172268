namespace Zelk.Gameplay;

/// <summary>
/// One player's wheel as it is now. Angles are degrees; those of the wheel itself lie between 0 and 360.
/// </summary>
public sealed partial class WheelState
{
    /// <summary>The wheel's own clock, which stands while the music does.</summary>
    public float time;
    public float deltaTime;
    public Wheel.BeatAnimationState beatAnimState;

    /// <summary>The detector whose input let go last; it alone follows the coasting wheel.</summary>
    public WheelInputMethod.SimpleSpinDetectionState? lastSpinDetectorToDisengage;
    public WheelInputMethod? lastGotSpinBecauseOfInputMethod;
    public WheelInputFrameState previousInputFrame;
    public WheelInputFrameState currentInputFrame;

    // For the computer player.
    public float cpuDesiredDragAngle;
    public float cpuLastMovedAtTime;
    public float cpuLastWantedToGrabAtTime;

    /// <summary>Where the wheel stands, by which notes are judged.</summary>
    public float currentAngle;

    /// <summary>Where it is drawn.</summary>
    public float visualAngle;
    public float prevVisualAngle;
    public float inertialWheelMovementThisFrame;
    public bool isFreelyMoving;
    public bool shouldFreeWheelWhenDisengaged;
    public int spinStartedThisFrame;
    public bool shouldFailLeftSpins;
    public bool shouldFailRightSpins;
    public float spinFeedbackAmount;
    public float lastSpunAtTime;
    public float lastGotSpinAtTime;
    public int totalWheelRevolutions;

    /// <summary>The part of a revolution that has not been counted yet.</summary>
    public float angleChangeAccumulator;

    /// <summary>How much of the way to the wheel is left after 1/60 s.</summary>
    public float currentVisualLerpSpeed;

    /// <summary>Degrees per second.</summary>
    public float rotationSpeed;
    public float prevFrameAngle;
    public float cursorAngle;
    public float cursorRotationSpeed;

    /// <summary>Of the spin that is being held; 0 for none.</summary>
    public int spinnerDirection;
    public bool disableFrictionUntilGrabbedAgainOrInSpin;
    public bool hasEngagedWheelSinceLastSpin;
    public bool hasLetGoOfCursorSinceStartingSpin;
    public bool snapWheelWhenNoLongerAccelerating;
    public int currentSpinningDirection;
    public int currentVisuallySpinningDirection;

    // How hard the wheel is worked.
    public float heat;
    public float heatImmediate;
    public float heatParticlesToAddLeft;
    public float heatParticlesToAddRight;
    public bool wheelChangedDirectionsAtAllLoose;
    public float heatParticlesLeft;
    public float heatParticlesRight;
    public float visualHeatAmount;
    public float totalAngleMovedInThisDirection;
    public int currentMovingDirection;

    /// <summary>
    /// The first direction in which the wheel was moved for good; <see cref="int.MinValue"/> before that.
    /// </summary>
    public int achievementMovingDirection;

    public float lastShookAtTime;
    public float lastShakePower;
    public float shakeCooldown;
    public float ignoreShakesBeforeTime;
    public int cpuControlledUntilFrame;

    /// <summary>The newest first.</summary>
    public readonly List<Wheel.PrevFrameRotation> rotationSpeedsOverPrevFrames = [];
    public Wheel.ShakeWheelState shakeWheelState;
    public int lastWasApplyingVisualAimAssistOnFrame;
    public float lastEngagedAtTime;
    public float lastHeldAtTime;

    /// <summary>The oldest first.</summary>
    public readonly List<Wheel.WheelFrame> wheelFrameBuffer = [];
    public Wheel.InputState inputState = new();
    public readonly Wheel.WheelInputMethodsCollection wheelInputMethods = new();
    public bool wheelInputEnabled;
    public bool isInActiveScratch;
}
