/*
 * Tells four kinds of gameplay palette apart; an unset value means Hue.
 */
namespace Zelk.Rendering;

public enum GameplayColorPaletteType
{
    Hue = 0,
    Grey = 1,
    Black = 2,
    White = 3,
}
