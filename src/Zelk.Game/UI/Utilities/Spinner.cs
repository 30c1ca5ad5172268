/*
 * Scales the angle by frame time, so the default makes one full turn a second at any frame rate.
 */
namespace MarluneKit;

/// <summary>Turns its object without end.</summary>
public sealed class Spinner : Behaviour
{
    public float anglePerSecond = -360f;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Rotation.AngleAxis(anglePerSecond * Clock.Delta, Vector3.UnitZ);
}
