namespace Zelk.Gameplay;

public struct FreestyleSectionState
{
    /// <summary>Where in its band the held colour stands, from 0 to 1.</summary>
    public float relativeTargetLinePosition;

    /// <summary>The wedge that was grabbed, in degrees round the wheel.</summary>
    public float angleAroundWheelOfColourWedge;

    /// <summary>At 1 the hold is lost.</summary>
    public float killTimer;
    public float fullScoreVisualAmount;
}
