namespace Brenko.Engine;

/// <summary>A step from one control to the next.</summary>
public class AxisEventData(EventSystem eventSystem) : BaseEventData(eventSystem)
{
    public Vector2 MoveVector { get; set; }

    public MoveDirection MoveDirection { get; set; } = MoveDirection.None;

    /// <summary>The larger of both components decides; shorter vectors than the dead zone lead nowhere.</summary>
    public static MoveDirection DirectionOf(Vector2 v, float deadZone = 0.6f)
    {
        if (v.LengthSquared() < deadZone * deadZone) return MoveDirection.None;
        if (MathF.Abs(v.X) > MathF.Abs(v.Y)) return v.X > 0f ? MoveDirection.Right : MoveDirection.Left;
        return v.Y > 0f ? MoveDirection.Up : MoveDirection.Down;
    }
}
