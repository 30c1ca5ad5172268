/*
 * Sets another transform in each late update to its own world point, wrapped round the sphere.
 */
namespace Zelk.Backgrounds;

/// <summary>Takes something else along, bent round the sphere.</summary>
public sealed class WrapOtherTransformAroundSphere : BackgroundBehaviour
{
    public Transform? otherTransform;
    public bool matchLocalScale = true;

    protected override void OnLateUpdate()
    {
        if (!otherTransform.IsAlive()) return;
        var here = Transform.GetWorldOrientedPoint();
        otherTransform.SetWorldOrientedPoint(here.WrappedAroundSphere(GetSphereSizeSettings()));
        // Set last, so that it holds whatever scale came with the point.
        if (matchLocalScale) otherTransform.LocalScale = Transform.LocalScale;
    }
}
