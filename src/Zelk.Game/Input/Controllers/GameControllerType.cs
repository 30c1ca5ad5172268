/*
 * Kinds of device, by which callers tell desk devices from gamepads.
 */
namespace Zelk.Input;

public enum GameControllerType
{
    Null = 0,
    Keyboard = 1,
    Mouse = 2,
    Midi = 3,
    Controller = 4,
    DJHero = 5,
}
