namespace Zelk.Backgrounds;

/// <summary>Turns, whatever the game's time does.</summary>
public sealed class RotateObject : Behaviour
{
    /// <summary>In degrees.</summary>
    public float rotationPerSecond;
    public Vector3 rotationAxis = -Vector3.UnitZ;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Rotation.AngleAxis(rotationPerSecond * Clock.UnscaledDelta, rotationAxis);
}
