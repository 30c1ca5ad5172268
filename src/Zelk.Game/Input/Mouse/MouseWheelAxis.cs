/*
 * Names the direction of the wheel that a binding reads.
 */
namespace Zelk.Input;

public enum MouseWheelAxis
{
    X = 0,
    Y = 1,
}
