/*
 * Selects the mode of a play; default parameters, being zero, mean Standard.
 */
namespace Zelk.Chart;

public enum PlayType
{
    Standard = 0,
    Competitive = 1,
    Campaign = 2,
    Radio = 3,
    Practice = 4,
    Endless = 5,
}
