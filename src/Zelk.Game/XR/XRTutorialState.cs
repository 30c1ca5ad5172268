namespace Zelk.XR;

/// <summary>How far the player has come in learning to play with both hands.</summary>
public static class XRTutorialState
{
    public enum State
    {
        None = 0,
        WaitingForEngage = 1,
        WaitingForMove = 2,
        WaitingForBeats = 3,
        Playing = 4,
    }
}
