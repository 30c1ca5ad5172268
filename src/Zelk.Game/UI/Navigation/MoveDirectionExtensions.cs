/*
 * Turns a move direction into a vector, an axis or its reverse, so that the search and the move
 * events can reckon with it.
 */
namespace Zelk.UI;

public static class MoveDirectionExtensions
{
    /// <summary>
    /// Up is positive Y. A value that is none of the four gives zero, and then the distance that
    /// the search measures along it is 0 too.
    /// </summary>
    public static Vector2 ToVector(this MoveDirection direction) => direction switch
    {
        MoveDirection.Left => -Vector2.UnitX,
        MoveDirection.Up => Vector2.UnitY,
        MoveDirection.Right => Vector2.UnitX,
        MoveDirection.Down => -Vector2.UnitY,
        _ => Vector2.Zero,
    };

    public static bool IsVertical(this MoveDirection direction) => direction is MoveDirection.Up or MoveDirection.Down;

    public static bool IsHorizontal(this MoveDirection direction) => direction is MoveDirection.Left or MoveDirection.Right;

    /// <summary>Left for none.</summary>
    public static MoveDirection ToOppositeDirection(this MoveDirection direction) => direction switch
    {
        MoveDirection.Left => MoveDirection.Right,
        MoveDirection.Up => MoveDirection.Down,
        MoveDirection.Down => MoveDirection.Up,
        _ => MoveDirection.Left,
    };
}
