/*
 * Moves its children onto the sphere each time the background is activated, from the local points
 * noted at the first activation.
 */
namespace Zelk.Backgrounds;

/// <summary>Bends a long arrangement round the sphere, child by child.</summary>
public sealed class WrapChildrenAroundSphere : BackgroundBehaviour
{
    // Where they stood at first: they are moved.
    private readonly List<(Transform child, OrientedScaledPoint point)> _originalChildLocalPoints = [];

    public override bool CanActivate => base.CanActivate && SpawnedInGameScene;

    protected override void OnActivatingBackgroundAsset()
    {
        if (!SpawnedInGameScene) return;
        // Only once: after that the children are bent already, and noting them again would bend
        // them twice.
        if (IsFirstActivation) RememberChildren();
        var (here, sphere) = (GetUnwrappedPoint(), GetSphereSizeSettings());
        foreach (var (child, point) in _originalChildLocalPoints)
            child.SetWorldOrientedPoint(here.TransformPoint(point).WrappedAroundSphere(sphere));
    }

    private void RememberChildren()
    {
        // Children that are inactive at that time are not noted, and so not moved later either.
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is { SceneObject.ActiveSelf: true } child)
                _originalChildLocalPoints.Add((child, child.GetLocalOrientedPoint()));
    }
}
