namespace Zelk.XR;

/// <summary>What onlookers see in the window.</summary>
public sealed partial class XRPlayerRig
{
    private const float SmallestFovChange = 0.001f, DiagonalPart = 0.70710677f;

    /// <summary>Of the screen that hangs in the room, in pixels.</summary>
    private static readonly Int2 MenuSize = new(1280, 720);

    private void UpdateSpectator()
    {
        var stored = XRPlayerSettingsData.Instance;
        // Who does not wear the headset yet, or has taken it off, looks at the window and clicks on the menus there.
        var isWorn = Xr.Runtime is { HasFocus: true };
        if (screenCamera.IsAlive())
        {
            screenCamera.Enabled = !isWorn;
            if (isWorn) screenCamera.PixelSize = MenuSize;
            else screenCamera.ResetPixelSize();
        }
        if (camera.IsAlive()) camera.Enabled = Xr.IsRunning;
        var isShown = isWorn && (stored?.ShowSpectatorCamera.GetBoolValue() ?? false);
        spectatorCamera.Alive()?.SceneObject.SetActive(isShown);
        SeeAsGameDoes(camera);
        if (isShown && spectatorCamera.IsAlive())
        {
            var half = MathF.Tan(stored!.SpectatorCameraFov.GetValue() * 0.5f * MathUtils.DegreesToRadians);
            var fov = 2f * MathF.Atan(half * DiagonalPart / MathF.Sqrt(spectatorCamera.Aspect)) * MathUtils.RadiansToDegrees;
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
