namespace Zelk.XR;

/// <summary>How far the player has come in learning to play with both hands.</summary>
public sealed class XRTutorialState
{
    private State _state;

    public int counter;
    public float activeAmount, enabledAmount, timeWithNoHands;

    public enum State
    {
        None = 0,
        WaitingForEngage = 1,
        WaitingForMove = 2,
        WaitingForBeats = 3,
        Playing = 4,
    }

    public State state
    {
        get => _state;
        set
        {
            if (_state == value) return;
            _state = value;
            (activeAmount, enabledAmount, counter) = (0f, 0f, 0);
        }
    }

    /// <summary>The song waits for the player.</summary>
    public bool StopGame => state is State.WaitingForEngage or State.WaitingForMove or State.WaitingForBeats;
}
