/*
 * Chooses the object that PositionRelativeToWorldObject follows; None gives the default point.
 */
namespace Zelk.Backgrounds;

public enum WorldObjectType
{
    None = 0,
    Wheel = 1,
    TrackerShip = 2,
}
