/*
 * Carries a position with a rotation; Identity has a valid quaternion, unlike the default value.
 */
namespace Brenko.Engine;

public struct Pose(Vector3 position, Quaternion rotation)
{
    public Vector3 position = position;
    public Quaternion rotation = rotation;

    public static Pose Identity => new(Vector3.Zero, Quaternion.Identity);
}
