namespace Zelk.Rendering;

/// <summary>A menu's view of a track as it is written down, with its turn in degrees. All zero asks for none.</summary>
public struct CameraOverrideValues
{
    private const float Tiny = 0.001f;

    public Vector3 pos;
    public Vector3 rot;
    public float fov;
    public float hideHudAmount;

    public readonly bool IsDefault =>
        pos == Vector3.Zero && rot == Vector3.Zero && MathF.Abs(fov) <= Tiny && MathF.Abs(hideHudAmount) <= Tiny;

    public readonly CameraOverrideState? AsState() =>
        IsDefault ? null : new CameraOverrideState(pos, Rotation.Euler(rot), fov, hideHudAmount);
}
