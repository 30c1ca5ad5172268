namespace ZuMenuPlay.LevelComplete;

/// <summary>
/// Tells the results of a play step by step. A timeline says what is seen when; it is held while experience is counted
/// in, and hurried by whoever does not want to wait.
/// </summary>
public sealed partial class ZuCompleteSequenceAnimator : Behaviour
{
    private const int FramesBlockedAtStart = 5, FramesBlocked = 2;
    private const float HurriedSpeed = 10f;
    private const float SkipPress = 1.01f, OnePressFromSkipping = 0.99f;

    /// <summary>The press that ended the song is none to hurry with.</summary>
    private const double DeafSeconds = 0.01;

    public TimelineSetup successTimeline = new(), failureTimeline = new(), multiplayerTimeline = new();

    /// <summary>Never runs by itself: its time is set.</summary>
    public TimelinePlayer? director;

    /// <summary>Written by the timeline.</summary>
    public AnimatedValues animatedValues;
    public UnlockProgressionDisplay? unlockProgressionDisplay;

    private State _state;

    public enum Phase
    {
        InitialAnimation = 0,
        AwardEXP = 1,
        EndAnimation = 2,
        Complete = 3,
    }

    public sealed class TimelineSetup
    {
        public Timeline? timeline;

        /// <summary>When experience is counted in, in seconds.</summary>
        public float pauseForLevelUpAtTime = 3f;
    }

    public struct AnimatedValues
    {
        /// <summary>How much of score and combo is counted, from 0 to 1.</summary>
        public float scoreCountUpAmount;
        public int _completeState;
        public MedalDisplay.MedalDisplayState MedalDisplayState;
        public bool allowResultsMusic;

        public readonly LevelCompleteStateType CompleteState => (LevelCompleteStateType)_completeState;
    }

    private struct State
    {
        public Phase phase;
        public Sequence? awardSequence;
        public AnimatedValues? displayedValues;
        public TimelineSetup? currentSetup;
        public float skipHoldAmount;
    }

    public static ZuCompleteSequenceAnimator? Instance => ZuSelectionListMenu.Instance?.completeSequenceAnimator.Alive();

    public Phase CurrentPhase => _state.phase;

    /// <summary>Starts with the results of the present play.</summary>
    public void DoSequence()
    {
        (_state, animatedValues) = (default, default);
        InputMapping.DisableInputTemporarily(FramesBlockedAtStart);
        _state.currentSetup = PlayState.Active switch
        {
            { IsLocalMultiplayer: true } => multiplayerTimeline,
            { playStateStatus: PlayStateStatus.Success } => successTimeline,
            _ => failureTimeline,
        };
        if (director.IsAlive())
        {
            director.Asset = _state.currentSetup.timeline;
            director.Get<PlayableDirectorNamedAnimatorHookupHandler>()?.UpdatePlayableHookups();
            director.Time = 0.0;
            director.Evaluate();
        }
        SceneObject.SetActive(true);
    }

    public void KillSequence()
    {
        director.Alive()?.Stop();
        SceneObject.SetActive(false);
        // Whoever leaves before it is counted does not find it among that of the next play.
        UnlockProgressionDisplay.DisplayState.CompleteAnim();
        // Medals show themselves again, not what the timeline wanted.
        ZuSelectionListMenu.Instance?.FireRapidTrackDataChange();
    }

    /// <summary>The next press hurries again.</summary>
    public void TurnOffFastForward() => _state.skipHoldAmount = OnePressFromSkipping;

    protected override void OnUpdate()
    {
        if (ModalMessageDialog.Instance is not { IsActive: true }) InputMapping.DisableInputTemporarily(FramesBlocked);
        if (!director.IsAlive()) return;
        var time = director.Time;
        if (time > DeafSeconds && InputMapping.DidPressSkipInput()) _state.skipHoldAmount += SkipPress;
        var speed = _state.skipHoldAmount >= 1f ? HurriedSpeed : 1f;
        var next = GetNextTime(time, time + Clock.UnscaledDelta * (double)speed, speed);
        if (next == time) return;
        director.Time = next;
        director.Evaluate();
    }

    private double GetNextTime(double time, double next, float speed)
    {
        switch (_state.phase)
        {
            case Phase.InitialAnimation:
                var pauseAt = _state.currentSetup?.pauseForLevelUpAtTime ?? 0f;
                return next < pauseAt ? next : ReachAward(pauseAt, next, speed);
            case Phase.AwardEXP:
                // One that was killed with its bar never tells its end.
                if (_state.awardSequence is { IsComplete: false } award) award.Speed = speed;
                else _state.phase = Phase.EndAnimation;
                return time;
            case Phase.EndAnimation:
                if (next <= director!.Duration) return next;
                _state.phase = Phase.Complete;
                return director.Duration;
            default:
                // Whoever is on their way out is not taken back.
                if (!GameStates.CompleteSequence.ShouldBeActive()) return time;
                (PlayState.Active is { playStateStatus: PlayStateStatus.Failure } ? GameStates.Failed : GameStates.SongCompleted).BecomeActive();
                return time;
        }
    }

    private double ReachAward(double pauseAt, double next, float speed)
    {
        TurnOffFastForward();
        if (UnlockProgressionDisplay.DisplayState.unclaimedExp == 0)
        {
            _state.phase = Phase.EndAnimation;
            return next;
        }
        _state.phase = Phase.AwardEXP;
        if (unlockProgressionDisplay.Alive()?.CreateSequence() is not { } award) return pauseAt;
        _state.awardSequence = award;
        award.Speed = speed;
        award.Completed = OnAwarded;
        award.Play();
        return pauseAt;
    }

    private void OnAwarded()
    {
        TurnOffFastForward();
        _state.awardSequence = null;
        _state.phase = Phase.EndAnimation;
    }
}
