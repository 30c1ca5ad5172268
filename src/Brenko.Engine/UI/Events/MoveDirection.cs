/*
 * Names the directions of a navigation move; the default value is Left, not None.
 */
namespace Brenko.Engine;

public enum MoveDirection
{
    Left = 0,
    Up = 1,
    Right = 2,
    Down = 3,
    None = 4,
}
