namespace Zelk.Gameplay;

/// <summary>One way to play the wheel: reads its devices once a frame and says what they ask of it.</summary>
public abstract partial class WheelInputMethod
{
    private const float RecentlyEngaged = 0.15f;

    /// <summary>Shows on the track what the method makes of its device.</summary>
    public virtual void DebugDisplay(PlayState playState)
    {
    }

    public WheelInputState CurrentState;

    /// <summary>The controllers of the player, only while the state is worked out.</summary>
    protected List<IGameController> GameControllers { get; private set; } = [];

    /// <summary>Of the wheel, in seconds.</summary>
    protected float DeltaTime { get; private set; }

    protected float GlobalTime { get; private set; }

    public float LastEngagedAtTime { get; private set; }

    public bool IsEnabled { get; private set; }

    public bool EngagedRecently => LastEngagedAtTime > 0 && GlobalTime < LastEngagedAtTime + RecentlyEngaged;

    /// <summary>Whether moving the wheel this way shows the cursor on it.</summary>
    public virtual bool ShowCursorIfUsingInput => false;

    public WheelInputState CalculateState(PlayState playState, List<IGameController> controllers)
    {
        GameControllers = controllers;
        DeltaTime = playState.wheelState.deltaTime;
        GlobalTime = playState.wheelState.time;
        CurrentState = CalculateWheelInputState(playState);
        if (CurrentState.cursorIsEngaged) LastEngagedAtTime = GlobalTime;
        return CurrentState;
    }

    public void SetEnabled(bool enabled)
    {
        if (IsEnabled == enabled) return;
        IsEnabled = enabled;
        if (enabled) OnEnable();
        else OnDisable();
    }

    public virtual void SnappedWheel()
    {
    }

    public virtual void ClearState()
    {
    }

    public virtual void StartedSpinning(PlayState playState, int sectionIndex)
    {
    }

    /// <summary>
    /// After the wheel has moved: looks for the gesture of a spin and writes what it finds into the state.
    /// </summary>
    public virtual void PerformSpinDetection(PlayState playState)
    {
    }

    /// <summary>For one of several devices that turn the wheel together: adds what it does to what the others did.</summary>
    /// <returns>The direction of a spin that it has started; 0 for none.</returns>
    protected int DetectSpin(SimpleSpinDetectionState detector, PlayState playState, float movement, bool isEngaged)
    {
        var own = new WheelInputState { cursorAngleDelta = movement, cursorIsEngaged = isEngaged };
        detector.PerformDetection(this, ref own, playState, failIfRengaged: false);
        CurrentState.currentSpinFeedbackAmount = CurrentState.currentSpinFeedbackAmount.MaxAbs(own.currentSpinFeedbackAmount);
        if (own.spinStartedThisFrame != 0) CurrentState.spinStartedThisFrame = own.spinStartedThisFrame;
        return own.spinStartedThisFrame;
    }

    protected abstract WheelInputState CalculateWheelInputState(PlayState playState);

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnDisable()
    {
    }
}
