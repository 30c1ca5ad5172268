namespace Brenko.Engine;

/// <summary>One finger on the screen, in pixels of the window from its lower left corner.</summary>
public struct Touch
{
    public int id;
    public TouchPhase phase;
    public TouchType type;
    public Vector2 position, startPosition;

    /// <summary>Movement since the last frame.</summary>
    public Vector2 delta;

    /// <summary>In seconds of unscaled time.</summary>
    public double startTime, time;

    /// <summary>1 for a first tap, 2 for the second at the same place soon after it.</summary>
    public int tapCount;

    /// <summary>From 0 to 1.</summary>
    public float pressure;
}
