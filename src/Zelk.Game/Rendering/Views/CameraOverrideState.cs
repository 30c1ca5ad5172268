namespace Zelk.Rendering;

/// <summary>How a menu wants its view of a track to be seen.</summary>
public readonly record struct CameraOverrideState(Vector3 pos, Quaternion rot, float fov, float hideHudAmount)
{
    /// <summary>As it is seen in a play.</summary>
    public static CameraOverrideState DefaultGameCamera => new(
        MainCamera.DefaultPosition, MainCamera.DefaultRotation, GameplayVariables.Instance.camFieldOfView, 0f);

    public static CameraOverrideState Lerp(in CameraOverrideState a, in CameraOverrideState b, float t) => new(
        Vector3.Lerp(a.pos, b.pos, t), Quaternion.Slerp(a.rot, b.rot, t), MathUtils.LerpUnclamped(a.fov, b.fov, t),
        MathUtils.LerpUnclamped(a.hideHudAmount, b.hideHudAmount, t));
}
