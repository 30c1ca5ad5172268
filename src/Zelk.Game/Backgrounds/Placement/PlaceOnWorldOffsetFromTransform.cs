namespace Zelk.Backgrounds;

/// <summary>Goes along the track with something, but neither rises nor turns with it.</summary>
public sealed class PlaceOnWorldOffsetFromTransform : BackgroundBehaviour
{
    /// <summary>On the flat track.</summary>
    public Vector3 offset;

    /// <summary>Without one, the wheel if that is wanted, and else the camera.</summary>
    public Transform? followTransform;
    public bool alignWithTransformX;
    public bool defaultToWheel;
    public bool alignYWithDefaultTrackHeight;

    protected override void OnLateUpdate()
    {
        var followed = followTransform.Alive() ?? (defaultToWheel ? PlayState?.WheelVisuals?.Transform : null) ??
            MainCamera.MainCameraObject?.Transform;
        var (point, sphere) = (followed.GetWorldOrientedPoint(), GetSphereSizeSettings());
        var flat = point.UnwrappedAroundSphere(sphere).Position;
        var height = alignYWithDefaultTrackHeight ? SplineData.GetUnwrappedPoint(0).position.Y : 0f;
        var place = new Vector3(alignWithTransformX ? flat.X : 0f, height, flat.Z) + offset;
        var onSphere = new OrientedPoint(place, Quaternion.Identity).WrappedAroundSphere(sphere);
        Transform.SetWorldOrientedPoint(new OrientedScaledPoint(onSphere, point.scale));
    }
}
