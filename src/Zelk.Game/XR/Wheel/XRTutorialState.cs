namespace Zelk.XR;

/// <summary>How far the player has come in learning to play with both hands.</summary>
public sealed class XRTutorialState
{
    public enum State
    {
        None = 0,
        WaitingForEngage = 1,
        WaitingForMove = 2,
        WaitingForBeats = 3,
        Playing = 4,
    }

    private State _state;

    /// <summary>How often the step has been done.</summary>
    public int counter;

    /// <summary>How much of it is done now; below 0 until the hand has let go.</summary>
    public float activeAmount;

    /// <summary>How much of the step's text is seen.</summary>
    public float enabledAmount;

    /// <summary>1 when the player has put the sticks away for long enough.</summary>
    public float timeWithNoHands;

    public State state
    {
        get => _state;
        set
        {
            if (_state == value) return;
            _state = value;
            (counter, activeAmount, enabledAmount) = (0, 0f, 0f);
        }
    }

    /// <summary>The song waits.</summary>
    public bool StopGame => _state is State.WaitingForEngage or State.WaitingForMove or State.WaitingForBeats;
}
