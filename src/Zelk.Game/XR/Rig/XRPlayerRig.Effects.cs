/*
 * Shows a flash along a ray by stretching a pooled effect between two points, and returns ended
 * effects to their pool in each late update.
 */
namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    private AnimatorPool? _rayEffects, _wheelEffects;

    /// <summary>A flash from the hand to what it has hit.</summary>
    private void SpawnRayEffect(Vector3 startPoint, Vector3 endPoint, Vector3 up, bool useUnscaledTime)
    {
        _rayEffects ??= new AnimatorPool();
        _wheelEffects ??= new AnimatorPool();
        var container = grabbableWheelConfig.rayEffectsContainer;
        if (_rayEffects.Spawn(XRSystem.Settings.Alive()?.rayEffectTemplate, container) is not { } effect) return;
        effect.UnscaledTime = useUnscaledTime;
        // Measured in the container's space, because the scale is local: in a container scaled by
        // 2, points 4 apart give 2. Spawn has already refused a missing container.
        var length = Vector3.Distance(container!.PointToLocal(startPoint), container.PointToLocal(endPoint));
        effect.Transform.LocalScale = new Vector3(1f, 1f, length);
        effect.Transform.SetPose(startPoint, Rotation.Look(endPoint - startPoint, up));
        effect.SceneObject.SetActive(true);
    }

    private void UpdateActiveRayEffects()
    {
        _rayEffects?.Update();
        _wheelEffects?.Update();
    }
}
