namespace Zelk.XR;

/// <summary>What onlookers see in the window.</summary>
public sealed partial class XRPlayerRig
{
    private const float SmallestFovChange = 0.001f, DiagonalPart = 0.70710677f;

    private void UpdateSpectator()
    {
        var stored = XRPlayerSettingsData.Instance;
        var isShown = stored?.ShowSpectatorCamera.GetBoolValue() ?? false;
        spectatorCamera.Alive()?.SceneObject.SetActive(isShown);
        // Who has taken the headset off looks at the window, and clicks on the menus there.
        var isOff = XRSystem.Instance is { IsResting: true };
        if (camera.IsAlive()) camera.Enabled = !isOff;
        if (screenCamera.IsAlive()) screenCamera.Enabled = isOff;
        SeeAsGameDoes(camera);
        if (isShown && spectatorCamera.IsAlive())
        {
            var half = MathF.Tan(stored!.SpectatorCameraFov.GetValue(100) * 0.5f * Numbers.DegreesToRadians);
            var fov = 2f * MathF.Atan(half * DiagonalPart / MathF.Sqrt(spectatorCamera.Aspect)) * Numbers.RadiansToDegrees;
            if (MathF.Abs(spectatorCamera.FieldOfView - fov) > SmallestFovChange) spectatorCamera.FieldOfView = fov;
            SeeAsGameDoes(spectatorCamera);
        }
        if (!cameraTransformWithoutRoll.IsAlive() || !camera.IsAlive()) return;
        var forward = Vector3.Transform(Vector3.UnitZ, camera.Transform.LocalRotation);
        cameraTransformWithoutRoll.SetLocalPose(camera.Transform.LocalPosition, Rotation.Look(forward, Vector3.UnitY));
    }

    /// <summary>The same sky and the same layers as the game's own eye.</summary>
    private void SeeAsGameDoes(Camera? eye)
    {
        if (!eye.IsAlive() || !screenCamera.IsAlive()) return;
        eye.CullingMask = screenCamera.CullingMask;
        eye.Skybox = BackgroundActiveLayer.MainActive?.SkyboxMaterial ?? screenCamera.Skybox;
    }
}
