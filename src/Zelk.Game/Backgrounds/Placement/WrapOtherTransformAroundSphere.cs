namespace Zelk.Backgrounds;

/// <summary>Takes something else along, bent round the sphere.</summary>
public sealed class WrapOtherTransformAroundSphere : BackgroundBehaviour
{
    public Transform? otherTransform;
    public bool matchLocalScale = true;

    protected override void OnLateUpdate()
    {
        if (!otherTransform.IsAlive()) return;
        otherTransform.SetWorldOrientedPoint(Transform.GetWorldOrientedPoint().WrappedAroundSphere(GetSphereSizeSettings()));
        if (matchLocalScale) otherTransform.LocalScale = Transform.LocalScale;
    }
}
